/*
 * Holds a zone's waves and the player's progress through its three difficulties. `GenData`
 * prepares a battle: it draws a template for each wave, resets the ranks and then promotes some
 * enemies at random. During the battle `currentWave` selects the level, and `highestWave` follows
 * it only on the highest open difficulty. Winning a zone opens the next difficulty, and `LoadData`
 * and `SaveData` carry the progress between sessions.
 */
#include "modes/ZoneData.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "combat/fighter/CharacterData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "framework/text/Language.h"
#include "modes/story/ConquerorData.h"

namespace Vastel {

// `EliteSave` and `allRankUpCount` are absent from these lists, since `CreateWave` sets them for
// each battle. A zone's progress is absent too and goes through `LoadData` and `SaveData`.
FIELDS(ConquerorWaveData, DataAsset, Enemies, Bosses, Terrain)
RECORD(GroupWaveData, datas)
RECORD(ConquerorLevelInfo, WaveData, IsTactic, BasicRank, RankUpCount, EliteCount, Group)
RECORD(DifficultyItemData, LifeCore, RankUp, EliteCount)
FIELDS(DifficultData, DataAsset, datas)
RECORD(ZoneData, ZoneName, ZoneDes, zoneIndex, zoneMulti, zoneIcon, night, moon, day, group, level, Enemies)

namespace {

constexpr int kEasy = static_cast<int>(Difficulty::Easy), kNormal = static_cast<int>(Difficulty::Normal),
              kHard = static_cast<int>(Difficulty::Hard);
constexpr int kCleared = 3;  // `winMax` when all difficulties were won

}  // namespace

// ---- Waves

void ConquerorWaveData::Refresh(int rank) {
  // This writes into the template itself, so levels that share it see the same ranks.
  for (LevelEnemyInfo& enemy : Enemies) enemy.Rank = rank;
  for (LevelEnemyInfo& boss : Bosses) boss.Rank = rank;
}

// Dropping the saved elites keeps those of an earlier battle from coming back. A group index out
// of range, such as -1, or a group without templates leaves `WaveData` as it is.
void ConquerorLevelInfo::CreateWave(std::vector<GroupWaveData>& groups, int rankUpOfDifficulty) {
  EliteSave.clear();
  if (Group >= 0 && Group < static_cast<int>(groups.size()))
    if (ConquerorWaveData* drawn = groups[Group].GetWave()) WaveData = drawn;
  // Summed from the designed count each time, so repeated battles do not pile promotions up.
  allRankUpCount = RankUpCount + rankUpOfDifficulty;
}

void ConquerorLevelInfo::Refresh() {
  if (WaveData) WaveData->Refresh(BasicRank);
}

// Promotes the first boss with some luck, then enemies that were not promoted yet.
void ConquerorLevelInfo::GenRank() {
  constexpr int kTries = 21;
  int up = allRankUpCount;
  if (!WaveData || up <= 0) return;
  std::vector<LevelEnemyInfo>& enemies = WaveData->Enemies;
  std::vector<LevelEnemyInfo>& bosses = WaveData->Bosses;
  if (!bosses.empty()) {
    // Integer division: one boss among six enemies gives 100 / 7 = 14 percent. The guard above
    // makes sure that the divisor is at least 1.
    int chance = 100 / static_cast<int>(bosses.size() + enemies.size());
    if (RandomHelper::RandomWithPercent(static_cast<float>(chance))) {
      bosses[0].Rank++;
      up--;
    }
  }
  for (int i = 0; i < kTries && up > 0 && !enemies.empty(); i++) {
    LevelEnemyInfo& enemy = enemies[RandomHelper::Range(0, static_cast<int>(enemies.size()))];
    // An enemy that was promoted already costs a try but no promotion. The 21 tries bound the
    // loop, so in a small wave some promotions may go unused.
    if (enemy.Rank != BasicRank) continue;
    enemy.Rank++;
    up--;
  }
}

// Clamping lets -1 read the first entry and a value past the end the last one. Without entries the
// defaults serve, with 3 for `LifeCore`; they are static because a reference is returned.
const DifficultyItemData& DifficultData::Get(int difficulty) const {
  static const DifficultyItemData kPlain;
  if (datas.empty()) return kPlain;
  return datas[std::clamp(difficulty, 0, static_cast<int>(datas.size()) - 1)];
}

// ---- Progress

void ZoneData::SetCurrentWave(int value, bool noHigh) {
  currentWave = std::max(value >= Waves() ? Waves() - 2 : value, 0);
  // `highestWave` belongs to the highest open difficulty, so a battle on an easier one must not
  // touch it.
  if (!noHigh && cDiffMode == uDiffMode) highestWave = std::max(highestWave, currentWave);
}

void ZoneData::SetCurrentWave(bool inc) {
  // Adds 1 or 0 without an upper bound: after the last of 10 waves it is 10, the value with which
  // `highestWave` shows the zone as fully won.
  currentWave += inc;
  if (cDiffMode == uDiffMode) highestWave = std::max(highestWave, currentWave);
}

void ZoneData::SetHighestWave(int value, bool forceEasy) {
  if (cDiffMode == uDiffMode || forceEasy) highestWave = value;
}

void ZoneData::SetCurrentDiffMode(int value) {
  cDiffMode = value;
  // A choice at or below the open difficulty changes nothing else. A higher one opens it as well:
  // with 0 open, choosing 2 sets `uDiffMode` and `winMax` to 2.
  if (uDiffMode >= value) return;
  uDiffMode = winMax = value;
}

// A win on easy makes `winMax` 1, opens and chooses normal and starts `highestWave` from 0; a win
// on normal does the same for hard with `winMax` 2. A win on hard only raises `winMax` to 3 and
// keeps `highestWave`. Winning a difficulty below the highest open one again changes nothing.
void ZoneData::OpenNextDiffMode() {
  if (winMax >= kCleared) return;
  if (cDiffMode == kHard) {
    winMax++;
    return;
  }
  if (cDiffMode < uDiffMode) return;
  winMax = uDiffMode + 1;
  uDiffMode = std::min(uDiffMode + 1, kHard);
  cDiffMode = uDiffMode;
  highestWave = 0;
  (uDiffMode == kNormal ? notiNormal : notiHard) = true;
}

// The three checks ask for a `preWinmax` of at least 1, 2 and 3 in turn. A `winMax` of 3 in this
// zone replaces that condition, but not `unlocked`.
bool ZoneData::EasyOpenable(int preWinmax, bool unlocked) const {
  return unlocked && uDiffMode >= kEasy && (preWinmax > 0 || winMax > 2);
}
bool ZoneData::NormalOpenable(int preWinmax, bool unlocked) const {
  return unlocked && uDiffMode >= kNormal && (preWinmax > 1 || winMax > 2);
}
bool ZoneData::HardOpenable(int preWinmax, bool unlocked) const {
  return unlocked && uDiffMode >= kHard && (preWinmax > 2 || winMax > 2);
}

bool ZoneData::IsClear() const { return cDiffMode > 0 || highestWave == Waves(); }

std::string ZoneData::GetWaveReachValue() const {
  if (cDiffMode < 0) return "";
  // A difficulty below the highest open one reads as "Clear" without a look at the waves; on the
  // highest, 4 of 10 gives "Wave 4/10".
  return cDiffMode >= uDiffMode && highestWave < Waves() ? Fmt("Wave {0}/{1}", highestWave, Waves()) : "Clear";
}

// The levels must be in place before this runs, since `Waves()` bounds what is read.
void ZoneData::LoadData(const Json& node) {
  currentWave = std::max(JK::Get(node, "c1", 0), 0);
  cDiffMode = std::clamp(JK::Get(node, "c", 0), -1, kHard);
  uDiffMode = std::clamp(JK::Get(node, "u", 0), kEasy, kHard);
  winMax = std::clamp(JK::Get(node, "x", 0), 0, kCleared);
  NumberPlay = JK::Get(node, "ct", 0);
  NumberPlayNomal = JK::Get(node, "q1", 0);
  NumberPlayHard = JK::Get(node, "q2", 0);
  notiEasy = JK::Get(node, "i1", 0) == 1;
  notiNormal = JK::Get(node, "i2", 0) == 1;
  notiHard = JK::Get(node, "i3", 0) == 1;
  int highest = JK::Get(node, "h1", 0);
  // With 10 waves, a saved `winMax` of 3 and 8 waves won on hard, `winMax` becomes 2.
  if (uDiffMode == kHard && highest < Waves()) winMax = std::min(winMax, 2);  // hard counts once it is fully won
  highestWave = std::clamp(highest, 0, Waves());
}

Json ZoneData::SaveData() const {
  return {{"c1", currentWave},   {"h1", highestWave},     {"c", cDiffMode},        {"u", uDiffMode},
          {"x", winMax},         {"ct", NumberPlay},      {"q1", NumberPlayNomal}, {"q2", NumberPlayHard},
          {"i1", int{notiEasy}}, {"i2", int{notiNormal}}, {"i3", int{notiHard}}};
}

// Zones that were won before there were difficulties.
void ZoneData::UnlockModeOldUserData() {
  if (highestWave >= Waves() && uDiffMode == kEasy) {
    uDiffMode = winMax = 1;
    highestWave = 0;
  }
  // An open difficulty implies that those below it were won, so hard open with a saved 0 gives 2.
  // A 3 stays.
  winMax = std::max(winMax, uDiffMode);
}

// ---- The battle

void ZoneData::GenData() {
  NumberPlay++;
  NumberPlayNomal += cDiffMode == kNormal;
  NumberPlayHard += cDiffMode == kHard;
  currentWave = 0;
  // Frees the templates that the last battle had drawn, before the loop below draws again.
  for (GroupWaveData& templates : group) templates.Refresh();
  for (ConquerorLevelInfo& wave : level) {
    wave.CreateWave(group, GetRankUp());
    wave.Refresh();
  }
  // Levels may share a template: it is promoted for each of them, after all were reset.
  for (ConquerorLevelInfo& wave : level) wave.GenRank();
  // A difficulty of -1 becomes easy only here, yet `GetRankUp` above has already used easy's
  // entry, because `Get` clamps.
  cDiffMode = std::max(cDiffMode, kEasy);
}

ConquerorLevelInfo* ZoneData::CurrentLevel() {
  // After the last win `currentWave` equals `Waves()`, one past the end, hence the clamp.
  return level.empty() ? nullptr : &level[std::clamp(currentWave, 0, Waves() - 1)];
}

bool ZoneData::IsTactic() {
  ConquerorLevelInfo* next = CurrentLevel();
  return next && next->IsTactic;
}

float ZoneData::GetDifficult() const {
  // A `zoneMulti` of 2 gives 2 on easy, 3 on normal and 4 on hard.
  return cDiffMode == kHard ? zoneMulti * 2 : cDiffMode == kNormal ? zoneMulti * 1.5f : zoneMulti;
}

const DifficultyItemData& ZoneData::GetCurrentDifficult() const {
  return ConstantRS::Instance()->Difficult->Get(cDiffMode);
}

int ZoneData::GetEliteCount() {
  ConquerorLevelInfo* wave = CurrentLevel();
  return (wave ? wave->EliteCount : 0) + GetCurrentDifficult().EliteCount;
}

std::array<int, 3> ZoneData::GetNewPower() const {
  double sum = 0;
  for (int id : Enemies) sum += GameRS::Ins()->CharacterData->enemies->Get(id).GetPower(zoneMulti);
  // In the default rounding mode halves go to the even neighbour, so 2.5 becomes 2. A sum of 1000
  // yields 200, 220 and 240.
  auto nearest = [](double value) { return static_cast<int>(std::nearbyint(value)); };
  return {nearest(sum / 5), nearest(sum * 1.1 / 5), nearest(sum * 1.2 / 5)};
}

std::string ZoneData::GetZoneName() const {
  return Fmt("{0}. {1}", zoneIndex, Language::GetKey(Fmt("zone_name_{0}", zoneIndex), ZoneName));
}

std::string ZoneData::GetZoneDes() const { return Language::GetKey(Fmt("zone_des_{0}", zoneIndex), ZoneDes); }

}  // namespace Vastel
