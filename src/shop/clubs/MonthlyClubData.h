#pragma once
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Which of the weekly clubs run. None does as long as the shop does not sell them.
class MonthlyClubData : public DataAsset {
 public:
  bool eliteClubActived = false, championClubActived = false;
};

}  // namespace Vastel
