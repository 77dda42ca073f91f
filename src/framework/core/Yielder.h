#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Time.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// What the game's routines wait for: `co_await Yielder::Wait(0.5f);`
struct Yielder {
  static Pause Wait(float seconds) { return engine::Wait(seconds); }  // stands still while the game is paused
  static Pause WaitForEndOfFrame() { return EndOfFrame(); }
  static Pause WaitForFixedUpdate() { return Wait(Time::kStep); }
};

}  // namespace Vastel
