/*
 * Turns a plain attack into the skill by a chance that grows with each miss, and deals the skill
 * as a row of quick cuts. CheckApplySkill rolls, EndAttack allows the next roll, and Shot prepares
 * one hit that IEShot deals again and again.
 */
#include "units/types/U22.h"

#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/RandomHelper.h"
#include "units/UBase.h"
#include "units/UHealth.h"

namespace Vastel {

FIELDS(U22Passive, UPassiveSkillAction, critChance, critdmg)
FIELDS(U22Base, RaiderBase, u22Passive)
FIELDS(U22Attack, UAttack, critChance)
FIELDS(U22Skill, UAttackComponent, damageLevel, critdmg, effect)

void U22Attack::OnPreload() {
  UAttack::OnPreload();
  currentChance = critChance;
  isCrited = ischecked = false;
}

void U22Attack::CheckApplySkill() {
  // One roll for each attack, however often this is called before EndAttack.
  if (std::exchange(ischecked, true)) return;
  // With critChance 20, rolls below 20 succeed; after one miss those below 40, after two those
  // below 60. A success goes back to 20.
  if (currentChance <= static_cast<float>(RandomHelper::Range(0, 100))) {
    isCrited = false;
    currentChance += critChance;
    return;
  }
  ChangeAttackType(/*skill=*/true);
  // Only the first success after a miss does this; isCrited stays set through a run of successes.
  if (!std::exchange(isCrited, true)) SetAspd(/*forceZero=*/true);
  currentChance = critChance;
}

void U22Attack::EndAttack() {
  if (isSkill) currentChance = critChance;
  ischecked = false;
  UAttack::EndAttack();
}

void U22Skill::Shot() {
  // The total is split evenly over the cuts and fixed here for all of them.
  hit.SetInfo(PercentOf(uBase->GetAp(), critdmg * AtLevel(damageLevel)) / kCuts, HitType::Skill);
  if (effect && uBase->HasTarget()) {
    effect->object->SetPosition(uBase->Target->object->Position());
    effect->Play();
  }
  if (IsMaxSkill()) uBase->Health->ChangeHp(uBase->GetAp(), HitType::Heal);
  Start(IEShot(uBase->Target));
}

// The last cuts may find their victim dead.
Routine U22Skill::IEShot(LifeRef<CharacterBase> victim) {
  if (!victim) co_return;
  for (int i = 0; i < kCuts; i++) {
    if (victim) victim->HitDam(hit);
    PlaySkillSound();
    co_await Wait(0.1f);
  }
}

}  // namespace Vastel
