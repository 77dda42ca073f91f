#pragma once
#include <string>
#include <utility>
#include <vector>

#include "data/Data.h"
#include "data/DayStamp.h"
#include "data/ItemClaim.h"
#include "data/ItemStack.h"

namespace Vastel {

// Something that honor tokens buy, a few times until the stock is renewed.
class HonorShopItemData : public DataAsset {
 public:
  ItemClaim Reward_;
  int Price = 0;  // honor tokens
  int Limit = 1;
  int Progess = 0;  // purchases

  ItemStack Cost() const;
  std::string GetLimitDes() const;
  bool IsLimit() const { return Progess >= Limit; }
  bool CanClaim() const { return !IsLimit() && Cost().Enough(); }
  void Claim();
};

// The shop for the tokens that missions pay. A Monday renews its limits and draws its two cards.
class HonorShopData : public Data {
 public:
  std::vector<Ref<HonorShopItemData>> itemDatas;  // the last two are the SR and the SSR card

  bool hasNoti = false;      // the new stock was not looked at
  bool resetRamdom = false;  // this Monday has had its stock

  static int DayOnWeek();  // on the device; 0 is Sunday
  static int DaysToMonday() { return 7 - (DayOnWeek() + 6) % 7; }
  bool HasNoti() { return std::exchange(hasNoti, false); }  // once: asking clears it
  void ResetTime(bool forceRandom);
  void ResetOnOverDay() override;
  void RandomSR();
  void RandomSSR();

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  HonorShopItemData& SROffer() const { return *itemDatas.at(itemDatas.size() - 2); }
  HonorShopItemData& SSROffer() const { return *itemDatas.at(itemDatas.size() - 1); }

  DayStamp stockedOn_;  // older saves lack it
};

}  // namespace Vastel
