/*
 * Ties the clips to their enemy and, after a forced end, sets it moving again unless it has a
 * target.
 */
#include "enemies/EAnim.h"

#include "enemies/EBase.h"
#include "enemies/EMove.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EAnim, BaseAnim)

void EAnim::OnSpawned() {
  BaseAnim::OnSpawned();
  eBase = static_cast<EBase*>(character);
}

void EAnim::ForceEnd() {
  BaseAnim::ForceEnd();
  Unlocking();
  if (!eBase->HasTarget()) eBase->Move->StartMove();
}

}  // namespace Vastel
