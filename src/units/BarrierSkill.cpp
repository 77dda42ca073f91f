/*
 * Gives a unit a barrier and keeps its picture in step through a callback on the unit's health,
 * until Unbinding removes both callback and barrier.
 */
#include "units/BarrierSkill.h"

#include "combat/fighter/ShieldManager.h"
#include "engine/content/Fields.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(BarrierSkill, UAttackComponent, shield, barrier)

void BarrierSkill::RaiseBarrier() {
  uBase->Stat->AddMaxBarrier(SkillDamage(barrier));
  uBase->Health->AddActionOnBarrierChanged({this, &BarrierSkill::ShieldActive});
}

void BarrierSkill::BlockNextHit() { uBase->Shield->TurnOnConnect(/*turnCount=*/1, uBase, /*hpHeal=*/0); }

void BarrierSkill::ShieldActive(float value) {
  if (value < 0) uBase->Health->RemoveBarrier();
  if (shield) shield->SetActive(uBase->Health->HasBarrier());
}

void BarrierSkill::Unbinding() {
  UAttackComponent::Unbinding();
  // The callback goes first, so that taking the barrier away below does not call back into this
  // skill.
  uBase->Health->RemoveActionOnBarrierChanged({this, &BarrierSkill::ShieldActive});
  ShieldActive(-1);
}

}  // namespace Vastel
