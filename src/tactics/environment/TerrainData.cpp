#include "tactics/environment/TerrainData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TerrainItemData, DataAsset, Name, Des, Type, Icon)
FIELDS(TerrainData, DataAsset, terrain)

Sprite TerrainItemData::GetIcon(int zone) const {
  if (zone >= 0 && zone < static_cast<int>(Icon.size())) return Icon[zone];
  return Icon.empty() ? Sprite() : Icon.front();
}

TerrainItemData* TerrainData::GetItem(TerrainType type) const {
  for (TerrainItemData* item : terrain)
    if (item && item->Type == type) return item;
  return nullptr;
}

}  // namespace Vastel
