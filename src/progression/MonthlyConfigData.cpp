#include "progression/MonthlyConfigData.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/Fields.h"

namespace Vastel {

FIELDS(MonthlyConfigData, Data)

void MonthlyConfigData::LoadFJson(const Json& node) {
  monthlyClubEnergyBonus = std::max(JK::Get(node, "keg", 0), 0);
  monthlyClubMaxAfkBonus = std::max(JK::Get(node, "aft", 0), 0);
  monthlyClubMaxAfkQuickReward = std::max(JK::Get(node, "kaq", 0), 0);
  adsFree = JK::Get(node, "afe", 0) == 1;
}

Json MonthlyConfigData::Save2Json() {
  return {{"keg", monthlyClubEnergyBonus},
          {"aft", monthlyClubMaxAfkBonus},
          {"kaq", monthlyClubMaxAfkQuickReward},
          {"afe", int{adsFree}}};
}

}  // namespace Vastel
