/*
 * Tests what measures or shows time: a simple countdown, a scheduler for delayed work, labels that
 * count down to midnight or to a set moment, and the text formats for times and amounts. The
 * labels read a fake clock that the tests set by hand, while Play moves game time, and the two
 * advance independently. Work scheduled from another thread runs later, in the game's own step.
 */
#include <thread>

#include "Support.h"
#include "framework/core/Countdowner.h"
#include "framework/core/Excutor.h"
#include "framework/core/Extension.h"
#include "framework/core/TimeReset.h"
#include "framework/spare/TimeDayReset.h"

using namespace Vastel;

TEST(Countdowner, StopsOnceItIsOut) {
  Countdowner countdowner;
  EXPECT_TRUE(countdowner.IsOut());
  countdowner.StartCd(1);
  for (int i = 0; i < 5; i++) countdowner.Cd(0.3f);
  // The fourth call goes from 0.1 to -0.2 and the fifth changes nothing, because the countdown is
  // already out. Added time counts from that -0.2, which gives 0.3.
  EXPECT_NEAR(countdowner.Countdown(), -0.2f, 1e-6);
  countdowner.Addtime(0.5f);
  EXPECT_NEAR(countdowner.Countdown(), 0.3f, 1e-6);
  EXPECT_TRUE(countdowner.IsCd());
}

class TimersTest : public EngineTest {};

TEST_F(TimersTest, ExcutorRunsWorkOfAnyThread) {
  std::string order;
  // Made here on the test's own thread, so the other thread only schedules work.
  Excutor::Instance();
  std::thread([&] {
    Excutor::Schedule([&] {
      order += "a";
      Excutor::Schedule([&] { order += "c"; });
    });
    Excutor::Schedule([&](const char* letter) { order += letter; }, "b");
    Excutor::Schedule([&] { order += "d"; }, 0.1f);
  }).join();
  // The thread has ended, yet nothing has run. The next step runs a and b, and also c, which a
  // schedules only while it is running.
  EXPECT_EQ(order, "");
  game->Step();
  EXPECT_EQ(order, "abc");
  game->Play(0.2f);
  EXPECT_EQ(order, "abcd");
}

TEST_F(TimersTest, ExcutorWaitsInRealOrInPlayTime) {
  bool real = false, scaled = false;
  Time::scale = 0;
  Excutor::Schedule([&] { real = true; }, 2);
  // Without the last argument the delay runs in real time. With false it follows the time scale,
  // so it stands still here and needs its full 2 s once the scale is 1 again.
  Excutor::Schedule([&] { scaled = true; }, 2, false);
  game->Play(1.9f);
  EXPECT_FALSE(real);
  game->Play(0.2f);
  EXPECT_TRUE(real);
  EXPECT_FALSE(scaled);
  Time::scale = 1;
  game->Play(2.1f);
  EXPECT_TRUE(scaled);
}

TEST_F(TimersTest, DayLabelsCountToTheDevicesMidnight) {
  auto* object = new SceneObject("label");
  auto* label = object->Add<UITimeReset>();
  label->timeValue = object->Add<Text>();
  label->prefix = "Ends in ";
  clock->localOffset = 60;  // midnight there is an hour earlier
  const int64_t midnight = 1700006400 - 3600;
  struct Case {
    int day, secondsOfDay;
    int64_t left;
    const char* text;
  };
  // What is left is the days in seconds, less the time of day and one more second: 86400 - 86370 -
  // 1 = 29. Day 0 at noon is already over and gives -43201, which is shown as 00:00.
  for (auto [day, secondsOfDay, left, text] : {Case{1, 86370, 29, "Ends in 00:29"},
                                               {1, 0, 86399, "Ends in 23:59:59"},
                                               {3, 43200, 2 * 86400 + 43199, "Ends in 2d 11h"},
                                               {0, 43200, -43201, "Ends in 00:00"}}) {
    clock->now = midnight + secondsOfDay;
    label->SetDay(day);
    label->Active(true);
    EXPECT_EQ(label->currentTime, left);
    EXPECT_EQ(label->timeValue->text, text);
  }
  label->Unlock();
  label->Active(true);
  // Unlock followed by Active sets the day to 1, the next midnight.
  EXPECT_EQ(label->day, 1);

  // The object is switched off while the component is added, so its label is set before it wakes.
  // It counts the full 43200 s from noon to midnight.
  object->SetActive(false);
  object->Add<TimeDayReset>()->value = label->timeValue;
  object->SetActive(true);
  EXPECT_EQ(label->timeValue->text, "12h 00m");
}

TEST_F(TimersTest, TimeLabelsStopAtTheirEnd) {
  auto* object = new SceneObject("label");
  auto* label = object->Add<UIRealTimeReset>();
  label->timeValue = object->Add<Text>();
  label->SetMaxTime(clock->now + 3);
  label->Active(true);
  // One second is taken off the 3 at once. The last pass moves the clock beyond the end, where the
  // text stays at zero.
  EXPECT_EQ(label->timeValue->text, "00:02");
  for (const char* text : {"00:01", "00:00", "00:00"}) {
    clock->now++;
    game->Play(1.05f);
    EXPECT_EQ(label->timeValue->text, text);
  }
}

TEST(Extension, TimesAndAmounts) {
  using Format = std::string (*)(double);
  // The order here must match the six texts in each case, since both are read with the same index.
  const Format formats[] = {Extension::TimeFormat,  Extension::TimeFormat1, Extension::TimeFormat2,
                            Extension::TimeFormat3, Extension::TimeFormat4, Extension::TimeFormat5};
  struct Case {
    double time;
    const char* texts[6];
  };
  // A time of 59.9996 is rounded to a full minute before it is split, so no text shows 60 seconds.
  // Negative times become zero in these formats, unlike in FormatTimes below, which drops the
  // sign.
  const Case cases[] = {
      {3 * 86400 + 4 * 3600 + 300, {"3d 04h", "3d 04h", "3d 4h", "3d 4h", "3d 04h 05m", "3d 4h"}},
      {3723, {"01:02:03", "01h 02m", "01h 02m", "01:02:03", "01h 02m 03s", "01:02"}},
      {75, {"01:15", "01:15", "01:15", "01:15", "01m 15s", "01:15"}},
      {59.9996, {"01:00", "01:00", "01:00", "01:00", "01m 00s", "01:00"}},
      {-60, {"00:00", "00:00", "00:00", "00:00", "00:00", "00:00"}},
  };
  for (const Case& c : cases)
    for (int i = 0; i < 6; i++) EXPECT_EQ(formats[i](c.time), c.texts[i]) << "TimeFormat" << i << " of " << c.time;
  EXPECT_EQ(Extension::FormatTimes(-90), "01:30");
  EXPECT_EQ(Extension::FormatTimes(3 * 86400 + 4 * 3600), "3d:04h");

  // Shortening begins above 1000 and cuts digits instead of rounding: 999999 gives 999.9K, and
  // 1099 gives 1.0, written as 1K. Negative amounts stay as they are.
  for (auto [value, text] : {std::pair{1000, "1000"},
                             {1001, "1K"},
                             {1099, "1K"},
                             {1550, "1.5K"},
                             {999999, "999.9K"},
                             {1099999, "1M"},
                             {12345678, "12.3M"},
                             {2147483647, "2147.4M"},
                             {-5000, "-5000"}})
    EXPECT_EQ(CurrencyExtension::ToCompact(value), text);
}
