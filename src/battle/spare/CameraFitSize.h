#pragma once
#include "battle/board/CameraIngameFitSize.h"
#include "framework/spare/FitSizes.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// The camera of the screens outside of battle.
class CameraFitSize : public CameraFit<CameraFitSize> {
 public:
  Optional<CurrencyFitSize> currency;
  void Solve() override;
};

}  // namespace Vastel
