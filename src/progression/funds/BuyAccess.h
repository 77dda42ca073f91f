#pragma once
#include "data/Purchase.h"

namespace Vastel {

// Buys a product that pays nothing at once but lets the player take rewards. `owned` belongs to a data class.
inline void BuyAccess(const Product& product, bool& owned, Callback<> bought) {
  const auto grant = [&owned] {
    owned = true;
    return std::vector<ItemClaim>();
  };
  Purchase(product, grant, bought);
}

}  // namespace Vastel
