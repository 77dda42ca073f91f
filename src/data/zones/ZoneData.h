#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/zones/Waves.h"
#include "engine/core/Log.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

enum class Difficulty { Easy, Normal, Hard };
enum class ZoneRewardMode { Easy, Normal, Hard };

std::string DifficultyName(int difficulty);

// A wave of the campaign.
class ConquerorWaveData : public WaveTemplate {
 public:
  std::vector<LevelEnemyInfo> Obstacles;  // ranked with it, never placed
  void Refresh(int rank) override;
};
struct GroupWaveData : WaveGroup<ConquerorWaveData> {};

// One wave of a zone.
struct ConquerorLevelInfo : WaveLevelOf<ConquerorWaveData> {
  int BasicRank = 0;
  int RankUpCount = 0;     // below 0 it takes back what the difficulty adds, as `EliteCount` does
  int allRankUpCount = 0;  // with the difficulty's

  void Refresh();
  void GenRank();
};

// What a difficulty changes.
struct DifficultyItemData {
  int LifeCore = 3, RankUp = 0, EliteCount = 0;
};
class DifficultData : public DataAsset {
 public:
  std::vector<DifficultyItemData> datas;  // by Difficulty
  const DifficultyItemData& Get(int difficulty) const;
  int GetLifeCore(int difficulty) const { return Get(difficulty).LifeCore; }
};

// A zone of the campaign: its waves, and how far the player came.
struct ZoneData {
  std::string ZoneName, ZoneDes;
  int zoneIndex = 1;       // as shown, from 1
  float zoneMulti = 1;     // of its enemies' numbers
  Sprite zoneIcon;         // its landmark
  Color night, moon, day;  // of the foes' ground, the moon over it, and ours
  std::vector<GroupWaveData> group;
  std::vector<ConquerorLevelInfo> level;
  std::vector<int> Enemies;  // ids, for the estimate of its power

  int currentWave = 0;                                          // from 0; also the waves won in this battle
  int highestWave = 0;                                          // won on the highest difficulty that is open
  int cDiffMode = 0;                                            // the difficulty that is chosen
  int uDiffMode = 0;                                            // the highest that is open
  int winMax = 0;                                               // difficulties that were won
  bool notiEasy = false, notiNormal = false, notiHard = false;  // newly open
  int NumberPlay = 0, NumberPlayNomal = 0, NumberPlayHard = 0;

  int Waves() const { return static_cast<int>(level.size()); }
  void SetCurrentWave(int value, bool noHigh);
  void SetCurrentWave(bool inc);  // the next wave, or none
  void SetHighestWave(int value, bool forceEasy);
  void SetCurrentDiffMode(int value);
  void SetUDiffMode(int value) { uDiffMode = value; }
  void OpenNextDiffMode();
  bool EasyOpenable(int preWinmax, bool unlocked) const;
  bool NormalOpenable(int preWinmax, bool unlocked) const;
  bool HardOpenable(int preWinmax, bool unlocked) const;
  bool IsClear() const;
  int GetHighestWave(ZoneRewardMode mode) const;
  std::string GetHighestWaveText() const;  // "Wave 7/15"
  std::string GetWaveReach() const;        // the same, or "Clear"
  std::string GetWaveReachValue() const;   // on the difficulty that is chosen
  void LoadData(const Json& node);
  Json SaveData() const;
  void UnlockModeOldUserData();

  void GenData();
  ConquerorLevelInfo* CurrentLevel() { return LevelAt(level, currentWave); }
  ConquerorWaveData* GetCurrentWaveData() { return CurrentLevel()->WaveData; }
  WaveType GetCurrentWaveType() { return CurrentLevel()->WaveType; }
  bool IsTactic();
  float GetDifficult() const;
  const DifficultyItemData& GetCurrentDifficult() const;
  int GetLifeCore() const { return GetCurrentDifficult().LifeCore; }
  int GetRankUp() const { return GetCurrentDifficult().RankUp; }
  int GetEliteCount();
  std::array<int, 3> GetNewPower() const;  // advised for each difficulty
  int GetPower() const { return GetNewPower().at(std::max(cDiffMode, 0)); }
  std::vector<int> GetEnemyKinds() const;  // ids of those that its waves bring, the most frequent first
  Sprite GetBossIcon() const;              // of its last wave
  std::string GetZoneName() const;
  std::string GetZoneDes() const;
};

}  // namespace Vastel
