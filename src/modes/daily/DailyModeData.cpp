/*
 * Holds the rules of the daily run: when it opens, how many entries a day has, what each
 * difficulty's waves are and what a win brings. StartRun takes an entry, fixes dif and starts the
 * battle, which then works on the zone of that dif; after a win RecordWin may open the next
 * difficulty. Entries come back through ResetOnOverDay. Loaded numbers are clamped, so that a save
 * can't lead past the five difficulties or the two entries.
 */
#include "modes/daily/DailyModeData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/PrefabRS.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EDummyBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "framework/widgets/Noti.h"
#include "modes/WaveMode.h"
#include "online/Tracking.h"
#include "progression/afk/AfkEarningData.h"

namespace Vastel {

FIELDS(DailyWaveData, WaveTemplate, BasicRank, CoinReward)
RECORD(GroupDailyWaveData, datas)
RECORD(DailyLevelInfo, WaveType, WaveData, IsTactic, EliteCount, Group)
RECORD(DailyZoneData, Index, zoneMulti, background, group, level)
RECORD(DailySession1Data, ModeName, keyModeName, data, crystal)
FIELDS(DailyModeData, Data, session1)
DOT_CONDITION(DailyModeCondition, GameRS::Ins()->DailyMode->Unlockable())

// ---- Waves

void DailyLevelInfo::Refresh() {
  if (WaveData) WaveData->Refresh(WaveData->BasicRank);
}

// Turns the percentage into a number of crates, rounded down: 7 fighters at 50 percent make 350 /
// 100 = 3.
void DailyLevelInfo::GenRank() {
  const int percent = PromotedPercent();
  if (WaveData) WaveData->Promote(WaveData->Fighters() * percent / 100, percent, WaveData->BasicRank);
}

void DailyZoneData::GenData() {
  currentWave = 0;
  GenerateWaves(level, group);
  // After GenerateWaves, so that only the waves it left empty get the default one.
  for (DailyLevelInfo& wave : level)
    if (!wave.WaveData) wave.WaveData = DailySession1Data::Default();
}

// As in the campaign, a lost wave pays more: it helps to turn the battle round.
int DailyZoneData::GetReward(bool isWin) {
  const DailyLevelInfo* wave = CurrentLevel();
  const int coins = wave && wave->WaveData ? wave->WaveData->CoinReward : 0;
  return isWin ? coins : 2 * coins;
}

// The upper bound is Waves() itself, not one less, because a count equal to it marks a won run.
// The levels must be there before this is called.
void DailyZoneData::LoadData(const Json& node) { currentWave = std::clamp(JK::Get(node, "c1", 0), 0, Waves()); }
Json DailyZoneData::SaveData() const { return {{"c1", currentWave}}; }

// ---- DailySession1Data

// With the second battle in the third zone.
bool DailySession1Data::Unlockable() const {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // Zones count from 0. In zone 2 itself NumberPlay 1 is not enough and 2 is; any later zone opens
  // the mode whatever its count.
  return campaign->UZ > kFromZone || (campaign->UZ == kFromZone && campaign->Zones.at(kFromZone).NumberPlay > 1);
}

std::string DailySession1Data::LockText() const {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  if (campaign->UZ >= kFromZone) return Constant::UnlockMorePlay();
  return Constant::UnlockAfterClear() + campaign->Zones.at(kFromZone - 1).GetZoneName();
}

void DailySession1Data::IncDif(int cdif) {
  // Only a win on the highest open difficulty opens another, so repeating an easier one changes
  // nothing. At 4, the last of the five, it stays.
  if (cdif == maxDif && maxDif + 1 < kDifficulties) maxDif++;
}

int DailySession1Data::GetCrystal(int wave) const {
  constexpr int kBeyondTheTable = 10;
  return wave < static_cast<int>(crystal.size()) ? crystal[wave] : kBeyondTheTable;
}

// Two hours of idle earnings, and one more for each difficulty.
int DailySession1Data::GetRewardAmount(int difficulty) const {
  return (difficulty + 2) * AfkEarningData::GetCoinPerHour();
}

DailyWaveData* DailySession1Data::Default() {
  static auto* wave = new DailyWaveData;  // for good
  // One object serves all waves without data, so a change made through one of them shows in the
  // others. Each call puts its single enemy back to rank 0.
  wave->Enemies = {{.Id = 0, .Rank = 0, .PosX = 9, .PosY = 0}};
  return wave;
}

void DailySession1Data::LoadFJson(const Json& node) {
  maxDif = std::clamp(JK::Get(node, "x", 0), 0, kDifficulties - 1);
  currentTurn = std::clamp(JK::Get(node, "c", kEntries), 0, kEntries);
  unlocked = JK::Get(node, "u", 0) == 1;
}

Json DailySession1Data::Save2Json() const { return {{"x", maxDif}, {"c", currentTurn}, {"u", int{unlocked}}}; }

// ---- DailyModeData

EBase* DailyModeData::GetE(int id) const { return RM::Instance()->PrefabRS->GetDummyCoin(id); }

std::string DailyModeData::GetVersionName() const { return Language::GetKey(session1.keyModeName, session1.ModeName); }

ItemClaim DailyModeData::GetReward() const { return {ConstantItemID::CoinID, GetRewardAmount()}; }

void DailyModeData::Pay() { GameRS::Ins()->Inv->Remove(ConstantItemID::DailyTicket, 1); }

void DailyModeData::StartRun(int difficulty) {
  // The second test keeps another tap from costing an entry while a battle is already under way.
  if (!session1.Status() || SceneLoader::Instance()->IsBattleUnderWay()) return;
  // Must come before StartBattle, since CZ() finds the battle's zone through dif.
  dif = difficulty;
  session1.Pay();
  for (int key : {EventKey::MissionPlayGameMode2, EventKey::MissionPlayGameMode2or3, EventKey::MissionDailyModeV1})
    Dispatch(key);
  Tracking::TrackingDailyGameStart(/*version=*/0, dif);
  StartBattle(GameMode::DailyCoin);
}

void DailyModeData::RecordWin() {
  constexpr int kThird = 2;
  if (dif == kThird) Dispatch(EventKey::MissionWinDailyModeDif3);
  session1.IncDif(dif);
}

void DailyModeData::ResetOnOverDay() {
  checkIn_.SetToday();
  session1.currentTurn = DailySession1Data::kEntries;
}

Json DailyModeData::SavePeriod() { return {{"c", session1.currentTurn}}; }
void DailyModeData::LoadPeriod(const Json& node) {
  // A missing count means no entries here, while the session's LoadFJson takes it as the full two.
  session1.currentTurn = std::clamp(JK::Get(node, "c", 0), 0, DailySession1Data::kEntries);
}

void DailyModeData::LoadFJson(const Json& node) {
  checkIn_.Load(node, "y", "d");
  session1.LoadFJson(JK::Get(node, "i1"));
  // Comes last, because a new day has to overwrite the entries just loaded; in the other order the
  // old count would win.
  Refresh();
}

Json DailyModeData::Save2Json() { return {{"d", checkIn_.day}, {"y", checkIn_.year}, {"i1", session1.Save2Json()}}; }

}  // namespace Vastel
