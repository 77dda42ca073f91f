#include "data/DayStamp.h"

#include <algorithm>

#include "data/JsonKey.h"
#include "data/RM.h"

namespace Vastel {

DayStamp DayStamp::Today() {
  const DateTime& now = RM::Instance()->RealTime;
  return {now.Year, now.DayOfYear};
}

void DayStamp::Load(const Json& node, const char* yearKey, const char* dayKey) {
  year = JK::Get(node, yearKey, 0);
  day = JK::Get(node, dayKey, 0);
}

int64_t DayStamp::DaysPassed() {
  constexpr int kLongestWait = 31;  // days
  const int64_t days = RM::Instance()->RealTime.DayNumber() - DayNumber(year, day);
  if (days < -kLongestWait) SetToday();
  return std::max<int64_t>(days, 0);
}

}  // namespace Vastel
