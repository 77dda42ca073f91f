#pragma once
#include <cstdint>

#include "engine/core/Object.h"
#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The device's wall clock where the player lives.
struct DeviceTime {
  static int64_t LocalSeconds() {  // since the start of 1970 there
    return Use().clock->UnixSeconds() + Use().clock->LocalOffsetMinutes() * 60;
  }
  static int SecondsOfDay() { return static_cast<int>(LocalSeconds() % 86400); }
};

// Measures minutes of the wall clock.
class CountTimer : public Component {
 public:
  double cTime() const { return DeviceTime::LocalSeconds() / 60.0; }
  void StartCount() { timeStart_ = cTime(); }
  double GetUseTime() const { return cTime() - timeStart_; }

 private:
  double timeStart_ = 0;
};

}  // namespace Vastel
