#include "cards/techcore/TechCoreData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TechCoreData, DataAsset)

}  // namespace Vastel
