#pragma once
#include "engine/core/Object.h"
#include "framework/core/DeviceTime.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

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
