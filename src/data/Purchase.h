#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/ItemClaim.h"

namespace Vastel {

// Something that the store sells for money. Content writes it in place: {"id": ..., "name": ..., "price": ...}.
class Product : public DataAsset {
 public:
  std::string id;     // in the store
  std::string name;   // as the store's own window calls it
  std::string price;  // until the store has told its own: "$0.99"
  std::string PriceText() const;
};

// Buys a product, one at a time. When it is paid, `grant` changes the player's data and answers the rewards to pay
// with it; it belongs to a data class, since it runs also when the screen or its scene is gone. Then all is saved, the
// rewards are shown and `bought` tells the screen, if it still exists. Cancelling calls neither. Each purchase is
// granted once, whatever the store reports, and one that is paid while no save is loaded as soon as there is one.
void Purchase(const Product& product, std::function<std::vector<ItemClaim>()> grant, Callback<> bought = {});
bool IsPurchaseOpen();      // the store has not answered yet
void GrantPaidPurchases();  // those that waited for the save, which is loaded now

}  // namespace Vastel
