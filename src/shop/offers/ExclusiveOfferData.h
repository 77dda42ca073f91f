#pragma once
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"

namespace Vastel {

// A pack around one unit: its pieces come first among the rewards.
struct ExclusiveOfferItemData {
  Ref<Product> product;
  std::vector<ItemClaim> item;
  std::string Value;  // what it is worth against its price: "600%"
  Color frame;        // behind the unit
  bool purchased = false, claimed = false;

  int UnitID() const;
};

// Three packs that are bought one after the other, once the first purchase was made.
class ExclusiveOfferData : public Data {
 public:
  std::vector<ExclusiveOfferItemData> items;

  bool Status() const;
  bool Claimable(size_t index) const { return index == 0 || items.at(index - 1).purchased; }
  void Purchase(size_t index, Callback<> bought);

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
