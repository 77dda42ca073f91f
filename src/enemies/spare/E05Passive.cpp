/*
 * Puts a stun of timeStun seconds on the given target, unless that is null or the stunned flag is
 * set.
 */
#include "enemies/spare/E05Passive.h"

#include "combat/fighter/StatusEffects.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(E05Passive, EPassiveSkillAction, timeStun)

void E05Passive::Execute(EBase* target, Callback<>) {
  if (target && !stunned) target->AddStatusEffect(StatusEffectType::Stun1, timeStun, 1, 0);
}

}  // namespace Vastel
