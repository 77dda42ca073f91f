/*
 * Plays its own effect, if it has one, before the strike of `EAttackAround`.
 */
#include "enemies/B01.h"

#include "engine/Fields.h"
#include "engine/Visuals.h"

namespace Vastel {

FIELDS(B01Skill, EAttackAround, animFx)

void B01Skill::Shot() {
  if (animFx) animFx->Play();
  EAttackAround::Shot();
}

}  // namespace Vastel
