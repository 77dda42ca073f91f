/*
 * Keeps three lists of campaign milestones, one for each difficulty, and pays each milestone once.
 * Whether one is reached is asked of the campaign every time; only the claimed flags are saved, by
 * place in their list. WhenLoaded has to give the milestones their mode before their status is
 * asked for. LoadFJson restores the flags and then makes the tech core points in the inventory
 * agree with them.
 */
#include "modes/milestones/ZoneRewardData.h"

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/widgets/Noti.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/milestones/ClaimedFlags.h"

namespace Vastel {

RECORD(ZoneRewardItemData, rewards, zoneUnlock, waveHightestToUnlocked)
FIELDS(ZoneRewardData, Data, easyData, normalData, hardData)
DOT_CONDITION(ZoneRewardNotiCondition, GameRS::Ins()->ZoneReward->HasNoti())

namespace {

// Marking, loading and saving all walk this table. The keys stand in players' saves: under a
// changed key the old flags would not be found, and rewards could be claimed again.
constexpr std::pair<ZoneRewardMode, const char*> kSavedLists[] = {
    {ZoneRewardMode::Easy, "p1"}, {ZoneRewardMode::Normal, "p2"}, {ZoneRewardMode::Hard, "p3"}};

}  // namespace

// ---- One milestone

bool ZoneRewardItemData::IsTechcore() const { return !rewards.empty() && rewards[0].id == ConstantItemID::Techcore; }

bool ZoneRewardItemData::CheckUnlockedStatus() const {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // zoneUnlock counts from 1 and the campaign from 0, so zone 3 is asked for as 2. A number
  // outside the campaign is logged and stays locked.
  if (zoneUnlock >= 1 && zoneUnlock <= static_cast<int>(campaign->Zones.size()))
    return campaign->CheckRewardUnlockable(zoneUnlock - 1, mode, waveHightestToUnlocked);
  LogWarning("CheckUnlockedStatus Out Index Of Zone");
  return false;
}

bool ZoneRewardItemData::Claim() {
  if (!Claimable()) {
    Toast(Constant::NotReachable());
    return false;
  }
  // Set before Grant, so that whatever runs during the payment already finds it claimed.
  claimed = true;
  Grant(rewards);
  return true;
}

std::string ZoneRewardItemData::GetDescription() const {
  const std::string texts[] = {Language::GetKey("uizonereward_reward_des_easy", "Pass Wave {0} zone {1} Easy"),
                               Language::GetKey("uizonereward_reward_des_normal", "Pass Wave {0} zone {1} Normal"),
                               Language::GetKey("uizonereward_reward_des_hard", "Pass Wave {0} zone {1} Hard")};
  // The mode serves as the index, so the texts must keep the order of the enum.
  return Fmt(texts[static_cast<int>(mode)], waveHightestToUnlocked, zoneUnlock);
}

// ---- All of them

void ZoneRewardData::WhenLoaded() {
  for (const auto& [mode, key] : kSavedLists)
    for (ZoneRewardItemData& milestone : Of(mode)) milestone.mode = mode;
}

ZoneRewardData::List& ZoneRewardData::Of(ZoneRewardMode mode) {
  return mode == ZoneRewardMode::Easy ? easyData : mode == ZoneRewardMode::Normal ? normalData : hardData;
}

bool ZoneRewardData::HasNoti(ZoneRewardMode mode) {
  return std::ranges::any_of(Of(mode), &ZoneRewardItemData::Claimable);
}

bool ZoneRewardData::HasNoti() {
  return HasNoti(ZoneRewardMode::Easy) || HasNoti(ZoneRewardMode::Normal) || HasNoti(ZoneRewardMode::Hard);
}

// Points that came from anywhere else do not outlast this.
void ZoneRewardData::LoadFJson(const Json& node) {
  int points = 0;
  for (const auto& [mode, key] : kSavedLists) {
    LoadClaimed(Of(mode), JK::List(node, key));
    for (const ZoneRewardItemData& milestone : Of(mode)) points += milestone.claimed && milestone.IsTechcore();
  }
  Inventory* inventory = GameRS::Ins()->Inv;
  const int held = inventory->GetAmount(ConstantItemID::Techcore);
  // With 5 claimed points, 3 held gain 2 and 7 held lose 2. The comparison needs the inventory's
  // own loaded amount, so the inventory has to be loaded before this.
  if (points > held) inventory->Add(ConstantItemID::Techcore, points - held);
  if (points < held) inventory->Remove(ConstantItemID::Techcore, held - points);
}

Json ZoneRewardData::Save2Json() {
  Json block;
  for (const auto& [mode, key] : kSavedLists) block[key] = SaveClaimed(Of(mode));
  return block;
}

}  // namespace Vastel
