#pragma once
#include <vector>

#include "battle/flow/SaveSquadData.h"
#include "data/Data.h"
#include "modes/tower/TowerStageData.h"

namespace Vastel {

class CardData;

// The units that each hall was last started with.
struct TowerSquadInfo {
  static constexpr int kMostSlots = 8;
  SaveSquadData::UnitSave left, right;

  SaveSquadData::UnitSave& Hall(bool isTeam1) { return isTeam1 ? left : right; }
  void SaveTeam(bool isTeam1);
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

// A milestone of the season.
struct TowerTotalRewardItem {
  int Progress = 0;  // lives kept over all stages
  std::vector<ItemClaim> Rewards;
};

// The season's milestones, which are claimed in their order.
struct TowerTotalRewardData {
  std::vector<TowerTotalRewardItem> Datas;
  int ClaimIndex = 0;  // how many are claimed

  int Reached(int lives) const;
  void Claim(int index);  // all before that one
};

// The tower: stages of two halls, each fought by a team of its own, for a ticket.
class TowerModeData : public Data {
 public:
  static constexpr int kTickets = 3;  // a day
  using Team = std::vector<int>;      // card ids

  std::vector<TowerStageData> stages1;
  int lifeTime = 30;  // days of a season
  TowerTotalRewardData RewardData;

  Team team1, team2;  // of the last entry
  int season = 1;
  DayStamp seasonStart;
  DayStamp refilledOn;
  int currentTicket = kTickets;
  TowerSquadInfo SquadInfo;
  int currentStage = 0, unlockedStage = 0;
  bool KeepSquad = false;           // the next battle starts its halls with the squads of the last
  bool CanKeepSquad = false;        // that is offered at the next entry
  std::vector<Ref<CardData>> team;  // of the hall that is fought

  TowerStageData& CStage() { return stages1.at(currentStage); }
  int LastStage() const { return static_cast<int>(stages1.size()) - 1; }
  bool Unlockable() const;  // the campaign is far enough
  bool Unlocked(int index) const { return unlockedStage >= index; }
  float GetProgress() const;  // of the stages, from 0 to 1
  int GetAllCore() const;     // lives kept
  int GetMostCore() const { return (LastStage() + 1) * TowerStageData::kLives; }
  int GetRemainDay() const { return DayStamp(seasonStart).DaysLeftForSure(lifeTime); }
  bool EnoughTicket() const { return currentTicket > 0; }
  bool Pay();
  bool InTeam(int id) const;  // of either hall
  void SetTeam(const Team& t1, const Team& t2);
  void SetTeamUsing(bool isTeam1);
  CardData* GetCard() const;  // any of `team`

  void StartStage();  // takes a ticket; without one nothing happens
  void RecordWin(int lives);
  void UpStage();

  void Refresh() override { CheckReset(refilledOn, 1); }
  void ResetOnOverDay() override;
  Json SavePeriod() override { return {{"ct", currentTicket}}; }
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void StartSeason();
  void DispatchWin(int lives) const;
};

}  // namespace Vastel
