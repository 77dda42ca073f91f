#pragma once

#include <vector>

#include "data/Data.h"
#include "progression/missions/MissionItemDataBase.h"

namespace Vastel {

// A chest on the bar of a day's or a week's points.
struct DWMChestItemData {
  std::vector<ItemClaim> Reward;
  bool Rewarded = false;  // in this period
};

// What the missions of a day and of a week share: each one that is taken adds points, and points open chests.
class PeriodMissionData : public Data {
 public:
  int target = 100;  // points of the full bar
  Missions datas;
  std::vector<DWMChestItemData> rewards;  // one more opens with each fifth of the target

  int progress = 0;  // points, also beyond the target

  void UnlockAssign();  // a first period, when the feature opens
  void Upgrade(int points);
  float Ratio() const { return static_cast<float>(progress) / static_cast<float>(target); }
  std::string RatioString() const { return std::to_string(progress); }
  int Threshold(size_t chest) const;  // points
  bool CanClaim(size_t chest) const;
  void Claim(size_t chest);
  bool Claimable() const;  // a chest or a mission

  void ResetOnOverDay() override;
  void WhenAllLoaded() override;

 protected:
  virtual void CountLogin() = 0;
  void LoadProgress(const Json& node, const char* chestsKey);
  void SaveProgress(Json& node, const char* chestsKey) const;
};

// The missions of one day of the server.
class DailyMissionData : public PeriodMissionData {
 public:
  void Refresh() override;
  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void CountLogin() override;

  DayStamp today_;
};

// The missions of a week from Monday to Sunday. A new week begins at a start of the game, not while it runs.
class WeeklyMissionData : public PeriodMissionData {
 public:
  static constexpr int kSunday = 8;

  int dayOfWeek = 0;  // the last one on which the game was started: 1 Monday to 6 Saturday, or kSunday

  int DaysLeft();  // with today

  void ResetOnOverDay() override;
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  void WhenAllLoaded() override;
  Json Save2Json() override;

 private:
  void CountLogin() override;

  DayStamp monday_;  // around New Year its day lies before the first of its year
  int logins_ = 0;   // the days of the week on which the game was started, as bits
};

// A mission of a day or a week. The amount of its first reward also counts as points.
class PeriodMissionItemData : public MissionItemDataBase {
 public:
  std::vector<ItemClaim> rewards;

  std::vector<ItemClaim> Rewards() const override { return rewards; }

 protected:
  int Points() const { return rewards.empty() ? 0 : rewards.front().amount; }
};

// One whose points count for the day.
class DailyMissionItemData : public PeriodMissionItemData {
 public:
  void ClaimReward() override;
  void DispatchEvent() override;
};

// One whose points count for the week.
class WeeklyMissionItemData : public PeriodMissionItemData {
 public:
  void DispatchEvent() override;
};

}  // namespace Vastel
