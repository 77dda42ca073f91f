#pragma once
#include <string>
#include <vector>

#include "data/Item.h"
#include "data/ItemClaim.h"

namespace Vastel {

// Something that the shop shows under a name of its own.
class ShopItem : public Item {
 public:
  std::string keyName;  // of the translation of `displayName`
  std::string Name() const override;
};

// Goods that are sold as one piece.
class ShopPack : public ShopItem {
 public:
  void Claim(int amount, bool showable) override;

 protected:
  virtual std::vector<ItemClaim> Take(int amount) = 0;  // marks it as taken and answers what that pays
  bool Pay() const { return price.Enough(/*paid=*/true, /*multi=*/1, /*noti=*/true); }
};

}  // namespace Vastel
