/*
 * Keeps two reward calendars, one for a player's first seven days, counted from a saved start day,
 * and one for the days of the real month. The first stores the last paid day and pays the whole
 * gap up to today at once; the second stores a flag for each day and pays today's reward alone.
 * Both mark a reward as taken before they call Grant. The monthly one swaps its sheet through the
 * almanac when the month found at loading isn't the saved one.
 */
#include "progression/calendars/CalendarData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/ItemStack.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Translated.h"
#include "framework/widgets/Noti.h"
#include "progression/SavedFlags.h"

namespace Vastel {

RECORD(Daily7dItemData, day, rewards, cardReward)
RECORD(Daily28dItemData, day, rewards)
FIELDS(Daily7dData, Data, itemData)
FIELDS(Daily28dData, Data, itemData)

DOT_CONDITION(Daily7dRunsCondition, GameRS::Ins()->Daily7d->Status())
DOT_CONDITION(Daily7dNotiCondition, GameRS::Ins()->Daily7d->Claimable())
DOT_CONDITION(Daily28dNotiCondition, GameRS::Ins()->Daily28d->Claimable())

ItemClaim Daily7dItemData::GetReward(int multiplier) const {
  constexpr int kPiecesOfOwnedCard = 15;
  // The multiplier doesn't reach this case: an owned card pays 15 pieces, while an amount of 10
  // with a multiplier of 2 pays 20.
  if (!cardReward.IsEmpty() && cardReward.IsOwn()) return {rewards.id, kPiecesOfOwnedCard};
  return {rewards.id, rewards.amount * multiplier};
}

bool Daily7dData::Claim(int multiplier) {
  if (!Claimable()) return false;
  std::vector<ItemClaim> due;
  for (const Daily7dItemData& item : itemData)
    if (item.day > claimDay && item.day <= currentDay) due.push_back(item.GetReward(multiplier));
  // A late player's currentDay runs past the end: on day 9, with claimDay 5, days 6 and 7 are paid
  // and claimDay stops at 7.
  claimDay = std::min(currentDay, Count);
  Grant(due);
  return true;
}

double Daily7dData::GetRemainTime() const {
  // An hour into day 7 this gives (8 - 7) * 86400 - 3600 = 82800 seconds. After that day it would
  // turn negative, hence the floor of 0.
  return std::max((Count + 1.0 - currentDay) * Constant::DayToSecond - DeviceTime::SecondsOfDay(), 0.0);
}

void Daily7dData::FindCurrentDay() { currentDay = ToAmount(start_.DaysPassed() + 1); }

void Daily7dData::Refresh() {
  const int before = currentDay;
  FindCurrentDay();
  if (currentDay != before) Dispatch(EventKey::OnCloseDaily7dPopup);  // its popup looks again
}

void Daily7dData::LoadFJson(const Json& node) {
  claimDay = std::clamp(JK::Get(node, "c", 0), 0, Count);
  start_.Load(node, "y", "st");
  // A player without a save starts today. This has to precede FindCurrentDay, which counts from
  // start_.
  if (!JK::Exist(node)) start_.SetToday();
  FindCurrentDay();
}

Json Daily7dData::Save2Json() { return {{"c", claimDay}, {"st", start_.day}, {"y", start_.year}}; }

std::string Daily28dData::MonthDes() const {
  const std::string months[] = {Translated("Jan"), Translated("Feb"), Translated("Mar"), Translated("Apr"),
                                Translated("May"), Translated("Jun"), Translated("Jul"), Translated("Aug"),
                                Translated("Sep"), Translated("Oct"), Translated("Nov"), Translated("Dec")};
  return months[checkinMonth - 1];
}

// The other methods index itemData by checkinDay - 1 on the strength of this test. A table of 28
// days has nothing for the 29th.
bool Daily28dData::HasToday() const { return currentMonth_ == checkinMonth && checkinDay <= std::ssize(itemData); }
bool Daily28dData::Claimable() const { return HasToday() && !itemData[checkinDay - 1].claimed; }
ItemClaim Daily28dData::GetCurrentReward() const { return HasToday() ? itemData[checkinDay - 1].rewards : ItemClaim(); }

bool Daily28dData::Claim() {
  if (!Claimable()) return false;
  // GetCurrentReward doesn't look at this flag, so it still returns the reward on the next line.
  itemData[checkinDay - 1].claimed = true;
  Grant({GetCurrentReward()});
  return true;
}

void Daily28dData::LoadTime() {
  const DateTime& now = RM::Instance()->RealTime;
  checkinDay = now.Day;
  checkinMonth = now.Month;
  checkinYear = now.Year;
  Count = now.DaysInMonth();
}

void Daily28dData::LoadFJson(const Json& node) {
  LoadTime();
  currentMonth_ = JK::Get(node, "c2", 0);
  currentYear_ = JK::Get(node, "c3", 0);
  TriggerOpen = JK::Get(node, "e", false);
  LoadFlags(itemData, &Daily28dItemData::claimed, node, "cls");
  if (currentMonth_ != checkinMonth || currentYear_ != checkinYear) ChangeSheet();
}

// Each month has its own sheet, also when the clock goes back over the month's end.
void Daily28dData::ChangeSheet() {
  constexpr int kMonths = 12;  // in a year
  Almanac* almanac = GameRS::Ins()->Almanac;
  // One number that grows by 1 a month, also over the year's end: December 2024 is 24300 and
  // January 2025 is 24301.
  const int64_t month = int64_t{checkinYear} * kMonths + checkinMonth;
  const auto known = almanac->Recall(PeriodName(), month, month);
  // Save2Json has to run while the flags, month and year are still those of the old sheet; the
  // lines below replace them.
  almanac->Keep(PeriodName(), {int64_t{currentYear_} * kMonths + currentMonth_, Save2Json()});
  // A month seen before gets its flags back, so days taken in it stay taken.
  LoadFlags(itemData, &Daily28dItemData::claimed, known ? known->state : Json(), "cls");
  currentMonth_ = checkinMonth;
  currentYear_ = checkinYear;
}

Json Daily28dData::Save2Json() {
  return {{"c2", currentMonth_},
          {"c3", currentYear_},
          {"e", TriggerOpen},
          {"cls", SaveFlags(itemData, &Daily28dItemData::claimed)}};
}

}  // namespace Vastel
