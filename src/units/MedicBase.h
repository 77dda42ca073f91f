#pragma once
#include "units/UBase.h"

namespace Vastel {

// A unit that heals others, at last by its death.
class MedicBase : public UBase {
 public:
  void Died() override;
};

}  // namespace Vastel
