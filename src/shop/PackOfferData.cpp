/*
 * Registers PackOfferData as a DataAsset, with no fields listed.
 */
#include "shop/PackOfferData.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(PackOfferData, DataAsset)

}  // namespace Vastel
