/*
 * Keeps the points, chests and missions of a day and of a week. Claiming a mission adds its points
 * to the period, points open chests at five even steps, and a new period clears all of it. Loading
 * restores the state first; WhenAllLoaded then starts the missions and counts the login, in that
 * order, so that they hear the event. The two periods differ in how they store their date and in
 * when they check for a reset.
 */
#include "progression/missions/PeriodMissionData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/SavedFlags.h"
#include "progression/passes/BPData.h"
#include "shop/markets/HonorShopData.h"

namespace Vastel {

RECORD(DWMChestItemData, Reward)
FIELDS(PeriodMissionData, Data, target, datas, rewards)
FIELDS(DailyMissionData, PeriodMissionData)
FIELDS(WeeklyMissionData, PeriodMissionData)
FIELDS(PeriodMissionItemData, MissionItemDataBase, rewards)
FIELDS(DailyMissionItemData, PeriodMissionItemData)
FIELDS(WeeklyMissionItemData, PeriodMissionItemData)

DOT_CONDITION(DailyMissionNotiCondition, GameRS::Ins()->DailyMission->Claimable() ||
                                             GameRS::Ins()->WeeklyMisson->Claimable() || GameRS::Ins()->Honor->hasNoti)
DOT_CONDITION(WeeklyMissionNotiCondition, GameRS::Ins()->WeeklyMisson->Claimable())

namespace {

constexpr int kDaysInWeek = 7;

// The save numbers weeks from 1, which holds 1 January. Answers the day of the year of the Monday before that week's.
int MondayOfWeekZero(int year) { return -5 - static_cast<int>(DayNumber(year, 1) % kDaysInWeek); }

}  // namespace

void PeriodMissionData::UnlockAssign() {
  LoadFJson(Json());
  WhenAllLoaded();
}

// Not capped at the target, so Ratio can exceed 1.
void PeriodMissionData::Upgrade(int points) { progress = ToAmount(int64_t{progress} + points); }

// Rounds up, so a chest never opens below its share. A target of 12 gives (12 + 4) / 5 = 3 for the
// first chest and (60 + 4) / 5 = 12 for the fifth, which is the target itself.
int PeriodMissionData::Threshold(size_t chest) const {
  constexpr int kSteps = 5;
  return (target * static_cast<int>(chest + 1) + kSteps - 1) / kSteps;
}

bool PeriodMissionData::CanClaim(size_t chest) const {
  return chest < rewards.size() && !rewards[chest].Rewarded && progress >= Threshold(chest);
}

void PeriodMissionData::Claim(size_t chest) {
  if (!CanClaim(chest)) return Toast(Constant::NotReachable());
  // Points are not spent: the flag alone keeps a chest from paying twice.
  rewards[chest].Rewarded = true;
  Grant(rewards[chest].Reward);
}

bool PeriodMissionData::Claimable() const {
  for (size_t chest = 0; chest < rewards.size(); chest++)
    if (CanClaim(chest)) return true;
  return AnyClaimable(datas);
}

void PeriodMissionData::ResetOnOverDay() {
  progress = 0;
  for (DWMChestItemData& chest : rewards) chest.Rewarded = false;
  RestartMissions(datas);
}

void PeriodMissionData::WhenAllLoaded() {
  AssignMissions(datas);
  CountLogin();
}

void PeriodMissionData::LoadProgress(const Json& node, const char* chestsKey) {
  progress = std::max(JK::Get(node, "pgr", 0), 0);
  LoadFlags(rewards, &DWMChestItemData::Rewarded, node, chestsKey);
  LoadMissions(datas, node);
}

void PeriodMissionData::SaveProgress(Json& node, const char* chestsKey) const {
  node["pgr"] = progress;
  SaveMissions(datas, node);
  node[chestsKey] = SaveFlags(rewards, &DWMChestItemData::Rewarded);
}

void DailyMissionData::Refresh() {
  if (!CheckReset(today_, 1)) return;
  // Follows the reset, which has just set the missions back to 0; counted earlier, the login would
  // be lost.
  CountLogin();
  Dispatch(EventKey::OnCloseDailyMissionPopup);  // who shows them looks again
}

void DailyMissionData::ResetOnOverDay() {
  today_.SetToday();
  PeriodMissionData::ResetOnOverDay();
}

void DailyMissionData::CountLogin() { Dispatch(EventKey::MissionLoginGame); }

void DailyMissionData::LoadFJson(const Json& node) {
  today_.Load(node, "y", "d");
  LoadProgress(node, "rws");
  CheckReset(today_, 1);
}

Json DailyMissionData::Save2Json() {
  Json node = {{"d", today_.day}, {"y", today_.year}};
  SaveProgress(node, "rws");
  return node;
}

int WeeklyMissionData::DaysLeft() { return monday_.DaysLeft(kDaysInWeek); }

void WeeklyMissionData::ResetOnOverDay() {
  monday_.SetToday();
  // Goes back to Monday: Wednesday (3) takes off (3 + 6) % 7 = 2 days and Sunday (0) takes off 6.
  // Early in January the day can fall to zero or below while the year stays, which LoadFJson and
  // Save2Json also work with.
  monday_.day -= (RM::Instance()->RealTime.DayOfWeek() + kDaysInWeek - 1) % kDaysInWeek;
  dayOfWeek = logins_ = 0;
  PeriodMissionData::ResetOnOverDay();
  GameRS::Ins()->Inv->RemoveAllAmount(ConstantItemID::WeeklyBadge);
}

void WeeklyMissionData::CountLogin() {
  const int weekday = DateTime::FromSeconds(DeviceTime::LocalSeconds()).DayOfWeek();
  dayOfWeek = weekday == 0 ? kSunday : weekday;
  // One bit for each weekday: Wednesday is 1 << 3 = 8. Further logins on the same day find the bit
  // set and send no event.
  const int today = 1 << dayOfWeek;
  if ((logins_ & today) != 0) return;
  logins_ |= today;
  Dispatch(EventKey::MissionLoginGame5Times);
}

// Adds the badges to the usual block, so that LoadPeriod can restore them together with the
// points.
Json WeeklyMissionData::SavePeriod() {
  Json node = Save2Json();
  node["a"] = GameRS::Ins()->Inv->GetAmount(ConstantItemID::WeeklyBadge);
  return node;
}

void WeeklyMissionData::LoadPeriod(const Json& node) {
  LoadFJson(node);
  GameRS::Ins()->Inv->SetAmount(ConstantItemID::WeeklyBadge, JK::Get(node, "a", 0));
}

void WeeklyMissionData::LoadFJson(const Json& node) {
  constexpr int kLastWeek = 54;
  const int year = JK::Get(node, "y", 0), week = std::clamp(JK::Get(node, "d", 0), 0, kLastWeek);
  // Turns the week number back into a date: with week zero at day -6, week 3 is day -6 + 21 = 15.
  monday_ = {year, MondayOfWeekZero(year) + week * kDaysInWeek};
  dayOfWeek = std::clamp(JK::Get(node, "cday", 0), 0, kSunday);
  // Counts each day up to the saved one as a login: for Wednesday (2 << 3) - 1 = 15, which sets
  // bits 0 to 3.
  const int upToThen = (2 << dayOfWeek) - 1;  // older saves lack "st"
  logins_ = JK::Get(node, "st", upToThen);
  LoadProgress(node, "pgs");
}

void WeeklyMissionData::WhenAllLoaded() {
  // Done here and not in LoadFJson as for the day, because a reset also removes badges from the
  // inventory, which has to be loaded by then.
  CheckReset(monday_, kDaysInWeek);
  PeriodMissionData::WhenAllLoaded();
}

Json WeeklyMissionData::Save2Json() {
  // The inverse of the sum in LoadFJson: day 15 with week zero at -6 gives 21 / 7 = 3.
  const int week = (monday_.day - MondayOfWeekZero(monday_.year)) / kDaysInWeek;
  Json node = {{"d", week}, {"y", monday_.year}, {"cday", dayOfWeek}};
  SaveProgress(node, "pgs");
  node["st"] = logins_;
  return node;
}

void DailyMissionItemData::ClaimReward() {
  GameRS::Ins()->BattlePass->Refresh();  // a season that begins takes all badges away: not these
  PeriodMissionItemData::ClaimReward();
  // Comes after the payout, so that the check sees the badges just given.
  GameRS::Ins()->BattlePass->CheckLevelUp();
}

// Apply calls this before ClaimReward, so the points are already in the period when the payout
// saves.
void DailyMissionItemData::DispatchEvent() { GameRS::Ins()->DailyMission->Upgrade(Points()); }
void WeeklyMissionItemData::DispatchEvent() { GameRS::Ins()->WeeklyMisson->Upgrade(Points()); }

}  // namespace Vastel
