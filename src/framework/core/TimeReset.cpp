/*
 * Counts down in whole seconds and writes the rest into a text. Active fills the label at once and
 * switches it on; after that EachFrame calls UpdateUI whenever timeCd_ runs out. Each subclass
 * supplies only the moment, through SecondsLeft.
 */
#include "framework/core/TimeReset.h"

#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/Extension.h"

namespace Vastel {

void CountdownLabel::UpdateUI() {
  currentTime = SecondsLeft();
  std::string time = timeType == TimeType::HM    ? Extension::TimeFormat2(currentTime)
                     : timeType == TimeType::DHM ? Extension::TimeFormat4(currentTime)
                                                 : Extension::TimeFormat3(currentTime);
  timeValue->text = (keyPrefix.empty() ? prefix : Language::GetKey(keyPrefix, prefix)) + time;
  timeCd_.StartCd(deltaTime);
}

void CountdownLabel::EachFrame() {
  if (!active) return;
  timeCd_.Cd();
  // UpdateUI refreshes currentTime, so once zero or less has been shown the label stands still.
  if (timeCd_.IsOut() && currentTime > 0) UpdateUI();
}

int64_t UITimeReset::SecondsLeft() const {
  const int64_t now = DeviceTime::LocalSeconds();
  const int64_t midnight = locked_ ? setOn_ : now - DeviceTime::SecondsOfDay();
  // With a day of 86400 seconds, day 1 and 23:59:50 on the clock: 86400 - 86390 - 1 shows 9.
  return midnight + int64_t{day} * Constant::DayToSecond - now - 1;
}

void UITimeReset::SetDay(int d) {
  day = d;
  locked_ = true;
  setOn_ = DeviceTime::LocalSeconds() - DeviceTime::SecondsOfDay();
}

void UITimeReset::Active(bool status) {
  active = status;
  if (day <= 0 && !locked_) day = 1;
  UpdateUI();
}

int64_t UIRealTimeReset::SecondsLeft() const { return maxTime - DeviceTime::UnixSeconds() - 1; }

void UIRealTimeReset::Active(bool status) {
  active = status;
  UpdateUI();
}

void UIRealTimeReset::SetMaxTime(int64_t time) {
  maxTime = time;
  // The text stays as it is; a positive value here lets a finished but active label run again.
  currentTime = SecondsLeft();
}

FIELDS(CountdownLabel, Component, timeValue, timeType, prefix, keyPrefix, deltaTime)
FIELDS(UITimeReset, CountdownLabel, day)
FIELDS(UIRealTimeReset, CountdownLabel)

}  // namespace Vastel
