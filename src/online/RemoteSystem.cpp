#include "online/RemoteSystem.h"

#include <nlohmann/json.hpp>

#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/Fields.h"
#include "modes/ConquerorData.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "online/RemoteConfig.h"

namespace Vastel {

FIELDS(RemoteSystem, Component, RemoteKey)

namespace {

constexpr int kCards = 35;

int DaysIn(int month, int year) {
  constexpr int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
  bool leap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
  return month == 2 && leap ? 29 : kDays[month - 1];
}

RemoteDay Today() {
  const DateTime& now = RM::Instance()->RealTime;
  return {now.Day, now.Month, now.Year};
}

}  // namespace

bool RemoteDay::IsDate() const {
  return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysIn(month, year);
}

RemoteDay RemoteDay::OneMonthLater() const {
  int nextMonth = month % 12 + 1, nextYear = year + (month == 12);
  return {std::min(day, DaysIn(nextMonth, nextYear)), nextMonth, nextYear};
}

// ---- Windows

bool RemoteWindow::Read(const Json& section) {
  Enable = JK::Get(section, "enable", false);
  Id = JK::Get(section, "id", 0);
  start = {JK::Get(section, "sday", 0), JK::Get(section, "smonth", 0), JK::Get(section, "syear", 0)};
  end = {JK::Get(section, "eday", 0), JK::Get(section, "emonth", 0), JK::Get(section, "eyear", 0)};
  auto sound = [](const RemoteDay& day) { return day.year == 0 || day.IsDate(); };
  return Id >= 0 && Id < kCards && sound(start) && sound(end);
}

bool RemoteWindow::IsTimeOut() const {
  int today = Today().Number();
  return today < start.Number() || today > end.Number();
}

std::string RemoteWindow::GetDayOpenChest() const {
  return Fmt("{0}/{1}/{2} - {3}/{4}/{5}", start.day, start.month, start.year, end.day, end.month, end.year);
}

void RemoteWindow::FillDates() {
  if (start.year == 0) {
    start = Today();
    end = start.OneMonthLater();
  }
  if (end.year == 0) end = start.OneMonthLater();
}

DateTime RemoteWindow::AsDate(const RemoteDay& day) {
  DateTime date;
  date.Year = day.year;
  date.Month = day.month;
  date.Day = day.day;
  date.DayOfYear = day.day;
  for (int month = 1; month < day.month; month++) date.DayOfYear += DaysIn(month, day.year);
  return date;
}

void PromotedRemote::Load(const Json& section) {
  TimeOutType = JK::Get(section, "timeout", 0);
  if (JK::Exist(section) && Read(section)) return;
  if (JK::Exist(section)) LogWarning("the remote values of the promoted chest can't be right");
  Enable = true;
  Id = 12;
  start = {1, 5, 2023};
  end = {14, 5, 2023};
  TimeOutType = ShowLocked;
}

void BattlePassRemote::Load(const Json& section) {
  Season = JK::Get(section, "season", 0);
  if (JK::Exist(section) && Read(section)) return;
  if (JK::Exist(section)) LogWarning("the remote values of the battle pass can't be right");
  Enable = true;
  Season = 5;
  Id = 23;
  start = {13, 5, 2023};
  end = {13, 6, 2023};
}

int BattlePassRemote::GetTimeLife() const {
  int days = end.Number() - start.Number();
  return days > 0 ? days : 30;
}

// ---- Power

void PowerRemote::Load(const Json& section) {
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

void RemoteSystem::OnAwake() {
  object->KeepAlive();
  GetData(RemoteConfig::GetString(RemoteKey));
}

void RemoteSystem::WhenStarted() {
  if (Use().network->Reachable()) RemoteConfig::Instance()->GetStringAsync(RemoteKey, {this, &RemoteSystem::GetData});
}

void RemoteSystem::GetData(std::string text) {
  Json values = Json::parse(text, nullptr, false);
  promoted.Load(JK::Get(values, "Promoted"));
  battlepass.Load(JK::Get(values, "BattlePass"));
  power.Load(JK::Get(values, "Power"));
}

}  // namespace Vastel
