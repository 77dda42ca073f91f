#pragma once
#include <string>

#include "progression/missions/MissionItemDataBase.h"
#include "progression/passes/PassData.h"

namespace Vastel {

class CardData;

// A pass of seven days for an SSR unit of the player's choice. Training points raise its level, from 1.
class AdvancedTrainingData : public PassData {
 public:
  int idSSR = 0;  // card id of the unit; 0: none is chosen
  bool unlocked = false;
  bool showUp = false;  // it has introduced itself

  int CardId() const override { return idSSR; }
  int OpenRows() const override { return idSSR == 0 ? 0 : level - 1; }
  bool RunsToday() const override;

  void UnlockAssign();  // after a won zone: opens for a player who is far enough
  bool IsShowUp() const { return unlocked && !showUp; }
  void ShowAdvancedTraning();
  void SetUnitTraining(int id);
  CardData* GetCardData() const;
  int GetRemainDay() const;  // with today; without a unit 0
  bool Claimable() const { return idSSR == 0 || AnyClaimable(); }

  void AddPoints(int points);
  void CheckLevelUp();
  static int GetNeed(int atLevel) { return 10 * atLevel + 40; }
  bool IsMax() const { return level >= TopLevel(); }
  std::string GetProgess() const;
  float GetProgessFloat() const;
  std::string GetATDes() const { return std::to_string(std::min(level, TopLevel() - 1)); }

  void ResetOnOverDay() override;
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  static constexpr int kLifeTime = 7;  // days

  int TopLevel() const { return static_cast<int>(rows.size()) + 1; }
  void LoadTraining(const Json& node);

  DayStamp start_;
};

// A mission that pays training points each time it is fulfilled, and starts again.
class ATPointMissionData : public MissionItemDataBase {
 public:
  void Upgrade() override { Up(1); }
  void Up(int payload) override;
};

// The missions that earn training points.
class AdvancedTrainingMissionData : public Data {
 public:
  Missions datas;

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
