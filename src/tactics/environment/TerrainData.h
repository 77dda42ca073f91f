#pragma once
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"
#include "tactics/environment/TerrainType.h"

namespace Vastel {

// One kind of tile.
class TerrainItemData : public DataAsset {
 public:
  std::string Name, Des;
  TerrainType Type = TerrainType::None;
  std::vector<Sprite> Icon;  // by zone; the first one where there is none
  Sprite GetIcon(int zone) const;
};

class TerrainData : public DataAsset {
 public:
  std::vector<Ref<TerrainItemData>> terrain;
  TerrainItemData* GetItem(TerrainType type) const;  // null when there is none
};

}  // namespace Vastel
