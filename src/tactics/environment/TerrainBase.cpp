#include "tactics/environment/TerrainBase.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ObjectBase, Component)
FIELDS(TerrainBase, ObjectBase)

}  // namespace Vastel
