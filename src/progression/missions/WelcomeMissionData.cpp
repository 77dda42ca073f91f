/*
 * Runs a fourteen-day welcome event in which missions taken act as points for a row of extra
 * rewards. LoadFJson restores the start day, the claimed flags and the pages, and from the start
 * day works out unlockDay, which decides what is open. WhenAllLoaded then assigns the missions,
 * and Upgrade moves them forward. The points are never stored: GetProgress counts the completed
 * missions each time.
 */
#include "progression/missions/WelcomeMissionData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/frames/HudRoots.h"
#include "modes/prepare/PreparePopup.h"
#include "progression/SavedFlags.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(WelcomeMissionItemData, MissionItemDataBase)
FIELDS(WmClearZone, WelcomeMissionItemData, zone, diff)
FIELDS(WmReachWave, WmClearZone)
FIELDS(WmReachLevelProfile, WelcomeMissionItemData)
RECORD(WelcomeMissionInfo, datas)
RECORD(WelcomeProgressRewardItemData, target, reward, special)
RECORD(WelcomeProgressRewardData, datas, target)
FIELDS(WelcomeMissionData, Data, datas, progressDatas, choices)

DOT_CONDITION(WelcomeMissionRunsCondition, GameRS::Ins()->WelcomeMission->Status())
DOT_CONDITION(WelcomeMissionNotiCondition, GameRS::Ins()->WelcomeMission->Claimable())

void WelcomeMissionItemData::ClaimReward() { Grant(Rewards()); }

bool WmClearZone::IsBeingPlayed() const {
  if (RM::Instance()->mode != GameMode::Story || !GameRS::Ins()->Tut->OpenCardInfo) return false;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  return campaign->CZ == zone && campaign->cz && campaign->cz->cDiffMode == diff;
}

void WmClearZone::Upgrade() {
  if (IsBeingPlayed()) WelcomeMissionItemData::Upgrade();
}

void WmClearZone::GotoAction() {
  WelcomeMissionItemData::GotoAction();
  const Ref<PreparePopup> prepare = PopupHUD::Instance()->GetActiveFrame<PreparePopup>();
  if (!prepare) return;
  // The shown zone is capped, and the difficulty is set only if the wanted zone came through: with
  // zone 6 wanted and a cap of 4, zone 4 appears with its difficulty untouched.
  prepare->ShowZone(std::min(zone, GameRS::Ins()->Conqueror->UZ));
  if (prepare->czSelect == zone) prepare->ChooseDifficult(diff);
}

// Keeps the best battle: after 12 waves, a later battle with 8 leaves the progress at 12.
void WmReachWave::Upgrade() {
  if (IsBeingPlayed()) SetProgress(std::max(pointProgress, GameRS::Ins()->Conqueror->CW()));
}

// currentLv counts from 0, so 4 gives a progress of 5. Once the target is reached the progress is
// left alone.
void WmReachLevelProfile::Assign() {
  WelcomeMissionItemData::Assign();
  if (pointProgress < pointTarget) pointProgress = GameRS::Ins()->Profile->currentLv + 1;
}

void WmReachLevelProfile::Upgrade() {
  if (pointProgress < pointTarget) SetProgress(GameRS::Ins()->Profile->currentLv + 1);
}

int WelcomeMissionInfo::ClaimedCount() const {
  return static_cast<int>(std::ranges::count_if(datas, [](const auto& mission) { return mission->isComplete; }));
}

void WelcomeMissionData::UnlockAssign() { LoadFJson(Json()); }

// The remaining days include today, so its elapsed seconds are taken off: with one day left, 18:00
// gives 86400 - 64800 = 21600. After the event the difference is negative and becomes 0.
double WelcomeMissionData::GetRemainTime() const {
  return std::max(GetRemainDay() * Constant::DayToSecond - DeviceTime::SecondsOfDay(), 0);
}

int WelcomeMissionData::GetProgress() const {
  int points = 0;
  for (const WelcomeMissionInfo& page : datas) points += page.ClaimedCount();
  return points;
}

bool WelcomeMissionData::Claimable() const {
  // Pages open in order, so the loop can stop at the first closed one.
  for (size_t page = 0; page < datas.size() && IsOpen(page); page++)
    if (datas[page].Claimable()) return true;
  const int points = GetProgress();
  return std::ranges::any_of(progressDatas.datas, [points](const auto& step) { return step.Claimable(points); });
}

void WelcomeMissionData::ClaimProgressReward(size_t index, size_t choice) {
  WelcomeProgressRewardItemData& step = progressDatas.datas.at(index);
  if (!step.Claimable(GetProgress())) return;
  // A choice out of range throws here, before the step is marked as claimed.
  const ItemClaim reward = step.special ? choices.at(choice) : step.reward;
  step.claimed = true;
  Grant({reward});
}

void WelcomeMissionData::LoadDays(const Json& node) {
  DayStamp saved;
  saved.Load(node, "y", "d");
  start_.day = JK::Get(node, "st", 0);
  // A start day later in the year than the day of saving belongs to the year before: started on
  // day 360 and saved on day 5 of 2024 gives 2023.
  const int likelyYear = std::max(saved.year, 1) - (start_.day > saved.day ? 1 : 0);  // older saves lack "sy"
  start_.year = JK::Get(node, "sy", likelyYear);
  if (!JK::Exist(node)) start_.SetToday();
  // The first day has 14 days left and gives 0; with none left it gives 14, at which Status turns
  // false.
  unlockDay = kDays - start_.DaysLeftForSure(kDays);
}

void WelcomeMissionData::LoadFJson(const Json& node) {
  LoadDays(node);
  LoadFlags(progressDatas.datas, &WelcomeProgressRewardItemData::claimed, JK::Get(node, "pgr"), "c");
  const Json& pages = JK::List(JK::Get(node, "data"), "data");
  // Pages are matched by position, so their order in the content has to stay the same for old
  // saves.
  for (size_t i = 0; i < datas.size(); i++) LoadMissions(datas[i].datas, i < pages.size() ? pages[i] : Json());
}

void WelcomeMissionData::WhenAllLoaded() {
  for (const WelcomeMissionInfo& page : datas) AssignMissions(page.datas);
}

Json WelcomeMissionData::Save2Json() {
  const DayStamp today = DayStamp::Today();
  Json node = {{"d", today.day}, {"y", today.year}, {"st", start_.day}, {"sy", start_.year}};
  Json pages = Json::array();
  for (const WelcomeMissionInfo& page : datas) SaveMissions(page.datas, pages.emplace_back(Json::object()));
  node["data"]["data"] = std::move(pages);
  node["pgr"]["c"] = SaveFlags(progressDatas.datas, &WelcomeProgressRewardItemData::claimed);
  return node;
}

}  // namespace Vastel
