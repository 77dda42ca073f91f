#pragma once
#include <vector>

#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BBase;
class EBase;
class EDummyBase;
class TerrainBase;
class UBase;

// The enemies of one campaign zone.
class ZonePreload : public DataAsset {
 public:
  std::vector<Ref<EBase>> enemies;  // templates, by enemy id
  std::vector<bool> use;            // which of them get a pool before the battle
  void Preload();
};

// The templates of all that fights. They are found by their file names, counted from 01: Prefabs/Unit/U01,
// Prefabs/Boss/B01, Prefabs/Terrain/Tr01, Prefabs/Enemy/Coin01; those of a zone's enemies stand in
// Prefabs/Enemy/ZonePreload1.
class PrefabRS : public DataAsset {
 public:
  // Fills the pools for a battle in a zone (from 0).
  void Preload(int zone);
  void UPreload();
  void EPreload(int zone);
  void BPreload(int zone);

  // A template, or null where there is none.
  UBase* GetU(int uId);  // a unit id or a card id
  EBase* GetE(int zone, int eId);
  BBase* GetB(int bId);
  EDummyBase* GetDummyCoin(int id);
  TerrainBase* GetTerrain(int id);  // terrain type - 1

 private:
  Ref<ZonePreload> zonePreload_;
  int zone_ = -1;  // whose enemies these are
};

// Fills the pools of the battle that is about to start, as its mode needs them.
class PreloadGame : public DataAsset {
 public:
  void PreloadIngame();
};

}  // namespace Vastel
