/*
 * Writes the rest of the day into a text when enabled: a day's seconds less those already gone.
 */
#include "framework/spare/TimeDayReset.h"

#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/Extension.h"

namespace Vastel {

FIELDS(TimeDayReset, Component, value)

void TimeDayReset::WhenEnabled() {
  value->text = Extension::TimeFormat1(Constant::DayToSecond - DeviceTime::SecondsOfDay());
}

}  // namespace Vastel
