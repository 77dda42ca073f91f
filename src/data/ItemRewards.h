#pragma once
#include "data/ItemClaim.h"

namespace Vastel {

// Opens the reward popup over everything else. The reward has been given already.
void ShowReward(const ItemClaim& claim);

}  // namespace Vastel
