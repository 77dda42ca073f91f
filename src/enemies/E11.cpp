/*
 * Replaces the burst at the target with an effect of its own; the hits stay inherited.
 */
#include "enemies/E11.h"

#include "combat/EffectPlayers.h"
#include "combat/FrontBullet.h"
#include "engine/Fields.h"

namespace Vastel {

FIELDS(E9_11Attack, EAttackNonBullet, efAttack)

void E9_11Attack::PlayEffect() {
  if (efAttack) efAttack->Play();
}

}  // namespace Vastel
