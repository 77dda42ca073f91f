#pragma once
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"

namespace Vastel {

// What the first purchase pays on one of its days.
struct FirstPurChaseItemData {
  std::vector<ItemClaim> items;
  bool claimed = false;
};

// A pack that is sold once and pays on three days in a row.
class FirstPurchaseData : public Data {
 public:
  std::vector<FirstPurChaseItemData> datas;
  Ref<Product> product;

  bool purchased = false;
  DayStamp boughtOn;
  int64_t timePurchased = 0;  // ticks of the device's local time; only kept for the save

  static int64_t GetLifeItem(int subDay);  // seconds since the local midnight that many days ahead, so below 0
  int DaysUntil(int index) const;
  bool Claimable(int index) const { return DaysUntil(index) <= 0; }  // its day has come
  bool IsReady(int index) const { return purchased && Claimable(index) && !datas.at(index).claimed; }
  bool Claimable() const;
  bool Status() const;  // something is still to be had

  void Purchase(Callback<> bought);
  void Claim(int index);

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
