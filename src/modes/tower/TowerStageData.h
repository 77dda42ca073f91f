#pragma once
#include <string>
#include <vector>

#include "data/ItemClaim.h"
#include "data/zones/Waves.h"

namespace Vastel {

// A room of the tower as it was designed.
class TowerRoomData : public WaveTemplate {
 public:
  int BasicRank = 0;
};
struct GroupTowerWaveData : WaveGroup<TowerRoomData> {};

// One room of a stage; its type says how many enemies are promoted.
struct TowerLevelInfo : WaveLevelOf<TowerRoomData> {
  bool Buyable = false;  // its hall starts here, with an empty board and crystals to recruit
  bool IsTeam1 = true;   // it lies in the left hall

  void Refresh();
  void GenRank();
};

// What one life pays that was kept in a stage.
struct TowerStageRewardInfo {
  ItemClaim Reward;
  bool claimed = false;
  void Claim();
};

// A floor of the tower: its rooms in the order of play, and how well it was won.
struct TowerStageData {
  static constexpr int kLives = 3;

  std::string FloorName, keyFloorName;
  int Index = 0;  // also the campaign zone whose enemies fight here
  GroundColors background;
  std::vector<Sprite> EnemyUsing;
  std::vector<GroupTowerWaveData> group;
  std::vector<TowerLevelInfo> level;
  std::vector<TowerStageRewardInfo> Rewards;  // one for each life

  int currentRoom = 0;  // from 0; also the rooms won in this battle
  int highCore = 0;     // most lives kept in a win

  std::string GetFloorName() const;
  int Rooms() const { return static_cast<int>(level.size()); }
  void GenData();
  TowerLevelInfo* GetCurrentLevel() { return LevelAt(level, currentRoom); }
  bool IsWin() const { return currentRoom >= Rooms(); }
  bool IsTactic() { return !IsWin() && GetCurrentLevel()->IsTactic; }
  void SetCurrentWave(bool inc) { currentRoom += inc; }
  void SetHigh(int value) { highCore = std::max(highCore, value); }
  void LoadData(const Json& node);
  Json SaveData() const;
};

}  // namespace Vastel
