#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/Purchase.h"

namespace Vastel {

// A fund: gems for each of some profile levels.
struct GrowthFundExtraItemData {
  std::string PackName, keyPackName;  // in English, and the key of its translation
  Ref<Product> product;               // none: it is free
  std::string Sale;                   // how much more it gives than the shop
  std::vector<int> LevelUnlock;       // as the player sees them, rising
  std::vector<int> RewardAmount;

  std::vector<int> Claimed;  // 1 or 0 for each step
  bool purchased = false;

  bool IsFree() const { return !product; }
  int StepsReached() const;
  bool Claimable(size_t index) const;
  bool Claimable(size_t index, int levelIndex) const;  // at another profile level, counted from 0
  bool Claim(size_t index);
  bool Notiable() const;
  void Buy(Callback<> bought);  // in the store
  void LoadFJson(const Json& node);
};

// The nine funds, in three tabs of a free one and two that are bought.
class GrowthFundExtraData : public Data {
 public:
  static constexpr size_t kTabs = 3;
  using Tab = std::array<GrowthFundExtraItemData*, 3>;

  GrowthFundExtraItemData free1, free2, free3, fund1, fund2, fund3, fund4, fund5, fund6;

  Tab FundsOf(size_t tab);
  bool IsOpen(size_t tab) const;
  bool Notiable(size_t tab);
  bool Notiable();
  size_t TabToShow();  // the first where something waits, else the last that is open

  void Reload() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  std::array<GrowthFundExtraItemData*, 9> InSavedOrder();
};

}  // namespace Vastel
