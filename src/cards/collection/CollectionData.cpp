#include "cards/collection/CollectionData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(CollectionData, DataAsset)

}  // namespace Vastel
