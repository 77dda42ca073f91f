#pragma once
#include <algorithm>
#include <vector>

#include "data/zones/WaveInfo.h"
#include "engine/platform/Services.h"

namespace Vastel {

enum class WaveType { Easy, Normal, Hard, Impossible };

// A wave as it was designed: who stands where. Levels share it, and each battle writes its ranks into it.
class WaveTemplate : public DataAsset {
 public:
  std::vector<LevelEnemyInfo> Enemies, Bosses;
  std::vector<TerrainWaveInfo> Terrain;

  int Fighters() const { return static_cast<int>(Enemies.size() + Bosses.size()); }
  virtual void Refresh(int rank);
  // Up to `count` rise by one rank: the first boss with that chance, then enemies that still have the basic rank.
  void Promote(int count, int bossPercent, int basicRank, int tries = 21);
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

// What a wave in the order of a battle has in every mode.
struct WaveLevel {
  // An elite of the battle that runs: it comes back when the wave is fought again.
  struct EliteSaveInfo {
    int PosX = 0, PosY = 0, Type = 0;
  };

  Vastel::WaveType WaveType = Vastel::WaveType::Easy;
  bool IsTactic = false;  // a tactic is offered before it
  int EliteCount = 0;
  int Group = -1;  // its templates; -1: always its own
  std::vector<EliteSaveInfo> EliteSave;

  int PromotedPercent() const {  // of its enemies, where the type decides that
    return WaveType == Vastel::WaveType::Normal ? 30 : WaveType == Vastel::WaveType::Hard ? 50 : 0;
  }
  void SaveElite(int posX, int posY, int type) { EliteSave.push_back({posX, posY, type}); }
};

// The same with its template. A mode's level adds `Refresh`, which sets the basic ranks, and `GenRank`, which promotes.
template <class T>
struct WaveLevelOf : WaveLevel {
  Ref<T> WaveData;

  template <class Groups>
  void CreateWave(Groups& groups) {
    EliteSave.clear();
    if (Group < 0 || Group >= static_cast<int>(groups.size())) return;
    if (T* drawn = groups[Group].GetWave()) WaveData = drawn;
  }
};

// Levels may share a template: it is promoted for each of them, after all were reset.
template <class Level>
void RankWaves(std::vector<Level>& levels) {
  for (Level& level : levels) level.Refresh();
  for (Level& level : levels) level.GenRank();
}

// Draws the waves of a new battle.
template <class Level, class Group>
void GenerateWaves(std::vector<Level>& levels, std::vector<Group>& groups) {
  for (Group& templates : groups) templates.Refresh();
  for (Level& level : levels) level.CreateWave(groups);
  RankWaves(levels);
}

// The last one when all are won; null without levels.
template <class Level>
Level* LevelAt(std::vector<Level>& levels, int wave) {
  return levels.empty() ? nullptr : &levels[std::clamp(wave, 0, static_cast<int>(levels.size()) - 1)];
}

}  // namespace Vastel
