#include "enemies/types/E11.h"

#include "combat/effects/EffectPlayers.h"
#include "combat/shots/FrontBullet.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(E9_11Attack, EAttackNonBullet, efAttack)

void E9_11Attack::PlayEffect() {
  if (efAttack) efAttack->Play();
}

}  // namespace Vastel
