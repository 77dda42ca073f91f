#pragma once
#include <cstdint>

#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A day of the server's calendar as save blocks keep it. One that was never set lies long ago.
//   checkIn_.Load(node, "y", "d");    ...    {{"y", checkIn_.year}, {"d", checkIn_.day}}
struct DayStamp {
  int year = 0;
  int day = 0;  // of the year, from 1

  static DayStamp Today();
  static DayStamp Of(int64_t number);
  int64_t Number() const;  // as `DateTime::DayNumber`
  // Some blocks name a day by any moment of it, in steps of 100 ns from the year 1.
  static DayStamp OfTicks(int64_t ticks);
  int64_t Ticks() const;
  bool IsSet() const { return year > 0; }
  void SetToday() { *this = Today(); }
  // Of what was paid for and ends: it stays unset until a server tells a date that can be believed, and begins then.
  void Begin();
  void Load(const Json& node, const char* yearKey, const char* dayKey);

  // Calendar days from it to today. One that lies ahead was left by a wrong clock, or today's date is wrong: it counts
  // as the day on which the clock came back, and becomes that day once the clock has gone on for some days.
  int64_t DaysPassed();
  int DaysLeft(int span);  // of one that began on it, with today
  // The same of what was paid for, or is running. Only a server's date ends that: until then it stays on its last day.
  int DaysLeftForSure(int span);
};

}  // namespace Vastel
