#pragma once
#include "data/Data.h"

namespace Vastel {

// What the weekly clubs add while they run.
class MonthlyConfigData : public Data {
 public:
  static constexpr int defaultEnergy = 20, defaultAfkTime = 57600;  // seconds

  int monthlyClubEnergyBonus = 0;
  int monthlyClubMaxAfkBonus = 0;        // seconds
  int monthlyClubMaxAfkQuickReward = 0;  // claims in a day
  bool adsFree = false;                  // rewards of advertisements come without one

  int MaxEnergy() const { return defaultEnergy + monthlyClubEnergyBonus; }
  int MaxTimeAfk() const { return defaultAfkTime + monthlyClubMaxAfkBonus; }
  int MaxQuickAfkReward() const { return 3 + monthlyClubMaxAfkQuickReward; }

  void SetMonthlyEnergyBonus(bool active) { monthlyClubEnergyBonus = active ? 20 : 0; }
  void SetAdsMonthlyClub(bool status) { adsFree = status; }
  // These two go by the clubs that run.
  void SetAfkMonthlyClub();
  void SetMaxAfkQuickReward();
  void ResetData();

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
