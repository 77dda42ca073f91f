/*
 * Turns time that has passed into energy, and pays out the free and the bought refills.
 * startCountAt holds the seconds left to the next point and oldTimeQuit_ the moment up to which
 * time is settled; GiveEnergyOffline reads both, pays the gap and moves them on. Loading therefore
 * restores both before calling it. The free turns are a separate daily count.
 */
#include "progression/energy/MoreEnergyData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(MoreEnergyData, Data, playGameNeed, paidPrice, freeReward, paidReward, maxTurn)

void MoreEnergyData::GiveEnergyOffline() {
  Inventory* inventory = GameRS::Ins()->Inv;
  int have = inventory->GetAmount(ConstantItemID::EnergyId);
  if (have >= kMostOffline) return SetOldQuitTime();
  const int64_t elapsed = oldTimeQuit_.Unpaid(DeviceTime::UnixSeconds());
  // Comes after elapsed is read, since it moves the settled moment to now.
  SetOldQuitTime();
  int64_t left = startCountAt - elapsed;
  if (left >= 1) {
    startCountAt = static_cast<int>(left);
    return;
  }
  // If kPeriod were 600, with startCountAt 100 and 1350 seconds gone, over is 1250. That pays 1
  // point for the finished countdown and 1250 / 600 = 2 more, and the 50 seconds left over shorten
  // the next countdown to 550. The limit can cut the points but doesn't change the countdown.
  int64_t over = -left;
  startCountAt = kPeriod - static_cast<int>(over % kPeriod);
  const int64_t given = std::min<int64_t>(1 + over / kPeriod, kMostOffline - have);
  inventory->Add(ConstantItemID::EnergyId, static_cast<int>(given));
}

// No time pays while there is enough.
void MoreEnergyData::SetOldQuitTime() {
  const int64_t now = DeviceTime::UnixSeconds();
  if (GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId) < kMostOffline) oldTimeQuit_.Pay(now);
  else oldTimeQuit_.until = now;
}

void MoreEnergyData::ClaimFreeReward() {
  currentTurn++;
  Dispatch(EventKey::MissionWatchVideoEnergy);
  Dispatch(EventKey::MissionBuyEnergy);
  Grant({freeReward});
}

void MoreEnergyData::ClaimPaidReward() const {
  Dispatch(EventKey::MissionBuyEnergy);
  Grant({paidReward});
}

std::string MoreEnergyData::GetRemainString() const {
  return Fmt(Language::GetKey("remain", "Remaining today: {0}"), maxTurn - currentTurn);
}

void MoreEnergyData::ResetOnOverDay() {
  ResetCurrent();
  checkIn_.SetToday();
}

// The clamp keeps the remaining turns in GetRemainString from going below 0 or above maxTurn.
void MoreEnergyData::LoadPeriod(const Json& node) { currentTurn = std::clamp(JK::Get(node, "c", 0), 0, maxTurn); }

void MoreEnergyData::LoadFJson(const Json& node) {
  LoadPeriod(node);
  checkIn_.Load(node, "y", "d");
  // An existing save without this value counts as 0, which makes a point due at once; a new player
  // starts at kPeriod - 1.
  startCountAt = std::clamp(JK::Get(node, "sca", JK::Exist(node) ? 0 : kPeriod - 1), 0, kPeriod);
  const int64_t quit = JK::GetLong(node, "otq", 0);
  const int zone = JK::Get(node, "tz", DeviceTime::OffsetSeconds());
  // Taking off the zone stored with the time, not today's, keeps a change of time zone from
  // counting as time passed.
  oldTimeQuit_ = {quit > 0 ? quit - kSecondsBefore1970 - zone : DeviceTime::UnixSeconds(), JK::GetLong(node, "pu", 0)};
  if (JK::Exist(node)) GiveEnergyOffline();
  Refresh();
}

Json MoreEnergyData::Save2Json() {
  if (counting) SetOldQuitTime();
  const int64_t zone = DeviceTime::OffsetSeconds();  // "otq" is a local time, since the start of the year 1
  return {{"c", currentTurn},
          {"d", checkIn_.day},
          {"y", checkIn_.year},
          {"otq", oldTimeQuit_.until + kSecondsBefore1970 + zone},
          {"tz", zone},
          {"sca", startCountAt},
          {"pu", oldTimeQuit_.before}};
}

}  // namespace Vastel
