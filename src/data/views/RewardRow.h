#pragma once
#include <vector>

#include "data/ItemClaim.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

// Rewards as cells side by side. It only shows them.
class RewardRow : public LayoutView<Reward, RewardItem> {
 public:
  void Set(const std::vector<ItemClaim>& claims);

 protected:
  void PrepareRow(RewardItem& cell) override { cell.LockEffect(); }
};

}  // namespace Vastel
