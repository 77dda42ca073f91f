#pragma once
#include "tactics/TacticItemData.h"

namespace Vastel {

class UBase;

// A barrier that depends on how many friends stand around a unit.
class BarrierTactic : public TacticItemData {
 public:
  void Apply() override;

 protected:
  virtual int Shares(int neighbours) const = 0;  // of the tactic's value

 private:
  void Protect();
};

// For whoever stands alone.
class Tactic_060 : public BarrierTactic {
  int Shares(int neighbours) const override { return neighbours == 0; }
};

// The more friends, the stronger.
class Tactic_070 : public BarrierTactic {
  int Shares(int neighbours) const override { return neighbours; }
};

}  // namespace Vastel
