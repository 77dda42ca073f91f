/*
 * Deals one slash to the cells ahead of the unit and, with the highest ability, lowers the attack
 * of those it hit for three seconds. The start of the clip plays the warning; Shot then deals all
 * the damage in one go, and Weaken books the removal of what it added.
 */
#include "units/types/U11.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/fighter/CharacterStats.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(U11Base, RaiderBase)
FIELDS(U11Skill, UAttackComponent, damageLevel, percentAtk, ef, warning)

void U11Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  if (warning) warning->Play();
}

void U11Skill::Shot() {
  PlaySkillSound();
  if (ef) ef->Play();
  hitInfor.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
  const int row = uBase->Hit->PositionX;
  for (BackgroundHitBox* cell : BoardController::Instance()->Cell(row, uBase->Hit->PositionY)->Edge) {
    // With the unit at PosX 3, a cell at 4 is struck and one at 3 or 2 is not.
    LifeRef<CharacterBase> victim = cell->PosX > row ? cell->GetE(uBase->isFake) : nullptr;
    if (!victim) continue;
    victim->HitDam(hitInfor);
    // The hit may have ended the victim, so the reference is asked again.
    if (IsMaxSkill() && victim) Weaken(victim);
  }
}

void U11Skill::Weaken(CharacterBase* victim) {
  constexpr float kSeconds = 3;
  // Made at the first use and then shared by all victims, so percentAtk is read only once.
  if (!weaker) weaker = StatModifier::Make(percentAtk, StatModType::PercentAdd);
  victim->statBase->atk.AddModifier(weaker);
  After(kSeconds, victim, {this, [this, victim] { victim->statBase->atk.RemoveModifier(weaker); }});
}

}  // namespace Vastel
