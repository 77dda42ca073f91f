/*
 * Prepares a floor's rooms for a battle, promotes their enemies, and loads and saves how the floor
 * was won and what it has paid.
 */
#include "modes/tower/TowerStageData.h"

#include <nlohmann/json.hpp>

#include "data/Grant.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "modes/tower/TowerMode.h"

namespace Vastel {

FIELDS(TowerRoomData, WaveTemplate, BasicRank)
RECORD(GroupTowerWaveData, datas)
RECORD(TowerLevelInfo, WaveType, WaveData, IsTactic, Buyable, IsTeam1, EliteCount, Group)
RECORD(TowerStageRewardInfo, Reward)
RECORD(TowerStageData, FloorName, keyFloorName, Index, background, EnemyUsing, group, level, Rewards)

void TowerLevelInfo::Refresh() {
  if (WaveData) WaveData->Refresh(WaveData->BasicRank);
}

void TowerLevelInfo::GenRank() {
  constexpr int kTries = 11;
  // Easy rooms are left out entirely, even when a challenge adds promotions.
  if (!WaveData || WaveType == Vastel::WaveType::Easy) return;
  const TowerGameController* rules = TowerGameController::Current();
  // Fractions are dropped: 10 fighters at 25 percent give 2, and a challenge that adds 1 makes it
  // 3. Without a tower battle nothing is added.
  const int count = (rules ? rules->EnemyRankUp : 0) + WaveData->Fighters() * PromotedPercent() / 100;
  WaveData->Promote(count, PromotedPercent(), WaveData->BasicRank, kTries);
}

void TowerStageRewardInfo::Claim() {
  // Marked before the grant, so a second call pays nothing.
  if (!std::exchange(claimed, true)) Grant({Reward});
}

std::string TowerStageData::GetFloorName() const { return Language::GetKey(keyFloorName, FloorName); }

void TowerStageData::GenData() {
  currentRoom = 0;
  GenerateWaves(level, group);
}

void TowerStageData::LoadData(const Json& node) {
  // Rooms() itself is allowed, since it means that all rooms are won.
  currentRoom = std::clamp(JK::Get(node, "c1", 0), 0, Rooms());
  highCore = std::clamp(JK::Get(node, "hs", 0), 0, kLives);
  for (size_t i = 0; i < Rewards.size(); i++) Rewards[i].claimed = JK::At(JK::List(node, "ps"), i, 0) == 1;
}

Json TowerStageData::SaveData() const {
  Json claimed = Json::array();
  // Written as 1 or 0, because LoadData compares with 1.
  for (const TowerStageRewardInfo& reward : Rewards) claimed.push_back(int{reward.claimed});
  return {{"c1", currentRoom}, {"hs", highCore}, {"ps", claimed}};
}

}  // namespace Vastel
