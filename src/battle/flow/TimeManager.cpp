/*
 * Sets the speed of the game and remembers a base speed beside it, so that a temporary change can
 * be taken back.
 */
#include "battle/flow/TimeManager.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TimeManager, Component)

void TimeManager::OnAwake() { SetTimeScale(1, /*saveOri=*/true); }

void TimeManager::SetTimeScale(float value, bool saveOri) {
  if (saveOri) originTimeScale = value;
  timeScale = Time::scale = value;
}

void TimeManager::ResetTimeScale(bool useOrigin) { SetTimeScale(useOrigin ? originTimeScale : 1, /*saveOri=*/false); }

}  // namespace Vastel
