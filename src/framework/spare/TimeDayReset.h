#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Shows once, when it appears, how long the day still lasts.
class TimeDayReset : public Component {
 public:
  Ref<Text> value;
  void WhenEnabled() override;
};

}  // namespace Vastel
