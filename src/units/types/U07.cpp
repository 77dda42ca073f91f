/*
 * A skill that gives its own unit a barrier and, at the highest ability, hurts the enemies on the
 * cells around. The shield effect is driven by the barrier event of the unit's health, which Shot
 * subscribes to and Unbinding leaves.
 */
#include "units/types/U07.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UHitBox.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(U07Skill, UAttackComponent, barrierLevel, effect, effectLevel5)

void U07Skill::Shot() {
  PlaySkillSound();
  const int barrier = SkillDamage(barrierLevel);
  // Subscribes before the barrier is added, so that a change reported during that call is not
  // missed.
  uBase->Health->onBarriered.AddOnce({this, &U07Skill::ShieldActive});
  uBase->Stat->AddMaxBarrier(barrier);
  // Half the barrier in whole points: 75 gives 37.
  if (IsMaxSkill()) Burst(barrier / 2);
}

void U07Skill::Burst(int damage) {
  ShowBurst(effectLevel5, uBase->object->Position());
  HitInfor hit;
  hit.SetInfo(damage, HitType::Skill);
  for (BackgroundHitBox* cell : BoardController::Instance()->Cell(uBase->Hit->PositionX, uBase->Hit->PositionY)->Edge)
    cell->HitE(hit);
}

// A negative ratio hides the effect whatever barrier is left; Unbinding relies on this.
void U07Skill::ShieldActive(float ratio) {
  if (effect) effect->SetActive(ratio >= 0 && uBase->Health->HasBarrier());
}

void U07Skill::Unbinding() {
  ShieldActive(-1);
  uBase->Health->onBarriered.Remove({this, &U07Skill::ShieldActive});
  UAttackComponent::Unbinding();
}

}  // namespace Vastel
