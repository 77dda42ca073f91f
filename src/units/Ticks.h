#pragma once
#include "framework/core/Countdowner.h"

namespace Vastel {

// The clock of a skill that lasts a while and strikes at intervals.
class Ticks {
 public:
  // The first tick comes after one interval.
  void Start(float duration, float seconds) {
    Resume(duration, seconds);
    deltaShotCd.StartCd(seconds);
  }
  // The first tick comes when the last run's interval is over.
  void Resume(float duration, float seconds) {
    durationCd.StartCd(duration);
    deltaShot = seconds;
  }
  // One frame passes: true when a tick is due.
  bool Advance() {
    constexpr float kSlack = 1e-3f;  // seconds: rounding must not cost the tick that falls on the end
    durationCd.Cd();
    deltaShotCd.Cd();
    if (deltaShotCd.Countdown() > kSlack) return false;
    deltaShotCd.Addtime(deltaShot);  // what the frame was late is not lost
    return true;
  }
  bool Lasts() const { return durationCd.IsCd(); }
  void End() { durationCd.EndImmediate(); }

 private:
  Countdowner durationCd, deltaShotCd;
  float deltaShot = 0;  // seconds between two ticks
};

}  // namespace Vastel
