#pragma once
#include <cstdint>

#include "framework/core/Vastel.h"

namespace Vastel {

// Calendar days up to a day of a year, for comparing dates that are stored as the two numbers.
int64_t DayNumber(int year, int dayOfYear);

// A date and a time as a wall clock shows them, without a zone.
struct DateTime {
  int Year = 1, Month = 1, Day = 1;
  int DayOfYear = 1;  // 1 to 366
  int Hour = 0, Minute = 0, Second = 0;

  static DateTime FromSeconds(int64_t seconds);            // since the start of 1970
  static DateTime FromDate(int year, int month, int day);  // its midnight; a day or month too many runs over
  int64_t Seconds() const;
  int DayOfWeek() const { return static_cast<int>(DayNumber() % 7); }  // 0 is Sunday
  int DaysInMonth() const;
  int64_t DayNumber() const { return Vastel::DayNumber(Year, DayOfYear); }
};

}  // namespace Vastel
