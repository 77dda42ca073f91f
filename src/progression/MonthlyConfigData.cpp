/*
 * Loads and saves the monthly bonuses and the flag for playing without advertisements; a missing
 * key reads as 0.
 */
#include "progression/MonthlyConfigData.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/Fields.h"

namespace Vastel {

FIELDS(MonthlyConfigData, Data)

void MonthlyConfigData::LoadFJson(const Json& node) {
  // A negative bonus in the save is raised to 0, so it cannot take energy away.
  monthlyClubEnergyBonus = std::max(JK::Get(node, "keg", 0), 0);
  monthlyClubMaxAfkBonus = monthlyClubMaxAfkQuickReward = 0;  // only a club that still runs gives them again
  adsFree = JK::Get(node, "afe", 0) == 1;
}

Json MonthlyConfigData::Save2Json() {
  return {{"keg", monthlyClubEnergyBonus},
          {"aft", monthlyClubMaxAfkBonus},
          {"kaq", monthlyClubMaxAfkQuickReward},
          {"afe", int{adsFree}}};
}

}  // namespace Vastel
