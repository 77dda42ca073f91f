/*
 * Converts between seconds since 1970, calendar dates and a running day number that starts with 1
 * on the first day of year 1. FromDate goes through FromSeconds, so DayOfYear is filled in either
 * way, and Seconds relies on it rather than on Month and Day.
 */
#include "data/DateTime.h"

#include <chrono>

namespace Vastel {

int64_t DayNumber(int year, int dayOfYear) {
  int64_t before = static_cast<int64_t>(year) - 1;  // whole years
  // Adds the leap days of the whole years before: for 1970, 1969 * 365 + 492 - 19 + 4 + 1 =
  // 719163.
  return before * 365 + before / 4 - before / 100 + before / 400 + dayOfYear;
}

DateTime DateTime::FromSeconds(int64_t seconds) {
  using namespace std::chrono;
  auto days = floor<std::chrono::days>(sys_seconds(std::chrono::seconds(seconds)));
  year_month_day date = days;
  DateTime time;
  time.Year = static_cast<int>(date.year());
  time.Month = static_cast<int>(static_cast<unsigned>(date.month()));
  time.Day = static_cast<int>(static_cast<unsigned>(date.day()));
  time.DayOfYear = static_cast<int>((days - sys_days(date.year() / January / 1)).count()) + 1;
  // Never negative, as the days were rounded down: second -1 is day -1 with 86399 left, which is
  // 23:59:59.
  int rest = static_cast<int>(seconds - days.time_since_epoch().count() * 86400);
  time.Hour = rest / 3600;
  time.Minute = rest / 60 % 60;
  time.Second = rest % 60;
  return time;
}

DateTime DateTime::FromDate(int year, int month, int day) {
  using namespace std::chrono;
  const sys_days first = (std::chrono::year(year) / January + months(month - 1)) / 1;
  return FromSeconds(sys_seconds(first + days(day) - days(1)).time_since_epoch().count());
}

int64_t DateTime::Seconds() const {
  return (DayNumber() - Vastel::DayNumber(1970, 1)) * 86400 + Hour * 3600 + Minute * 60 + Second;
}

// Day 0 of the next month is the last of this one; month 13 runs over into January.
int DateTime::DaysInMonth() const { return FromDate(Year, Month + 1, 0).Day; }

}  // namespace Vastel
