#pragma once
#include <string>
#include <vector>

#include "data/GameRS.h"
#include "data/Inventory.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A level with rewards of its own.
struct ExpProgressInfor {
  std::string Level;
  int Exp = 0;
  std::vector<ItemStack> Rewards;

  void ClaimReward() const { GameRS::Ins()->Inv->Add(Rewards); }
};

}  // namespace Vastel
