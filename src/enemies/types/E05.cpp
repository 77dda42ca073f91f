/*
 * Raises the attack and health of some enemies, and holds a skill that acts on the cells next to
 * the caster. For each cell in Edge it shows a burst, heals and hastens an enemy found there, and
 * damages and poisons a unit found there; the dead are passed over.
 */
#include "enemies/types/E05.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(E05Base, EBase)
FIELDS(E05Skill, EAttackComponent, percentDamage, poisonDuration, aspdStat, EffectPoison)

void E05Base::OnStatsDerived() {
  constexpr float kStronger = 1.5f;
  // The product is cut to a whole number: 101 becomes 151, not 151.5.
  for (IntStat* stat : {&Stat->atk, &Stat->maxHp})
    stat->SetBaseValue(static_cast<int>(static_cast<float>(stat->Value()) * kStronger), /*reset=*/true);
}

void E05Skill::Initialize() {
  EAttackComponent::Initialize();
  // Made once and kept through later calls of Initialize, so the enemies helped by this skill all
  // receive the same modifier object.
  if (!faster) faster = StatModifier::Make(aspdStat, StatModType::PercentAdd);
}

void E05Skill::Shot() {
  PlayAttackSound();
  for (BackgroundHitBox* cell : BoardController::Instance()->Cell(eBase->Hit->PositionX, eBase->Hit->PositionY)->Edge) {
    ShowBurst(EffectPoison, cell->Place());
    if (CharacterBase* friendly = cell->GetE(/*isFake=*/false)) Help(friendly);
    if (UBase* unit = cell->GetU()) UnitTakeDamage(unit);
  }
}

void E05Skill::Help(CharacterBase* friendly) {
  if (friendly->IsDied) return;
  friendly->healthBase->ChangePercentHp(0.2f, HitType::Heal);
  friendly->statBase->aspd.AddModifier(faster);
}

void E05Skill::UnitTakeDamage(UBase* unit) {
  if (unit->IsDied) return;
  hit.SetInfo(Part(percentDamage, eBase->GetDamage()), eBase, type);
  unit->HitDam(hit);
  unit->AddStatusEffect(StatusEffectType::Poison, poisonDuration, 0.1f, 1);
}

}  // namespace Vastel
