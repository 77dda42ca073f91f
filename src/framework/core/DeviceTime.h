#pragma once
#include <cstdint>

#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

inline constexpr int64_t kSecondsBefore1970 = 62'135'596'800;  // since the start of the year 1

// The device's wall clock where the player lives, put right by what a server said last.
struct DeviceTime {
  static int64_t UnixSeconds() { return Use().clock->UnixSeconds() + Use().clock->correction.value_or(0); }
  static int64_t LocalSeconds() { return UnixSeconds() + OffsetSeconds(); }  // since the start of 1970 there
  // By a server's clock, days begin at the zone's whole hours and without summer time.
  static int OffsetSeconds() {
    constexpr int kMinute = 60, kHour = 3600;  // seconds
    return Use().clock->correction ? Use().clock->BaseOffsetMinutes() * kMinute / kHour * kHour
                                   : Use().clock->LocalOffsetMinutes() * kMinute;
  }
  static int SecondsOfDay() { return static_cast<int>(LocalSeconds() % 86400); }
};

}  // namespace Vastel
