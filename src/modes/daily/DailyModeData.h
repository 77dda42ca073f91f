#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/zones/Waves.h"

namespace Vastel {

class EBase;

// A wave of coin crates.
class DailyWaveData : public WaveTemplate {
 public:
  int BasicRank = 0;
  int CoinReward = 0;
};
struct GroupDailyWaveData : WaveGroup<DailyWaveData> {};

// One wave of a daily zone; its type says how many crates are promoted.
struct DailyLevelInfo : WaveLevelOf<DailyWaveData> {
  void Refresh();
  void GenRank();
};

// One difficulty of the daily mode.
struct DailyZoneData {
  int Index = 0;        // the campaign zone whose icons explain what stands on the board
  float zoneMulti = 1;  // of its crates' health
  GroundColors background;
  std::vector<GroupDailyWaveData> group;
  std::vector<DailyLevelInfo> level;
  int currentWave = 0;  // from 0; also the waves won in this run

  int Waves() const { return static_cast<int>(level.size()); }
  bool IsWin() const { return currentWave >= Waves(); }
  DailyLevelInfo* CurrentLevel() { return LevelAt(level, currentWave); }
  bool IsTactic() { return !IsWin() && CurrentLevel()->IsTactic; }
  int GetReward(bool isWin);  // coins of the current wave
  void GenData();
  void LoadData(const Json& node);
  Json SaveData() const;
};

// The run for coins: its difficulties, and the entries that are left today.
struct DailySession1Data {
  static constexpr int kEntries = 2, kDifficulties = 5;
  static constexpr int kFromZone = 2;  // from 0: it opens there after a second play

  std::string ModeName, keyModeName;
  std::array<DailyZoneData, kDifficulties> data;
  std::vector<int> crystal;  // paid for each wave

  int maxDif = 0;  // the highest difficulty that is open
  int currentTurn = kEntries;
  bool unlocked = false;  // the player was shown that it is open

  bool Unlockable() const;
  std::string LockText() const;                                // what opens it
  bool Unlocked() const { return !unlocked && Unlockable(); }  // open, but not shown yet
  void SetUnlocked() { unlocked = true; }
  bool Status() const { return currentTurn > 0; }
  void Pay() { currentTurn -= Status(); }
  void IncDif(int cdif);
  int GetCrystal(int wave) const;
  int GetRewardAmount(int difficulty) const;  // coins
  static DailyWaveData* Default();            // stands in for a wave that content lacks
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

// The daily mode: twice a day a short battle against crates, which pays coins when every wave is won.
class DailyModeData : public Data {
 public:
  DailySession1Data session1;
  int dif = 0;  // of the run that is prepared or played

  bool Unlockable() const { return session1.Unlockable(); }
  DailyZoneData& CZ() { return session1.data.at(dif); }
  bool IsWin() { return CZ().IsWin(); }
  EBase* GetE(int id) const;
  std::string GetVersionName() const;
  int GetRewardAmount() const { return session1.GetRewardAmount(dif); }
  ItemClaim GetReward() const;
  void Pay();                     // a daily ticket
  void StartRun(int difficulty);  // takes an entry; without one nothing happens
  void RecordWin();               // may open the next difficulty

  void Refresh() override { CheckReset(checkIn_, 1); }
  void ResetOnOverDay() override;
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp checkIn_;
};

}  // namespace Vastel
