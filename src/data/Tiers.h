#pragma once
#include <vector>

namespace Vastel {

// The last of the thresholds that so many cards reach; -1 for none.
inline int TierOf(const std::vector<int>& thresholds, size_t cards) {
  int tier = cards == 0 ? -1 : static_cast<int>(thresholds.size()) - 1;
  while (tier >= 0 && thresholds[tier] > static_cast<int>(cards)) tier--;
  return tier;
}

}  // namespace Vastel
