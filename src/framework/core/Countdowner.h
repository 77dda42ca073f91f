#pragma once
#include "engine/core/Time.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A cooldown or the beat of something that happens once a second: `Cd()` each frame, then ask `IsOut()`.
class Countdowner {
 public:
  float Countdown() const { return countdown_; }  // seconds left, or a little below 0
  void StartCd(float time) { countdown_ = time; }
  void Cd() { Cd(Time::delta); }
  void Cd(float deltaTime) {
    if (countdown_ > 0) countdown_ -= deltaTime;
  }
  bool IsOut() const { return countdown_ <= 0; }
  bool IsCd() const { return countdown_ > 0; }
  void Addtime(float time) { countdown_ += time; }
  void EndImmediate() { countdown_ = 0; }

 private:
  float countdown_ = 0;
};

}  // namespace Vastel
