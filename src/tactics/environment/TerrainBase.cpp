/*
 * Ties a tile laid on the board to the shared data of its Type, then gives it its icon and
 * initializes it.
 */
#include "tactics/environment/TerrainBase.h"

#include "engine/content/Fields.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainData.h"

namespace Vastel {

FIELDS(ObjectBase, Component)
FIELDS(TerrainBase, ObjectBase, Type, Icon)

void TerrainBase::Create() {
  // Has to come first: SetIcon reads Data, and so does TouchTile::Initialize.
  Data = EnviromentSystem::Instance()->Terrain->GetItem(Type);
  SetIcon();
  Initialize();
}

void TerrainBase::SetIcon() {
  if (Icon && Data) Icon->sprite = Data->GetIcon(0);
}

}  // namespace Vastel
