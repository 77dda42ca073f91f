/*
 * Asks the inherited StepTowards for a fixed two steps from source towards des.
 */
#include "battle/spare/SA.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(SA, Component)

BackgroundHitBox* SA::UCaculator(BackgroundHitBox* source, BackgroundHitBox* des) {
  return StepTowards(source, des, 2);
}

}  // namespace Vastel
