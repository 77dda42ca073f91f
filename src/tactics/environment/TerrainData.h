#pragma once

#include <memory>
#include <vector>

#include "data/zones/TerrainType.h"
#include "framework/core/Stat.h"
#include "tactics/environment/EnvironmentItem.h"

namespace Vastel {

class CharacterBase;

// One kind of tile, and what it does to those who are put on it between two fights.
class TerrainItemData : public EnvironmentItem {
 public:
  using Modifier = std::shared_ptr<StatModifier>;

  TerrainType Type = TerrainType::None;
  std::vector<Sprite> Icon;  // by zone; the first one where there is none
  float Stat = 0;            // how strong it is: a part of a stat, or of max HP

  void WhenLoaded() override;
  Sprite GetIcon(int zone) const;
  virtual void Apply(CharacterBase* owner) {}
  virtual void Remove(CharacterBase* owner) {}

 protected:
  Modifier stat_;  // one for all who stand on such tiles
};

// Wind: attack speed.
class Terrain03Data : public TerrainItemData {
 public:
  void Apply(CharacterBase* owner) override;
  void Remove(CharacterBase* owner) override;
};

// A kind with a second strength for some.
class TwoSidedTerrainData : public TerrainItemData {
 public:
  float newStat = 0;

  void WhenLoaded() override;

 protected:
  Modifier newStat_;
};

// Sand: evasion. The second strength is for units that are no Raiders.
class Terrain04Data : public TwoSidedTerrainData {
 public:
  static bool Sinks(CharacterBase* fighter);
  void Apply(CharacterBase* owner) override;
  void Remove(CharacterBase* owner) override;
};

// Mud: walking speed. The second strength is for units.
class Terrain06Data : public TwoSidedTerrainData {
 public:
  void Apply(CharacterBase* owner) override;
  void Remove(CharacterBase* owner) override;
};

// Electric: in the fifth second of the fight it stuns units and heals enemies.
class Terrain08Data : public TerrainItemData {
 public:
  void Apply(CharacterBase* owner) override;
  void Remove(CharacterBase* owner) override;
};

// All kinds of tiles.
class TerrainData : public DataAsset {
 public:
  std::vector<Ref<TerrainItemData>> terrain;

  TerrainItemData* GetItem(TerrainType type) const;  // null when there is none
  void Apply(CharacterBase* owner, TerrainType type);
  void Remove(CharacterBase* owner, TerrainType type);
};

}  // namespace Vastel
