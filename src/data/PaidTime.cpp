/*
 * Measures the time from `until`, where the last payment ended, up to now; Pay moves that end
 * forward or, with the clock, back.
 */
#include "data/PaidTime.h"

#include <algorithm>

#include "data/Almanac.h"
#include "data/GameRS.h"

namespace Vastel {

int64_t PaidTime::Unpaid(int64_t now) {
  Almanac* almanac = GameRS::Ins()->Almanac;
  // Paid at 100 and, with the clock set back, at 60, `until` is 60 and `before` 100. At 130
  // counting starts from 100, so the stretch between isn't paid again.
  if (before <= now) until = std::max(until, before);
  const int64_t seconds = almanac->SecondsBetween(until, now);
  if (almanac->IsSettled() && seconds > 0) *this = {.until = now - seconds};
  return seconds;
}

void PaidTime::Pay(int64_t now) {
  before = std::max({before, until, now});
  until = now;
}

}  // namespace Vastel
