#pragma once
#include "data/Purchase.h"
#include "shop/ShopItem.h"

namespace Vastel {

// A pack that is sold for money, once. The section that lists it saves `bought`.
class PackItemData : public ShopPack {
 public:
  Ref<Product> product, saleProduct;  // at its regular price; at a lower one, where it has one
  std::vector<ItemClaim> rewards;
  int uz = 0;  // index of the zone that has to be open
  Sprite CharacterIcon;
  Color color;  // behind that picture
  bool bought = false;

  bool Available() const;
  const Product& GetBuyProduct(bool sale) const { return *(sale && saleProduct ? saleProduct : product).operator->(); }
  std::vector<ItemClaim> Take(int amount) override;
};

}  // namespace Vastel
