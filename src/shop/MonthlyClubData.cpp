/*
 * Registers MonthlyClubData as a DataAsset, with no fields listed.
 */
#include "shop/MonthlyClubData.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(MonthlyClubData, DataAsset)

}  // namespace Vastel
