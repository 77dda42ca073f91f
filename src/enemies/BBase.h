#pragma once
#include "enemies/EBase.h"
#include "enemies/EStats.h"

namespace Vastel {

// A boss.
class BBase : public EBase {
 public:
  void Initialize() override;
  void DispatchEvent() override;
};

// A boss's numbers come from a table of their own.
class BStats : public EStats {
 public:
  void InitStat() override;
};

}  // namespace Vastel
