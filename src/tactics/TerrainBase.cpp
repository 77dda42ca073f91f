/*
 * Registers the fields of ObjectBase and TerrainBase, naming none of their own.
 */
#include "tactics/TerrainBase.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(ObjectBase, Component)
FIELDS(TerrainBase, ObjectBase)

}  // namespace Vastel
