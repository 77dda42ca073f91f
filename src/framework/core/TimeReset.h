#pragma once
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

// A label that counts down to a moment. What it shows is one second short, so that nothing is promised too long.
class CountdownLabel : public Component {
 public:
  enum class TimeType { Default, HM, DHM };
  Ref<Text> timeValue;
  TimeType timeType = TimeType::Default;
  std::string prefix, keyPrefix;  // stands before the time; the key of its translation
  int deltaTime = 1;              // seconds of play between two looks at the clock

  int64_t currentTime = 0;  // seconds left when it was shown last
  bool active = false;

  Ref<Text> GetTimeValue() const { return timeValue; }
  void UpdateUI();
  void EachFrame() override;

 protected:
  virtual int64_t SecondsLeft() const = 0;

 private:
  Countdowner timeCd_;
};

// Counts down to the player's next midnight, or to one some days after that on which a screen set it.
class UITimeReset : public CountdownLabel {
 public:
  int day = 1;  // 1 is the next midnight
  void Active(bool status);
  void SetDay(int d);
  void Unlock() { locked_ = false; }

 protected:
  int64_t SecondsLeft() const override;

 private:
  bool locked_ = false;  // a screen has set the day
  int64_t setOn_ = 0;    // the midnight before that, in local seconds
};

// Counts down to a given time.
class UIRealTimeReset : public CountdownLabel {
 public:
  int64_t maxTime = 0;     // Unix seconds
  Callback<> onCompleted;  // kept for the screen; the label never calls it
  void Active(bool status);
  void SetMaxTime(int64_t time);
  void AddOnComplete(Callback<> action) { onCompleted = action; }

 protected:
  int64_t SecondsLeft() const override;
};

}  // namespace Vastel
