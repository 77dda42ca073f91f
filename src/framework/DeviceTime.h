#pragma once
#include <cstdint>

#include "engine/Services.h"
#include "framework/Vastel.h"

namespace Vastel {

// The device's wall clock where the player lives.
struct DeviceTime {
  static int64_t LocalSeconds() {  // since the start of 1970 there
    return Use().clock->UnixSeconds() + Use().clock->LocalOffsetMinutes() * 60;
  }
  static int SecondsOfDay() { return static_cast<int>(LocalSeconds() % 86400); }
};

}  // namespace Vastel
