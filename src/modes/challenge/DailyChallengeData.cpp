/*
 * Keeps the state of one challenge day: entries, best wave, claimed chests and the drawn buff or
 * debuff. A new day resets all of it, a run uses an entry, and won waves raise the best wave that
 * makes chests claimable. Loading begins with a fresh day and lays the saved values over it.
 */
#include "modes/challenge/DailyChallengeData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/RandomHelper.h"
#include "framework/widgets/Noti.h"
#include "modes/WaveMode.h"

namespace Vastel {

using ChallengeChest = DailyChallengeData::Chest;
RECORD(ChallengeChest, waveReward, rewards)
FIELDS(DailyChallengeData, Data, chests)
DOT_CONDITION(DailyChallengeNotiCondition, GameRS::Ins()->DailyChallengeData->HasNoti())

namespace {

// One key for each chest; loading and saving index this list up to `kChests`.
constexpr const char* kChestKeys[] = {"kc0", "kc1", "kc2"};

}  // namespace

// ---- The day

void DailyChallengeData::ResetOnOverDay() {
  day_.SetToday();
  for (Chest& chest : chests) chest.rewarded = false;
  turnUseGemToPlay = true;
  remainningEntry = kEntries;
  currentWave = 0;
  SelectBuff();
}

void DailyChallengeData::SelectBuff() {
  // Exactly one of the two flags is true after the draw.
  buff = RandomHelper::Range(0, 2) == 0;
  debuff = !buff;
}

int64_t DailyChallengeData::GetNextDay() { return DeviceTime::SecondsOfDay() - Constant::DayToSecond; }

// ---- Playing

void DailyChallengeData::EventUseTurnGemToPlay() { remainningEntry += std::exchange(turnUseGemToPlay, false); }

void DailyChallengeData::StartRun() {
  // `StartBattle` would also refuse during a battle, but only after `EventPlay` had run.
  if (remainningEntry <= 0 || SceneLoader::Instance()->IsBattleUnderWay()) return;
  EventPlay();
  GameRS::Ins()->Conqueror->ChooseDefaultDiffMode();
  StartBattle(GameMode::DailyChallenge);
}

// A battle that goes past midnight counts for the new day.
void DailyChallengeData::RecordWave(int won) {
  UpdateData();
  // With a best wave of 7, a 5 is ignored, and an 8 is stored and saved.
  if (won <= currentWave) return;
  currentWave = won;
  SaveNow();
}

// ---- Chests

bool DailyChallengeData::Claimable(int chest) const {
  return !chests.at(chest).rewarded && currentWave >= chests.at(chest).waveReward;
}

void DailyChallengeData::EventClaimChest(int chest) {
  // Checked again here, so a second call for the same chest grants nothing. The mark is set before
  // the grant.
  if (!Claimable(chest)) return;
  chests[chest].rewarded = true;
  Grant(chests[chest].rewards);
}

// A claimable chest from a past day gives no notice, because its claim ends with that day.
bool DailyChallengeData::HasNoti() const {
  for (int chest = 0; chest < kChests; chest++)
    if (Claimable(chest)) return DayStamp(day_).DaysPassed() == 0;
  return false;
}

// ---- The save document

void DailyChallengeData::LoadFJson(const Json& node) {
  // Supplies the values for a missing node and for what the node does not hold.
  ResetOnOverDay();
  if (!JK::Exist(node)) return;
  for (int i = 0; i < kChests; i++) chests[i].rewarded = JK::Get(node, kChestKeys[i], 0) == 1;
  currentWave = std::max(JK::Get(node, "krw", 0), 0);
  day_ = DayStamp::OfTicks(JK::GetLong(node, "kct", 0));
  // The upper bound leaves room for the one entry that can be added to the daily ones.
  remainningEntry = std::clamp(JK::Get(node, "Kre", 0), 0, kEntries + 1);
  buff = JK::Get(node, "buf", 0) == 1;
  debuff = JK::Get(node, "kdf", 0) == 1;
}

Json DailyChallengeData::Save2Json() {
  Json node;
  // Flags are written as 0 or 1, since loading compares them with 1.
  for (int i = 0; i < kChests; i++) node[kChestKeys[i]] = int{chests[i].rewarded};
  node["krw"] = currentWave;
  node["kct"] = day_.Ticks();
  node["Kre"] = remainningEntry;
  node["buf"] = int{buff};
  node["kdf"] = int{debuff};
  return node;
}

}  // namespace Vastel
