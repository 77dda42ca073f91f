#include "data/GameRS.h"

#include "data/Features.h"
#include "data/SaveLoad.h"

namespace Vastel {

void GameRS::Reload() {
  SaveLoad::Instance()->loaded = false;
  for (const char* feature : {"Inventory", "CardCollectionData", "ProfileData", "GrowthFundExtraData"})
    Features::Instance()->Get(feature)->Reload();
}

void GameRS::Refresh() {
  if (!SaveLoad::Initialized() || !SaveLoad::Instance()->loaded) return;
  for (const char* feature : {"DailyMissionData", "Daily7dData", "Daily28dData", "ShopData", "MoreEnergyData",
                              "DailyModeData", "MonthlyClubData", "BPData"})
    Features::Instance()->Get(feature)->Refresh();
}

}  // namespace Vastel
