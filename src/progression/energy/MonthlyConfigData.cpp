/*
 * Holds what the clubs add to the limits of energy, AFK time and quick rewards. The energy bonus
 * and the advertisement flag are read from the save, while the two AFK bonuses are worked out
 * again from the clubs that run, so their saved values are written but not read back.
 */
#include "progression/energy/MonthlyConfigData.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "shop/clubs/MonthlyClubData.h"

namespace Vastel {

FIELDS(MonthlyConfigData, Data)

void MonthlyConfigData::SetAfkMonthlyClub() {
  constexpr int kEightHours = 28800;
  monthlyClubMaxAfkBonus = GameRS::Ins()->MonthlyClub->ChampionClubActived() ? kEightHours : 0;
}

void MonthlyConfigData::SetMaxAfkQuickReward() {
  const MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
  // Elite alone adds 1, champion alone 2 and both 3, which makes 6 claims with the basic 3.
  monthlyClubMaxAfkQuickReward = clubs->EliteClubActived() + 2 * clubs->ChampionClubActived();
}

void MonthlyConfigData::ResetData() {
  monthlyClubEnergyBonus = monthlyClubMaxAfkBonus = monthlyClubMaxAfkQuickReward = 0;
  adsFree = false;
}

void MonthlyConfigData::LoadFJson(const Json& node) {
  ResetData();
  if (!JK::Exist(node)) return;
  // The upper bound keeps the sum in MaxEnergy from overflowing an int.
  monthlyClubEnergyBonus = std::clamp(JK::Get(node, "keg", 0), 0, std::numeric_limits<int>::max() - defaultEnergy);
  adsFree = JK::Get(node, "afe", 0) == 1;
  SetAfkMonthlyClub();
  SetMaxAfkQuickReward();
}

Json MonthlyConfigData::Save2Json() {
  return {{"keg", monthlyClubEnergyBonus},
          {"aft", monthlyClubMaxAfkBonus},
          {"kaq", monthlyClubMaxAfkQuickReward},
          {"afe", int{adsFree}}};
}

}  // namespace Vastel
