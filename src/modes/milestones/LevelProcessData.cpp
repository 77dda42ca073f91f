/*
 * Pays the gifts along each zone's progress bar, once each. How far the player has come is read
 * from the campaign every time, and only the claimed flags are saved here. All gifts lie in one
 * list, six to a zone, and both GetData and the save go by place, so their order must not change.
 */
#include "modes/milestones/LevelProcessData.h"

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "modes/milestones/ClaimedFlags.h"

namespace Vastel {

RECORD(LevelProcessReward, reward, zone, diff, wave, comingSoon)
FIELDS(LevelProcessData, DataAsset, rewards)

bool LevelProcessReward::ClaimableProgress() const {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  if (zone > campaign->UZ) return false;
  const ZoneData& played = campaign->Zones.at(zone);
  // With winMax 1 and highestWave 12, all gifts of difficulty 0 are reached, those of difficulty 1
  // up to wave 12, and none of difficulty 2.
  return diff < played.winMax || (diff == played.winMax && played.highestWave >= wave);
}

void LevelProcessReward::Claim() {
  if (!Claimable()) return;
  claimed = true;
  Grant(reward);
}

LevelProcessReward* LevelProcessData::GetData(int zone, int k) {
  const int place = zone * kPerZone + k;
  return place < std::ssize(rewards) ? &rewards[place] : nullptr;
}

// Looks from the last gift down and stops at the first that is reached, claimed or not: k = 2
// gives 3 * 0.167 = 0.501.
float LevelProcessData::GetProcess(int zone) {
  for (int k = kPerZone - 1; k >= 0; k--)
    if (const LevelProcessReward* gift = GetData(zone, k); gift && gift->ClaimableProgress())
      return static_cast<float>(k + 1) * kStep;
  return 0;
}

bool LevelProcessData::Claimable() const { return std::ranges::any_of(rewards, &LevelProcessReward::Claimable); }

bool LevelProcessData::Claimable(int zone, bool desc) const {
  if (zone < 0 || zone >= static_cast<int>(GameRS::Ins()->Conqueror->Zones.size())) return false;
  return std::ranges::any_of(rewards, [=](const LevelProcessReward& gift) {
    return (desc ? gift.zone < zone : gift.zone > zone) && gift.Claimable();
  });
}

void LevelProcessData::LoadFJson(const Json& node) { LoadClaimed(rewards, JK::List(node, "c")); }
Json LevelProcessData::Save2Json() const { return {{"c", SaveClaimed(rewards)}}; }

}  // namespace Vastel
