/*
 * Counts frames and real seconds and writes their quotient into the Text beside it about twice a
 * second: 31 frames in 0.5 s give 62.0 fps.
 */
#include "framework/DebugTools.h"

#include "engine/Fields.h"
#include "engine/Time.h"

namespace Vastel {

FIELDS(UniFPSCounter, Component)
FIELDS(TestModeController, Component, testObject)

void UniFPSCounter::EachFrame() {
  frameCount_++;
  elapsedTime_ += Time::realDelta;
  if (elapsedTime_ < kInterval) return;
  Get<Text>()->text = Fmt("{0:0.0} fps", frameCount_ / elapsedTime_);
  frameCount_ = 0;
  elapsedTime_ = 0;
}

}  // namespace Vastel
