/*
 * Registers TechCoreData as a DataAsset and lists no fields for it.
 */
#include "cards/TechCoreData.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(TechCoreData, DataAsset)

}  // namespace Vastel
