#pragma once
#include <array>
#include <vector>

#include "engine/Content.h"
#include "framework/Vastel.h"

namespace Vastel {

class BBase;
class CharacterBase;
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

// The templates of all that fights.
class PrefabRS : public DataAsset {
 public:
  std::vector<Ref<TerrainBase>> terrain;   // by terrain type - 1
  std::vector<Ref<EDummyBase>> dummyCoin;  // targets of the coin mode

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
  TerrainBase* GetTerrain(int id);

 private:
  static constexpr int kBosses = 10;
  std::vector<Ref<UBase>> uBases_;
  std::array<Ref<BBase>, kBosses> bBases_;
  Ref<ZonePreload> zonePreload_;
  int zone_ = -1;  // whose enemies are loaded
};

// Fills the pools of the battle that is about to start, as its mode needs them.
class PreloadGame : public DataAsset {
 public:
  void PreloadIngame();
};

}  // namespace Vastel
