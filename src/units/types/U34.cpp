/*
 * Leaves the special strike of U33Attack to chance and raises a protection along with it.
 */
#include "units/types/U34.h"

#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "units/UAttack.h"

namespace Vastel {

FIELDS(U34Attack, U33Attack, percentSingleDamage)
FIELDS(U34Skill, BarrierSkill, duration)

bool U34Attack::StrikesSpecial() {
  // Rolls go from 1 to 100, so the default 51 lets 1 to 50 pass.
  return isSpecialAttack && RandomHelper::Range(1, 101) < AtLevel(percentSingleDamage);
}

void U34Skill::Shot() {
  PlaySkillSound();
  if (IsMaxSkill()) BlockNextHit();
  else RaiseBarrier();
  uattack->normalAttack->Need<U34Attack>()->BeSpecialFor(duration);
}

}  // namespace Vastel
