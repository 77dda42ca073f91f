#pragma once
#include "framework/core/Singleton.h"

namespace Vastel {

// How fast the game runs: 0 while it is paused.
class TimeManager : public SingletonFreeAlive<TimeManager> {
 public:
  float timeScale = 1;
  float originTimeScale = 1;  // the speed to return to

  void OnAwake() override;
  void SetTimeScale(float value, bool saveOri);
  void ResetTimeScale(bool useOrigin);
  float DeltaTime() const { return timeScale * Time::realDelta; }
};

}  // namespace Vastel
