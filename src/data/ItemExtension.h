#pragma once
#include <vector>

#include "data/ItemClaim.h"

namespace Vastel {

class Item;

// What a list of rewards really gives, for the screens that show it.
struct ItemExtension {
  static ItemClaim OpenP(const ItemClaim& claim);  // hours of idle earnings become coins
  // Draws the random ones and gives the player what was drawn, so call it once for each opening.
  static std::vector<ItemClaim> Open(const ItemClaim& claim);
  static std::vector<ItemClaim> Open(const std::vector<ItemClaim>& claims);
  static std::vector<Item*> Open(const std::vector<Item*>& items);  // only draws: nothing is given
  // One claim for each id, in the order in which the ids come first.
  static std::vector<ItemClaim> Stack(const std::vector<ItemClaim>& claims);
};

}  // namespace Vastel
