/*
 * Counts one game event towards a target and pays a reward once. Assign registers Count as the
 * listener, Count moves pointProgress up to the target, and Apply closes the mission and pays. The
 * functions for whole lists load, restart and save missions by their position, so reordering a
 * list gives saved progress to other missions.
 */
#include "progression/missions/MissionItemDataBase.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/Grant.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(MissionItemDataBase, DataAsset, nameMission, keyNameMission, index, missionDescription, pointTarget, stepByStep,
       reward, condition, gotoSource, eventRegister)

std::string MissionItemDataBase::GetNameMission() const { return Language::GetKey(keyNameMission, nameMission); }
std::string MissionItemDataBase::RatioString() const { return Fmt("{0}/{1}", pointProgress, pointTarget); }
std::string MissionItemDataBase::GetDes() const { return Fmt(missionDescription, pointTarget); }

std::vector<ItemClaim> MissionItemDataBase::Rewards() const {
  if (reward.IsEmpty()) return {};
  return {reward};
}

bool MissionItemDataBase::Active() { return !isComplete && (!condition || condition->CheckCondition(nullptr)); }

// A mission whose condition fails is left without a listener and needs another call once the
// condition holds. After the target is reached the listener may stay, since Up and Upgrade then
// add nothing.
void MissionItemDataBase::Assign() {
  if (!Active() || pointProgress >= pointTarget) return;
  EventDispatcher::Instance()->AddListener(eventRegister, {this, &MissionItemDataBase::Count});
}

void MissionItemDataBase::Unassign() {
  EventDispatcher::Instance()->RemoveListener(eventRegister, {this, &MissionItemDataBase::Count});
}

void MissionItemDataBase::Count(int payload) {
  if (stepByStep) Upgrade();
  else Up(payload);
}

void MissionItemDataBase::Up(int payload) {
  // Only the missing part is added, so the sum neither passes the target nor overflows: at 8 of
  // 10, a payload of 5 adds 2. Zero and negative payloads are ignored.
  if (payload > 0 && pointProgress < pointTarget) pointProgress += std::min(payload, pointTarget - pointProgress);
}

void MissionItemDataBase::Upgrade() {
  if (pointProgress < pointTarget) pointProgress++;
}

void MissionItemDataBase::Apply() {
  if (!CanApply()) return Toast(Constant::NotReachable());
  Unassign();
  // Set before the owner is told and the reward is paid, so CanApply already refuses a second
  // claim and the save contains this one.
  isComplete = true;
  DispatchEvent();
  ClaimReward();  // last, because it saves
}

void MissionItemDataBase::ClaimReward() { Give(Rewards()); }

void MissionItemDataBase::ResetData() {
  isComplete = false;
  pointProgress = 0;
}

void MissionItemDataBase::SetProgress(int value) { pointProgress = std::max(std::min(value, pointTarget), 0); }

void MissionItemDataBase::GotoAction() {
  if (gotoSource) gotoSource->Execute();
}

void AssignMissions(const Missions& missions) {
  for (const auto& mission : missions) mission->Assign();
}

// An empty block reads as no progress and nothing taken, so the missions start at 0 and listen
// again.
void RestartMissions(const Missions& missions) { LoadMissions(missions, Json()); }

bool AnyClaimable(const Missions& missions) {
  return std::ranges::any_of(missions, [](const auto& mission) { return mission->CanApply(); });
}

void LoadMissions(const Missions& missions, const Json& block) {
  for (size_t i = 0; i < missions.size(); i++) {
    const Ref<MissionItemDataBase>& mission = missions[i];
    // The old listener goes first, because Assign only adds one and would leave it on a mission
    // now loaded as complete.
    mission->Unassign();
    mission->ResetData();
    mission->SetProgress(JK::At(JK::List(block, "data"), i, 0));
    mission->SetOnComplete(JK::At(JK::List(block, "ic"), i, 0) == 1);
    // A taken mission shows as full even if its target has grown: saved at 5 of 5, it reads 8/8
    // with a target of 8.
    if (mission->isComplete) mission->SetProgress();
    mission->Assign();
  }
}

void SaveMissions(const Missions& missions, Json& block) {
  Json progress = Json::array(), complete = Json::array();
  for (const auto& mission : missions) {
    progress.push_back(mission->pointProgress);
    complete.push_back(int{mission->isComplete});
  }
  block["data"] = std::move(progress);
  block["ic"] = std::move(complete);
}

}  // namespace Vastel
