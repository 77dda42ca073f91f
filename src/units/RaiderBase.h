#pragma once
#include "units/UBase.h"

namespace Vastel {

// A unit whose death blasts those around it while the Raiders stand together.
class RaiderBase : public UBase {
 public:
  void Died() override;
  void EffectOnDestroy(bool deploy) override;
};

}  // namespace Vastel
