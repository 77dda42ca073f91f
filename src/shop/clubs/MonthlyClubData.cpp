#include "shop/clubs/MonthlyClubData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(MonthlyClubData, DataAsset)

}  // namespace Vastel
