#pragma once
#include <cstdint>

#include "engine/core/Object.h"
#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

inline constexpr int64_t kSecondsBefore1970 = 62'135'596'800;  // since the start of the year 1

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
  double cTime() const { return (DeviceTime::LocalSeconds() + kSecondsBefore1970) / 60.0; }  // since the year 1
  void StartCount() { timeStart_ = cTime(); }
  double GetUseTime() const { return cTime() - timeStart_; }

 private:
  double timeStart_ = 0;
};

}  // namespace Vastel
