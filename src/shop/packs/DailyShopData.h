#pragma once
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/ItemStack.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

enum class DailyShopItemCollectionType { none, Gem, CardN, CardR, CardSR, CardSSR, IronKey, SilverKey };

// What a slot of the daily shop may offer.
struct DailyShopItem {
  struct Candidate {
    DailyShopItemCollectionType type = DailyShopItemCollectionType::none;
    int Rate = 100;   // percent
    ItemStack price;  // of one
    RangeIntValue RangeValue;
  };
  std::vector<Candidate> Collection;
  int OwnedRate = 0;                                                     // percent of cards that the player has
  DailyShopItemCollectionType Item = DailyShopItemCollectionType::none;  // today's, once it is drawn

  const Candidate* Find(DailyShopItemCollectionType type) const;  // or null
  const Candidate& Chosen();                                      // draws it first, if need be
  DailyShopItemCollectionType GetRandomTypeItem() const;
};

// A slot of the daily shop. Its offer is drawn when it is first asked for, and holds for the day.
class DailyShopItemData : public DataAsset {
 public:
  static constexpr int kGemTakes = 3;  // in a day; all but the first take an advertisement

  DailyShopItem item;
  bool IsShowItem = true;  // off: of a card only the rarity is told
  bool bought = false;
  int watchAdsCount = kGemTakes;  // takes left

  const ItemClaim& GetItemClaim();
  ItemStack GetPrice();
  bool IsGem() { return item.Chosen().type == DailyShopItemCollectionType::Gem; }
  bool IsBuyAble() { return IsGem() ? IsWatchAdsAble() : !bought; }
  bool IsFirstWatch() const { return watchAdsCount == kGemTakes; }
  bool IsWatchAdsAble() const { return watchAdsCount > 0; }

  void Buy();
  void TakeGems();
  void LoadFJson(const Json& node);
  Json Save2Json() const;

 private:
  ItemClaim Roll();
  void Claim();
  bool isSeted_ = false;
  ItemClaim itemClaim_;
};

// Offers that are drawn anew every day. The first slot holds the free gems.
class DailyShopData : public Data {
 public:
  std::vector<Ref<DailyShopItemData>> items;

  bool NotiFree() const;
  using Data::CheckReset;
  bool CheckReset() { return CheckReset(since_, 1); }
  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp since_;
};

}  // namespace Vastel
