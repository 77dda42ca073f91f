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
  void SetToday() { *this = Today(); }
  void Load(const Json& node, const char* yearKey, const char* dayKey);
  // Calendar days from it to today. A day shortly after today is waited for, so that a clock set back pays nothing
  // twice; one far ahead was left by a wrong clock and is moved back to today.
  int64_t DaysPassed();
};

}  // namespace Vastel
