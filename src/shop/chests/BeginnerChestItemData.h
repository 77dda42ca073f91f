#pragma once
#include "shop/ShopItem.h"
#include "shop/chests/ChestOdds.h"

namespace Vastel {

// A free chest that is opened once, after the first waves of the campaign: an SR card and a handful of others.
class BeginnerChestItemData : public ShopItem {
 public:
  int rewardCount = 10;
  int target = 10;
  Ref<OpenChestRarityRate> rarityRate;  // of the cards after the first
  int progress = 0;                     // reaches the target when it is opened

  int Remain() const { return target - progress; }
  bool Freeable() const { return progress >= target; }
  bool IsOffered() const;

  void Open();
  void Claim(int amount, bool showable) override;
  ItemClaim GetReward() const;  // only draws
  void ResetData() { progress = 0; }
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

}  // namespace Vastel
