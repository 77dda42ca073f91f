/*
 * Keeps the saved state of two daily sessions: the highest open difficulty and, for the one with a
 * drawn zone, also the zone, the entries left and the day of the draw. Loading brings back the day
 * stamp and the period's values first and calls Refresh last, so that the check for a new day
 * works on loaded data.
 */
#include "modes/spare/DailySessions.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "modes/daily/DailyModeData.h"

namespace Vastel {

FIELDS(DailySession3Data, Data, rewards, weekdays)
FIELDS(DailySession2Data, DailySession3Data)

bool DailySession3Data::IsOpen() const {
  // An empty list of weekdays means that it is closed every day.
  return std::ranges::count(weekdays, RM::Instance()->RealTime.DayOfWeek()) > 0;
}

void DailySession3Data::LoadFJson(const Json& node) {
  maxDif = std::clamp(JK::Get(node, "x", 0), 0, DailySession1Data::kDifficulties - 1);
}
Json DailySession3Data::Save2Json() { return {{"x", maxDif}}; }

void DailySession2Data::ResetOnOverDay() {
  constexpr int kLastZone = 5;
  // The upper bound handed to Range is the smaller of UZ and 5, plus one: UZ 2 gives 3, UZ 8 gives
  // 6.
  drawn_.SetToday();
  currentTurn = DailySession1Data::kEntries;
  zone = RandomHelper::Range(0, std::min(GameRS::Ins()->Conqueror->UZ, kLastZone) + 1);
}

void DailySession2Data::LoadPeriod(const Json& node) {
  // A missing entry reads as 0, and a stored zone beyond the newest open one is pulled back to it.
  zone = std::clamp(JK::Get(node, "ie", 0), 0, GameRS::Ins()->Conqueror->UZ);
  currentTurn = std::clamp(JK::Get(node, "i1", 0), 0, DailySession1Data::kEntries);
}

void DailySession2Data::LoadFJson(const Json& node) {
  DailySession3Data::LoadFJson(node);
  drawn_.Load(node, "y", "d");
  LoadPeriod(node);
  Refresh();
}

Json DailySession2Data::Save2Json() {
  return {{"ie", zone}, {"i1", currentTurn}, {"x", maxDif}, {"d", drawn_.day}, {"y", drawn_.year}};
}

}  // namespace Vastel
