#pragma once
#include "data/Data.h"
#include "data/Purchase.h"
#include "shop/ShopItem.h"

namespace Vastel {

// Gems for money; twice as many at the first purchase.
class GemPackItemData : public ShopPack {
 public:
  Ref<Product> product;
  ItemClaim reward;
  bool bought = false;

  void Buy(Callback<> onBought);

 protected:
  std::vector<ItemClaim> Take(int amount) override;
};

// The shop's gem packs.
class GemPackData : public Data {
 public:
  std::vector<Ref<GemPackItemData>> packs;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

// An item for gems, a few times in each period and in an amount that is drawn for that period.
class GoldPackItemData : public ShopPack {
 public:
  ItemClaim reward;
  int maxProgress = 1;         // purchases in a period
  int profileLevel = 1;        // needed, as screens show it
  std::vector<int> baseValue;  // amounts to draw from
  int basePrice = 0;           // of one of the item
  bool coin = false;           // not shown; its amount follows the player's level
  int SaleValue = 0;           // percent on its badge
  int progress = 0;            // purchases left

  bool Status() const;  // the player's level is high enough
  bool Buyable() const { return progress > 0; }
  bool Limited() const { return maxProgress < 1000; }
  std::string RatioString() const;
  void Buy();
  void ResetData();
  void LoadFJson(const Json& node);
  Json Save2Json() const;

 protected:
  std::vector<ItemClaim> Take(int amount) override;

 private:
  void SetAmount(int amount);  // 0: a new one
};

// The shop's weekly packs.
class GoldPackData : public Data {
 public:
  std::vector<Ref<GoldPackItemData>> packs;
  int lifeTime = 7;  // days of a period

  using Data::CheckReset;
  bool CheckReset() { return CheckReset(since_, lifeTime); }
  int GetRemainDay() { return since_.DaysLeft(lifeTime); }
  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp since_;
};

// Coins for gems, or once a day for nothing. Their number grows with the player's level.
class CoinPackItemData : public ShopPack {
 public:
  ItemClaim reward;
  bool freeReward = false;
  int amountAdded = 0;  // for each tier of levels
  bool claimed = false;

  bool Buyable() const { return !freeReward || !claimed; }
  static int GetMultiReward();  // the tier
  int GetValueReward() const { return reward.amount + amountAdded * GetMultiReward(); }
  void NormalBuy();
  void WacthedAds();  // three times the free coins

 protected:
  std::vector<ItemClaim> Take(int amount) override;
};

// The shop's coin packs. The free one comes back at the first start of a new day.
class CoinPackData : public Data {
 public:
  std::vector<Ref<CoinPackItemData>> packs;

  bool NotiFree() const { return !packs.empty() && packs.front()->Buyable(); }
  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp since_;
};

// The element of a saved list, or null beyond its end.
const Json& SavedPack(const Json& node, const char* list, size_t index);

}  // namespace Vastel
