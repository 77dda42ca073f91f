/*
 * Plays the skill's particles, if there are any, and leaves the strike to EAttackAround.
 */
#include "enemies/bosses/B01.h"

#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(B01Skill, EAttackAround, animFx)

void B01Skill::Shot() {
  if (animFx) animFx->Play();
  EAttackAround::Shot();
}

}  // namespace Vastel
