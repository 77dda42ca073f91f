#include "shop/offers/PackOfferData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(PackOfferData, DataAsset)

}  // namespace Vastel
