/*
 * Raises the boss's evasion while its pulses shock the cells around it. The stored modifier is
 * what ties the phases together: it is the handle by which the bonus is taken off again.
 */
#include "enemies/bosses/B05.h"

#include "enemies/EBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(B05Skill, EPulseSkill, evasion)

void B05Skill::Shot() {
  // A stun leaves the last bonus on the stat, so it is dropped first; otherwise two would add up.
  DropEvasion();
  evasionGained = StatModifier::Make(evasion, StatModType::PercentAdd);
  eBase->Stat->evasion.AddModifier(evasionGained);
  EPulseSkill::Shot();
}

void B05Skill::DeltaShot() {
  // Set for each strike, so changes in ability power count at once.
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, HitType::Skill);
  HitAround(eBase->Hit->PositionX, eBase->Hit->PositionY, hit);
}

void B05Skill::OnTimeOut() {
  StopEffect();
  DropEvasion();
}

void B05Skill::EndAttack() {
  OnTimeOut();  // the next attack may come before the time is out
  EPulseSkill::EndAttack();
}

void B05Skill::DropEvasion() {
  if (evasionGained) eBase->Stat->evasion.RemoveModifier(evasionGained);
  evasionGained = nullptr;
}

void B05Skill::Unbinding() {
  DropEvasion();
  EPulseSkill::Unbinding();
}

}  // namespace Vastel
