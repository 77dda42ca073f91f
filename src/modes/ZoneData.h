#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/Data.h"
#include "engine/core/Log.h"
#include "engine/draw/Visuals.h"
#include "engine/platform/Services.h"
#include "modes/WaveInfo.h"

namespace Vastel {

enum class Difficulty { Easy, Normal, Hard };
enum class ZoneRewardMode { Easy, Normal, Hard };
enum class WaveType { Easy, Normal, Hard, Impossible };

// A wave as it was designed: who stands where.
class ConquerorWaveData : public DataAsset {
 public:
  std::vector<LevelEnemyInfo> Enemies, Bosses;
  std::vector<TerrainWaveInfo> Terrain;
  void Refresh(int rank);
};

// Templates that are drawn without repetition while there are fresh ones. T is the class of a template.
template <class T>
struct WaveGroup {
  std::vector<Ref<T>> datas;
  std::vector<bool> lockable;  // drawn already; one for each template

  T* GetWave() {
    if (datas.empty()) return nullptr;
    lockable.resize(datas.size());
    size_t index = 0;
    for (int draw = 0; draw <= 30; draw++) {
      index = Use().random->Range(0, static_cast<int>(datas.size()));
      if (!lockable[index]) break;
    }
    lockable[index] = true;
    return datas[index];
  }
  void Refresh() { lockable.assign(datas.size(), false); }
};
struct GroupWaveData : WaveGroup<ConquerorWaveData> {};

// One wave of a zone.
struct ConquerorLevelInfo {
  // An elite of the battle that runs: it comes back when the wave is fought again.
  struct EliteSaveInfo {
    int PosX = 0, PosY = 0, Type = 0;
  };

  Ref<ConquerorWaveData> WaveData;
  bool IsTactic = false;  // a tactic is offered before it
  int BasicRank = 0;
  int RankUpCount = 0;
  int EliteCount = 0;
  int Group = -1;  // its templates; -1: always the one above
  std::vector<EliteSaveInfo> EliteSave;
  int allRankUpCount = 0;

  void CreateWave(std::vector<GroupWaveData>& groups, int rankUpOfDifficulty);
  void Refresh();
  void GenRank();
  void SaveElite(int posX, int posY, int type) { EliteSave.push_back({posX, posY, type}); }
};

// What a difficulty changes.
struct DifficultyItemData {
  int LifeCore = 3, RankUp = 0, EliteCount = 0;
};
class DifficultData : public DataAsset {
 public:
  std::vector<DifficultyItemData> datas;  // by Difficulty
  const DifficultyItemData& Get(int difficulty) const;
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
  void SetCurrentWave(bool inc);
  void SetHighestWave(int value, bool forceEasy);
  void SetCurrentDiffMode(int value);
  void OpenNextDiffMode();
  bool EasyOpenable(int preWinmax, bool unlocked) const;
  bool NormalOpenable(int preWinmax, bool unlocked) const;
  bool HardOpenable(int preWinmax, bool unlocked) const;
  bool IsClear() const;
  std::string GetWaveReachValue() const;
  void LoadData(const Json& node);
  Json SaveData() const;
  void UnlockModeOldUserData();

  void GenData();
  ConquerorLevelInfo* CurrentLevel();  // the last one when all are won; null without levels
  bool IsTactic();
  float GetDifficult() const;
  const DifficultyItemData& GetCurrentDifficult() const;
  int GetLifeCore() const { return GetCurrentDifficult().LifeCore; }
  int GetRankUp() const { return GetCurrentDifficult().RankUp; }
  int GetEliteCount();
  std::array<int, 3> GetNewPower() const;  // advised for each difficulty
  std::string GetZoneName() const;
  std::string GetZoneDes() const;
};

}  // namespace Vastel
