/*
 * Turns item claims into rewards and generates their cells under its own object.
 */
#include "data/views/RewardRow.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(RewardRow, Component, itemPrefab)

void RewardRow::Set(const std::vector<ItemClaim>& claims) {
  container = object;
  data = ToRewards(claims);
  Gen();
}

}  // namespace Vastel
