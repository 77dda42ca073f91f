#pragma once
#include <vector>

#include "data/ItemClaim.h"

namespace Vastel {

// Pays rewards and saves, so mark them as taken first. Answers what the player really got: random items are drawn,
// idle hours are coins, and equal items are added up.
std::vector<ItemClaim> Give(const std::vector<ItemClaim>& claims);

// Shows what `Give` answered, over everything else; units appear as their cards.
void ShowRewards(const std::vector<ItemClaim>& given, Callback<> onClosed = {});

// Both in one.
void Grant(const std::vector<ItemClaim>& claims, Callback<> onClosed = {});

}  // namespace Vastel
