#pragma once
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"

namespace Vastel {

// A membership for a week.
struct Club {
  Ref<Product> product;
  ItemClaim rewardDaily;
  std::vector<ItemClaim> rewardPurchase;
  int energy = 0;       // given with the purchase and on each new day
  int quickClaims = 0;  // quick AFK rewards, the same

  DayStamp start;  // of the last membership; kept when it is over, since a wrong clock may have ended it
  bool actived = false, dailyClaimed = false;

  int64_t GetLifePack() const;  // seconds since its end, so below 0 while it runs
  void Renew();                 // looks whether it runs
  void Load(const Json& node, const char* endKey);
  int64_t LifeEnd() const;  // ticks of the local midnight at which it ends; 0: not known yet
  bool Claimable() const { return actived && !dailyClaimed; }
  void Claim();
};

// The two weekly clubs. What they add while they run is kept in MonthlyConfigData.
class MonthlyClubData : public Data {
 public:
  Club elite, champion;
  int energyId = 0;

  bool unlocked = false;  // they were announced

  bool EliteClubActived() const { return elite.actived; }
  bool ChampionClubActived() const { return champion.actived; }
  bool Unlockable() const;
  bool UnlockedStatus() const { return !unlocked && Unlockable(); }
  void SetUnlocked() { unlocked = true; }
  bool Claimable() const { return elite.Claimable() || champion.Claimable(); }

  void Buy(Club& club, Callback<> bought);
  void DailyResetItem();
  void EndClubsThatAreOver();

  void Refresh() override { EndClubsThatAreOver(); }
  void ResetOnOverDay() override;
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  void WhenAllLoaded() override { DailyResetItem(); }
  Json Save2Json() override;

 private:
  void ApplyEffects() const;
  void GiveDailyBonus(const Club& club) const;

  DayStamp renewed_;  // the daily claims and bonuses
};

}  // namespace Vastel
