/*
 * Sells a pack once and pays it out in daily parts. Buying grants no items: it sets the flag and
 * the day stamp, from which DaysUntil tells when each part opens. Claim then pays a part that
 * IsReady lets through.
 */
#include "shop/offers/FirstPurchaseData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SavedTicks.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/widgets/Noti.h"
#include "progression/SavedFlags.h"

namespace Vastel {

RECORD(FirstPurChaseItemData, items)
FIELDS(FirstPurchaseData, Data, datas, product)
DOT_CONDITION(FirstPurchaseRunsCondition, GameRS::Ins()->FirstPurchase->Status())
DOT_CONDITION(FirstPurchaseNotiCondition, GameRS::Ins()->FirstPurchase->Claimable())

namespace {

const int64_t kDaysBefore2020 = DayNumber(2020, 1);  // from which the save counts

}  // namespace

int64_t FirstPurchaseData::GetLifeItem(int subDay) {
  // One hour after midnight, subDay 1 gives 3600 - 86400 = -82800: that midnight is 82800 seconds
  // ahead.
  return subDay > 0 ? DeviceTime::SecondsOfDay() - int64_t{subDay} * Constant::DayToSecond : 0;
}

int FirstPurchaseData::DaysUntil(int index) const {
  constexpr int kDays = 3;
  // With 2 of the 3 days left, one day has passed, so index 2 gives 2 - (3 - 2) = 1 day to wait
  // and index 1 gives 0.
  return index - (kDays - DayStamp(boughtOn).DaysLeftForSure(kDays));
}

bool FirstPurchaseData::Claimable() const {
  for (int index = 0; index < std::ssize(datas); index++)
    if (IsReady(index)) return true;
  return false;
}

bool FirstPurchaseData::Status() const { return !std::ranges::all_of(datas, &FirstPurChaseItemData::claimed); }

void FirstPurchaseData::Purchase(Callback<> bought) {
  if (purchased) return;
  const auto start = [this] {
    purchased = true;
    boughtOn.SetToday();
    timePurchased = ToTicks(DeviceTime::LocalSeconds());
    return std::vector<ItemClaim>();  // each day is claimed by itself
  };
  Vastel::Purchase(*product, start, bought);
}

void FirstPurchaseData::Claim(int index) {
  if (!IsReady(index)) return;
  // Marked before granting, so whatever Grant sets off already finds this day claimed.
  datas[index].claimed = true;
  Grant(datas[index].items);
}

void FirstPurchaseData::LoadFJson(const Json& node) {
  purchased = JK::Get(node, "ipc", 0) == 1;
  LoadFlags(datas, &FirstPurChaseItemData::claimed, node, "cls");
  const int day = JK::Get(node, "d", 0);
  // Saved as days after the 2020 base, with 0 standing for no day.
  boughtOn = day != 0 ? DayStamp::Of(kDaysBefore2020 + day) : DayStamp();
  // A bought pack without a day starts counting today.
  if (purchased && !boughtOn.IsSet()) boughtOn.SetToday();
  boughtOn.DaysPassed();  // it may have been set by a wrong clock
  timePurchased = JK::GetLong(node, "ktp", 0);
}

Json FirstPurchaseData::Save2Json() {
  return {{"ipc", int{purchased}},
          {"cls", SaveFlags(datas, &FirstPurChaseItemData::claimed)},
          {"d", boughtOn.IsSet() ? boughtOn.Number() - kDaysBefore2020 : 0},
          {"ktp", timePurchased}};
}

}  // namespace Vastel
