/*
 * Gives `SynergyData` an empty field list; its faction entries start at tier -1, none.
 */
#include "tactics/SynergyData.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(SynergyData, DataAsset)

}  // namespace Vastel
