#pragma once
#include "framework/core/DeviceTime.h"

namespace Vastel {

// Saved moments count steps of 100 ns from the year 1; the game counts seconds from 1970.
inline constexpr int64_t kTicksPerSecond = 10'000'000;
inline int64_t ToTicks(int64_t seconds) { return (seconds + kSecondsBefore1970) * kTicksPerSecond; }

}  // namespace Vastel
