#include "tactics/synergy/SynergyData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(SynergyData, DataAsset)

}  // namespace Vastel
