#pragma once
#include <string>

#include "progression/passes/PassData.h"

namespace Vastel {

// The battle pass: the badges of daily missions open its rows during a season, which the remote values set.
class BPData : public PassData {
 public:
  int bonusGem = 0;       // for badges beyond the top level; an owner gets them at the season's end
  int currentSeason = 0;  // that the progress belongs to

  int CardId() const override;
  int OpenRows() const override { return level + 1; }
  bool RunsToday() const override;  // also false once the game has stayed open over the season's last midnight
  void Purchase() override;

  bool OverTime() const;  // today lies outside the season; only a server's date says so
  bool OnOverTime() const { return GetRemainDay() == 0; }
  int GetRemainDay() const;  // with today
  bool Claimable() const { return AnyClaimable(); }

  bool IsOffered() const;  // between two seasons only to those who have something left to take

  void CheckLevelUp();
  bool IsMax() const { return level >= TopLevel(); }
  int ShownLevel() const { return std::min(level + 1, TopLevel()) + 1; }  // the number of the next row to open
  int GetNeed() const;
  float Ratio() const;
  std::string RatioString() const;

  bool CanUnlockLevel() const { return !IsMax() && RunsToday(); }
  int GemToUnlock() const;
  bool BuyLevel();  // opens the next row for gems; answers whether it did

  void ResetData();         // as a player who has seen no season
  void Refresh() override;  // follows the remote values, which may also arrive after the save was loaded
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  int TopLevel() const { return static_cast<int>(rows.size()) - 1; }
  bool Runs() const { return !OverTime() && !OnOverTime(); }
  void UnlockLevel();
  void PayBonusGem();
  void StartSeason(int season);
  void FollowSeason(int season);
  void LoadSeason(const Json& node);
};

}  // namespace Vastel
