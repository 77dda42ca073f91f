/*
 * Aids for development: some components hide an object or switch logs off, and UniFPSCounter
 * averages the frame rate over short spans.
 */
#include "framework/spare/DebugTools.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "framework/debug/Logs.h"

namespace Vastel {

FIELDS(UniFPSCounter, Component)
FIELDS(Fps, Component, value)
FIELDS(DisableAllDebug, Component)
FIELDS(DisableOnEditor, Component, turnOnEditor)
FIELDS(TestModeController, Component, testObject)

void DisableAllDebug::WhenCreated() {
  Logs::Settings::LogEnable = Logs::Settings::CoreLogEnable = Logs::Settings::ObserverLogEnable = false;
}

void UniFPSCounter::EachFrame() {
  frameCount_++;
  elapsedTime_ += Time::realDelta;
  if (elapsedTime_ < kInterval) return;
  // Divides by the time that really passed, which can overshoot kInterval: 31 frames in 0.52
  // seconds give 59.6.
  Need<Text>()->text = Fmt("{0:0.0} fps", frameCount_ / elapsedTime_);
  frameCount_ = 0;
  elapsedTime_ = 0;
}

}  // namespace Vastel
