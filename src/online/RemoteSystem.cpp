/*
 * Turns one remote JSON text into the date windows of the promoted chest and the battle pass and
 * the advised power of the zones. OnAwake loads the last known text, and WhenStarted asks for the
 * fetched one if there is a network. Both go through GetData, which loads all three sections anew
 * and then refreshes GameRS. A window that is missing or impossible gets built-in values.
 */
#include "online/RemoteSystem.h"

#include <nlohmann/json.hpp>

#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/DeviceTime.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "online/RemoteConfig.h"

namespace Vastel {

FIELDS(RemoteSystem, Component, RemoteKey)

namespace {

int DaysIn(int month, int year) { return DateTime::FromDate(year, month, 1).DaysInMonth(); }

// The order counts: DaysIn builds a date from month and year, so both are checked before it is
// called.
bool IsDate(int day, int month, int year) {
  return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysIn(month, year);
}

// Windows count as if each month had 30 days and each year 365.
int RoughDays(int day, int month, int year) { return year * 365 + month * 30 + day; }

}  // namespace

// ---- Windows

bool RemoteWindow::Read(const Json& section) {
  auto readDay = [&](const std::string& which, int& day, int& month, int& year) {
    // Year 0 means that the day is not set. Day and month then become 0 too, whatever the section
    // says, and the date passes as valid.
    year = JK::Get(section, (which + "year").c_str(), 0);
    month = year ? JK::Get(section, (which + "month").c_str(), 0) : 0;
    day = year ? JK::Get(section, (which + "day").c_str(), 0) : 0;
    return year == 0 || IsDate(day, month, year);
  };
  Enable = JK::Get(section, "enable", false);
  Id = JK::Get(section, "id", 0);
  // The chain stops at the first failure and can leave the window half filled, so a caller has to
  // overwrite it on false, as both Load methods do.
  return GameRS::Ins()->Cards->GetBaseCard(Id) && readDay("s", SDay, SMonth, SYear) &&
         readDay("e", EDay, EMonth, EYear);
}

bool RemoteWindow::IsTimeOut() const {
  const DateTime& now = RM::Instance()->RealTime;
  int today = RoughDays(now.Day, now.Month, now.Year);
  // The first and the last day both lie inside. For 1 to 14 May 2023 the bounds are 738546 and
  // 738559.
  return today < RoughDays(SDay, SMonth, SYear) || today > RoughDays(EDay, EMonth, EYear);
}

std::string RemoteWindow::GetDayOpenChest() const {
  return Fmt("{0}/{1}/{2} - {3}/{4}/{5}", SDay, SMonth, SYear, EDay, EMonth, EYear);
}

// Writes the missing days into the window, so later calls give the same start even when today has
// moved on.
DateTime RemoteWindow::StartTimeOr(const DateTime& today) {
  if (SYear == 0) {
    std::tie(SDay, SMonth, SYear) = std::tie(today.Day, today.Month, today.Year);
    EndAfterAMonth();
  }
  return DateTime::FromDate(SYear, SMonth, SDay);
}

DateTime RemoteWindow::GetEndTime() {
  if (EYear == 0) {
    // The end is counted from the start, so that has to be set first.
    StartTimeOr(RM::Instance()->RealTime);
    EndAfterAMonth();
  }
  return DateTime::FromDate(EYear, EMonth, EDay);
}

// On the same day, or on the last one of a shorter month.
void RemoteWindow::EndAfterAMonth() {
  // From 31 January 2023 this gives month 2, the same year and day min(31, 28) = 28. December
  // gives 12 % 12 + 1 = 1 and the next year.
  EMonth = SMonth % 12 + 1;
  EYear = SYear + (SMonth == 12);
  EDay = std::min(SDay, DaysIn(EMonth, EYear));
}

DateTime PromotedRemote::GetStartTime() { return StartTimeOr(RM::Instance()->RealTime); }

void PromotedRemote::Load(const Json& section) {
  // Without a "timeout" this is 0, which is neither Hide nor ShowLocked: such a chest stays
  // enabled and unlocked outside its window too.
  TimeOutType = JK::Get(section, "timeout", 0);
  // A missing section takes the defaults silently, a wrong one also leaves a warning.
  if (JK::Exist(section) && Read(section)) return;
  if (JK::Exist(section)) LogWarning("the remote values of the promoted chest can't be right");
  Enable = true;
  Id = 12;
  SDay = 1, SMonth = 5, SYear = 2023;
  EDay = 14, EMonth = 5, EYear = 2023;
  TimeOutType = ShowLocked;
}

void BattlePassRemote::Load(const Json& section) {
  Season = JK::Get(section, "season", 0);
  // Stays false with the defaults below, which tells their season 5 from one that the server has
  // named.
  Told = JK::Exist(section) && Read(section);
  if (Told) return;
  if (JK::Exist(section)) LogWarning("the remote values of the battle pass can't be right");
  Enable = true;
  Season = 5;
  Id = 23;
  SDay = 13, SMonth = 5, SYear = 2023;
  EDay = 13, EMonth = 6, EYear = 2023;
}

// A season without a start begins on the device's local day, whereas the chest goes by RealTime.
DateTime BattlePassRemote::GetStartTime() { return StartTimeOr(DateTime::FromSeconds(DeviceTime::LocalSeconds())); }

int BattlePassRemote::GetTimeLife() const {
  // 13 May to 13 June counts 193 - 163 = 30 days. A window whose end is not after its start also
  // gets 30.
  int days = RoughDays(EDay, EMonth, EYear) - RoughDays(SDay, SMonth, SYear);
  return days > 0 ? days : 30;
}

// ---- Power

void PowerRemote::Load(const Json& section) {
  // Each list gets one entry for each zone, so a zone's index fits all three. When enabled, zone 0
  // reads "z0" under its difficulty, and a missing number becomes 0; otherwise the zone's own
  // GetNewPower fills the lists.
  const std::vector<ZoneData>& zones = GameRS::Ins()->Conqueror->Zones;
  std::vector<int>* lists[] = {&diff1, &diff2, &diff3};
  constexpr const char* kKeys[] = {"diff1", "diff2", "diff3"};
  Enable = JK::Get(section, "enable", false);
  for (int diff = 0; diff < 3; diff++) {
    lists[diff]->clear();
    for (size_t zone = 0; zone < zones.size(); zone++)
      lists[diff]->push_back(Enable ? JK::Get(JK::Get(section, kKeys[diff]), Fmt("z{0}", zone).c_str(), 0)
                                    : zones[zone].GetNewPower()[diff]);
  }
}

void PowerRemote::UploadPower(int test, int zone, int mode) {
  GameURL::Post(GameURL::SetPower, GameLogin::GetUserId(),
                {{"version", Use().device->AppVersion()},
                 {"test", std::to_string(test)},
                 {"zone", std::to_string(zone)},
                 {"mode", std::to_string(mode)},
                 {"power", std::to_string(GameRS::Ins()->Cards->GetPower())}});
}

// ---- RemoteSystem

void RemoteSystem::OnAwake() { GetData(RemoteConfig::GetString(RemoteKey)); }

void RemoteSystem::WhenStarted() {
  // Without a network the values from OnAwake stay for this run.
  if (Use().network->Reachable()) RemoteConfig::Instance()->GetStringAsync(RemoteKey, {this, &RemoteSystem::GetData});
}

void RemoteSystem::GetData(std::string text) {
  Json values = JK::Parse(text);
  promoted.Load(JK::Get(values, "Promoted"));
  battlepass.Load(JK::Get(values, "BattlePass"));
  power.Load(JK::Get(values, "Power"));
  GameRS::Ins()->Refresh();
}

}  // namespace Vastel
