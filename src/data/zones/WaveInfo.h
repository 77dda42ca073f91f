#pragma once
#include "data/zones/TerrainType.h"
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A fighter's place on the board: an enemy of a wave, or a unit of a saved run.
struct LevelEnemyInfo {
  int Id = 0;  // of the enemy in its zone, of the boss, or of the unit
  int Rank = 0;
  int PosX = 0;  // row
  int PosY = 0;  // lane

  Json Save2Json() const;
  void LoadJson(const Json& node);
};

// A tile that is laid with a wave.
struct TerrainWaveInfo {
  TerrainType Id{};
  int PosX = 0;  // row
  int PosY = 0;  // lane
};

// The colours of a battle's ground.
struct GroundColors {
  Color night, moon, day;  // the foes' side, the moon over it, and ours
};

}  // namespace Vastel
