/*
 * Turns a stored year and day into day numbers or ticks and counts the days from it to today.
 * Today comes from the server's time in RM after the Almanac has looked at it, and the Almanac
 * also judges whether that date can be believed. DaysPassed can rewrite the stamp itself, and so
 * can the two DaysLeft methods that build on it.
 */
#include "data/DayStamp.h"

#include <algorithm>

#include "data/Almanac.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SavedTicks.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"

namespace Vastel {
namespace {

constexpr int64_t kTicksPerDay = kTicksPerSecond * Constant::DayToSecond;

}  // namespace

DayStamp DayStamp::Today() {
  GameRS::Ins()->Almanac->Look();
  const DateTime& now = RM::Instance()->RealTime;
  return {now.Year, now.DayOfYear};
}

DayStamp DayStamp::Of(int64_t number) {
  const DateTime date = DateTime::FromDate(1, 1, static_cast<int>(number));
  return {date.Year, date.DayOfYear};
}

void DayStamp::Begin() {
  // Today makes the Almanac look at the time, so it comes before the question about doubt.
  const DayStamp today = Today();
  *this = GameRS::Ins()->Almanac->IsDoubtful() ? DayStamp() : today;
}

// An unset stamp, year 0 and day 0, gives -365, which lies before every day from year 1 on.
int64_t DayStamp::Number() const { return DayNumber(year, day); }

// Ticks count from 0 but days from 1, hence the added day. 0 ticks stand for an unset stamp.
DayStamp DayStamp::OfTicks(int64_t ticks) { return ticks > 0 ? Of(ticks / kTicksPerDay + 1) : DayStamp(); }
int64_t DayStamp::Ticks() const { return IsSet() ? (Number() - 1) * kTicksPerDay : 0; }

void DayStamp::Load(const Json& node, const char* yearKey, const char* dayKey) {
  year = JK::Get(node, yearKey, 0);
  day = JK::Get(node, dayKey, 0);
}

int64_t DayStamp::DaysPassed() {
  Almanac* almanac = GameRS::Ins()->Almanac;
  const int64_t passed = almanac->DaysSince(Number());
  // The answer was taken before this, so it still belongs to the old stamp.
  if (Number() > Today().Number() && almanac->IsSettled()) *this = Of(almanac->DayOfReturn());
  return passed;
}

int DayStamp::DaysLeft(int span) {
  const int64_t now = DateTime::FromSeconds(DeviceTime::LocalSeconds()).DayNumber();
  const int64_t midnights = std::max<int64_t>(now - Today().Number(), 0);  // while the game was open
  return static_cast<int>(std::max<int64_t>(span - DaysPassed() - midnights, 0));
}

int DayStamp::DaysLeftForSure(int span) {
  if (!IsSet()) return span;
  // Until the date is confirmed at least 1 day is left, even when the count has reached 0.
  return std::max(DaysLeft(span), RM::Instance()->Confirmed ? 0 : 1);
}

}  // namespace Vastel
