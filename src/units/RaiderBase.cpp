/*
 * Adds the raider death after the usual one, and skips the usual destroy effect when UnitSigns
 * hides it, though not on a deploy.
 */
#include "units/RaiderBase.h"

#include "engine/content/Fields.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(RaiderBase, UBase)

void RaiderBase::Died() {
  UBase::Died();
  UnitSigns::RaiderDeath(this);
}

void RaiderBase::EffectOnDestroy(bool deploy) {
  if (deploy || !UnitSigns::HidesRaiderDeathEffect()) UBase::EffectOnDestroy(deploy);
}

}  // namespace Vastel
