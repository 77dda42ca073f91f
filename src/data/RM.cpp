/*
 * Fetches the server's time and derives the clock's correction and the two stored times from it.
 * LoadAllData goes on to load the save even when no time came, and then falls back on the device's
 * clock; GetRealTime1 leaves the last known time as it was. Both go through FetchTime, which sets
 * Confirmed before it calls back.
 */
#include "data/RM.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/DeviceTime.h"
#include "online/GameURL.h"

namespace Vastel {

void RM::WhenStarted() {
  mode = GameMode::Story;
  GameRS::Ins()->TrialPos = TrialPosition::Cheat;
}

void RM::LoadAllData(Callback<> onLoadDone) {
  mode = GameMode::Story;
  FetchTime({this, [this, onLoadDone](bool answered) {
               if (!answered) SetDeviceTime();
               Load(onLoadDone);
             }});
}

void RM::GetRealTime1(Callback<> onCompleted) {
  FetchTime({this, [onCompleted](bool) { onCompleted(); }});
}

void RM::FetchTime(Callback<bool> done) {
  const auto finish = [this, done](bool answered) {
    Confirmed = answered;
    done(answered);
  };
  GameURL::Get(GameURL::RealTime, {this, [this, finish](std::string reply) { finish(SetTime(reply)); }},
               {this, [finish](std::string) { finish(false); }});
}

bool RM::SetTime(const std::string& reply) {
  constexpr int kAhead = 207;                // seconds
  constexpr int64_t kLatest = 253402300799;  // the end of the year 9999
  // A reply without a usable number gives 0, which the range check turns down.
  int64_t time = JK::GetLong(JK::Parse(reply), "t", 0);
  if (time <= 0 || time > kLatest) {
    LogWarning("the server's answer holds no time");
    return false;
  }
  // With the server at 1000 and the clock at 940 the correction is 60.
  Use().clock->correction = time - Use().clock->UnixSeconds();
  RealTime = DateTime::FromSeconds(DeviceTime::LocalSeconds());
  RealTimeOffset = time + kAhead;
  return true;
}

void RM::SetDeviceTime() {
  // A correction from an earlier answer is dropped, so that both values below come from the device
  // alone.
  Use().clock->correction.reset();
  RealTime = DateTime::FromSeconds(DeviceTime::LocalSeconds());
  RealTimeOffset = DeviceTime::UnixSeconds();
}

void RM::Load(Callback<> onLoadDone) {
  constexpr float kRest = 0.2f;  // seconds before the next scene
  SaveLoad::Instance()->Load();
  // The save is loaded by now; only the callback waits.
  After(kRest, this, onLoadDone);
}

FIELDS(RM, Component)

}  // namespace Vastel
