/*
 * Registers CollectionData as a DataAsset and lists no fields for it.
 */
#include "cards/CollectionData.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(CollectionData, DataAsset)

}  // namespace Vastel
