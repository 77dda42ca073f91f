#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"

namespace Vastel {

// Something that the cyber market has once a day.
struct CyberReward {
  std::string Description, keyDescription;
  std::vector<ItemClaim> items;
  Ref<Product> product;  // none: it takes an advertisement
  bool Claimed = false;
};

// A market that is stocked anew at the first start of each day: packs in any order, which fill a bar, and a chain of
// rewards for advertisements.
class CyberMarketData : public Data {
 public:
  static constexpr int kFullBar = 4, kFirstMilestone = 2;  // packs taken

  std::vector<CyberReward> DailyMarket, AdsMarket;
  std::vector<ItemClaim> progessRewards;  // one for each pack from `kFirstMilestone` on

  int progess = 0, progessAds = 0;  // taken today
  std::array<bool, 3> progessClaimed{};

  float GetProgess() const { return static_cast<float>(progess) / kFullBar; }
  bool ProgessCanClaim(size_t milestone) const;
  bool HasDailyNoti() const;
  bool HasAdsNoti() const { return progessAds < std::ssize(AdsMarket); }
  bool ClaimAble() const { return HasDailyNoti() || HasAdsNoti(); }

  // Each asks for its advertisement or price first; `taken` tells the screen.
  void TakeDaily(size_t index, Callback<> taken);
  void TakeAds(size_t index, Callback<> taken);
  void ClaimProgess(size_t milestone);

  void RandomCard();
  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  ItemClaim& RCard() { return DailyMarket.at(0).items.at(2); }
  ItemClaim& SRCard() { return AdsMarket.at(2).items.at(0); }
  std::vector<ItemClaim> Take(CyberReward& reward, int& counter);
  void TakeForAd(CyberReward& reward, int& counter, Callback<> taken);

  DayStamp stockedOn_;
};

}  // namespace Vastel
