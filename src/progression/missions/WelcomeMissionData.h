#pragma once

#include <vector>

#include "data/Data.h"
#include "progression/missions/MissionItemDataBase.h"

namespace Vastel {

// A mission of the welcome event. It shows what it pays.
class WelcomeMissionItemData : public MissionItemDataBase {
 public:
  void ClaimReward() override;
};

// One that counts only in one zone of the campaign, on one difficulty.
class WmClearZone : public WelcomeMissionItemData {
 public:
  int zone = 0, diff = 0;  // from 0

  void Upgrade() override;
  void GotoAction() override;  // to that zone, or to the last one open before it

 protected:
  bool IsBeingPlayed() const;
};

// One whose progress is the most waves won in one battle there.
class WmReachWave : public WmClearZone {
 public:
  void Upgrade() override;
};

// One whose progress is the player's level.
class WmReachLevelProfile : public WelcomeMissionItemData {
 public:
  void Assign() override;
  void Upgrade() override;
};

// The missions that open on one day of the event.
struct WelcomeMissionInfo {
  Missions datas;

  int ClaimedCount() const;
  bool Claimable() const { return AnyClaimable(datas); }
};

// A reward for a number of missions taken.
struct WelcomeProgressRewardItemData {
  int target = 0;
  ItemClaim reward;
  bool special = false;  // pays the card that the player chooses; `reward` is only its picture
  bool claimed = false;

  bool Claimable(int points) const { return !claimed && points >= target; }
};

// The row of those rewards.
struct WelcomeProgressRewardData {
  std::vector<WelcomeProgressRewardItemData> datas;
  float target = 1;  // points of the full bar
};

// Two weeks for a new player: a page of missions opens on each of the first days, and all of them count from the start.
// Its day moves on at a start of the game.
class WelcomeMissionData : public Data {
 public:
  static constexpr int kDays = 14;

  std::vector<WelcomeMissionInfo> datas;  // by day
  WelcomeProgressRewardData progressDatas;
  std::vector<ItemClaim> choices;  // for the special reward

  int unlockDay = 0;  // of the event, from 0

  void UnlockAssign();  // starts it anew, when the feature opens
  bool Status() const { return unlockDay >= 0 && unlockDay < kDays; }
  bool IsOpen(size_t page) const { return static_cast<int>(page) <= unlockDay; }
  int GetRemainDay() const { return Status() ? DayStamp(start_).DaysLeftForSure(kDays) : 0; }
  double GetRemainTime() const;  // seconds
  int GetProgress() const;       // missions taken
  bool Claimable() const;
  void ClaimProgressReward(size_t index, size_t choice = 0);

  void LoadFJson(const Json& node) override;
  void WhenAllLoaded() override;
  Json Save2Json() override;

 private:
  void LoadDays(const Json& node);

  DayStamp start_;
};

}  // namespace Vastel
