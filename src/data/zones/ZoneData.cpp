/*
 * Keeps a zone's progress through its waves and difficulties, and prepares its battles.
 * `highestWave` speaks only of the highest open difficulty, `uDiffMode`, so the setters compare it
 * with the chosen one, `cDiffMode`, before they raise it, and opening the next difficulty starts
 * it again from 0. `GenData` begins a battle by working out the promotions and then drawing and
 * ranking the waves. The rest derives texts, power estimates and enemy lists from the same fields.
 */
#include "data/zones/ZoneData.h"

#include <cmath>
#include <map>
#include <nlohmann/json.hpp>

#include "combat/fighter/CharacterData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(ConquerorWaveData, WaveTemplate, Obstacles)
RECORD(GroupWaveData, datas)
RECORD(ConquerorLevelInfo, WaveType, WaveData, IsTactic, BasicRank, RankUpCount, EliteCount, Group)
RECORD(DifficultyItemData, LifeCore, RankUp, EliteCount)
FIELDS(DifficultData, DataAsset, datas)
RECORD(ZoneData, ZoneName, ZoneDes, zoneIndex, zoneMulti, zoneIcon, night, moon, day, group, level, Enemies)

namespace {

constexpr int kEasy = static_cast<int>(Difficulty::Easy), kNormal = static_cast<int>(Difficulty::Normal),
              kHard = static_cast<int>(Difficulty::Hard);
constexpr int kCleared = 3;  // `winMax` when all difficulties were won

std::string ClearText() { return Language::GetKey("zonedata_clear", "Clear"); }

}  // namespace

std::string DifficultyName(int difficulty) {
  if (difficulty == kHard) return Language::GetKey("uipreplaygame_hard", "HARD");
  if (difficulty == kNormal) return Language::GetKey("uipreplaygame_normal", "NORMAL");
  return Language::GetKey("uipreplaygame_easy", "EASY");
}

// ---- Waves

void ConquerorWaveData::Refresh(int rank) {
  WaveTemplate::Refresh(rank);
  for (LevelEnemyInfo& obstacle : Obstacles) obstacle.Rank = rank;
}

void ConquerorLevelInfo::Refresh() {
  if (WaveData) WaveData->Refresh(BasicRank);
}

// The boss has the same chance as anyone.
void ConquerorLevelInfo::GenRank() {
  // With four enemies and one boss, the boss gets 100 / 5 = 20 percent. `max` keeps an empty
  // template from dividing by zero.
  if (WaveData) WaveData->Promote(allRankUpCount, 100 / std::max(WaveData->Fighters(), 1), BasicRank);
}

const DifficultyItemData& DifficultData::Get(int difficulty) const {
  static const DifficultyItemData kPlain;
  if (datas.empty()) return kPlain;
  // A difficulty of -1, none chosen, reads the first entry, and one beyond a short table reads the
  // last.
  return datas[std::clamp(difficulty, 0, static_cast<int>(datas.size()) - 1)];
}

// ---- Progress

void ZoneData::SetCurrentWave(int value, bool noHigh) {
  // With 15 waves, 14 stays as it is, but 15 or more becomes 13. The outer `max` keeps the result
  // at 0 or above in a zone with fewer than two waves.
  currentWave = std::max(value >= Waves() ? Waves() - 2 : value, 0);
  if (!noHigh && cDiffMode == uDiffMode) highestWave = std::max(highestWave, currentWave);
}

void ZoneData::SetCurrentWave(bool inc) {
  // There is no upper limit here: after the last wave the value equals `Waves()`, which is what
  // marks the battle as won.
  currentWave += inc;
  if (cDiffMode == uDiffMode) highestWave = std::max(highestWave, currentWave);
}

void ZoneData::SetHighestWave(int value, bool forceEasy) {
  if (cDiffMode == uDiffMode || forceEasy) highestWave = value;
}

void ZoneData::SetCurrentDiffMode(int value) {
  cDiffMode = value;
  // Choosing a difficulty that is not open yet also opens it and counts those below it as won;
  // choosing a lower one changes nothing else.
  if (uDiffMode >= value) return;
  uDiffMode = winMax = value;
}

// Called for a win on the chosen difficulty. Winning easy while only easy is open gives `winMax`
// 1, opens and chooses normal, and resets `highestWave`; winning normal then gives 2 and opens
// hard. Hard has nothing after it, so only `winMax` rises, to 3. A win below the highest open
// difficulty changes nothing.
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

// Each difficulty asks for one more in `preWinmax`: 1 for easy, 2 for normal, 3 for hard. A
// `winMax` of 3 in this zone replaces that condition, but `unlocked` and `uDiffMode` still have to
// agree.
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

int ZoneData::GetHighestWave(ZoneRewardMode mode) const {
  if (mode == ZoneRewardMode::Hard && uDiffMode < kHard) return 0;
  // Difficulties below the highest open one count as fully won: with hard open, easy gives
  // `Waves()` whatever `highestWave` says.
  return uDiffMode > static_cast<int>(mode) ? Waves() : highestWave;
}

std::string ZoneData::GetHighestWaveText() const {
  return Fmt("{0} {1}/{2}", Language::GetKey("zonedata_wave", "Wave"), highestWave, Waves());
}

std::string ZoneData::GetWaveReach() const { return highestWave < Waves() ? GetHighestWaveText() : ClearText(); }

std::string ZoneData::GetWaveReachValue() const {
  if (cDiffMode < 0) return "";
  return cDiffMode >= uDiffMode ? GetWaveReach() : ClearText();
}

void ZoneData::LoadData(const Json& node) {
  constexpr int kMostPlays = 1000000;
  // Only negative values are cut off; a value past the end is harmless to `CurrentLevel`, which
  // clamps its index.
  currentWave = std::max(JK::Get(node, "c1", 0), 0);
  cDiffMode = std::clamp(JK::Get(node, "c", 0), -1, kHard);
  uDiffMode = std::clamp(JK::Get(node, "u", 0), kEasy, kHard);
  winMax = std::clamp(JK::Get(node, "x", 0), 0, kCleared);
  NumberPlay = std::clamp(JK::Get(node, "ct", 0), 0, kMostPlays);
  NumberPlayNomal = std::clamp(JK::Get(node, "q1", 0), 0, kMostPlays);
  NumberPlayHard = std::clamp(JK::Get(node, "q2", 0), 0, kMostPlays);
  notiEasy = JK::Get(node, "i1", 0) == 1;
  notiNormal = JK::Get(node, "i2", 0) == 1;
  notiHard = JK::Get(node, "i3", 0) == 1;
  int highest = JK::Get(node, "h1", 0);
  // This needs `uDiffMode` and `winMax` to be read already, and the raw `highest` before it is
  // clamped.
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
  // A zone saved on easy with 15 of 15 waves becomes one with normal open, one difficulty won and
  // 0 waves reached there. A second call then finds `uDiffMode` above easy and leaves it alone.
  if (highestWave >= Waves() && uDiffMode == kEasy) {
    uDiffMode = winMax = 1;
    highestWave = 0;
  }
  // An open difficulty implies that those below it were won, so `winMax` may not lag behind
  // `uDiffMode`.
  winMax = std::max(winMax, uDiffMode);
}

// ---- The battle

void ZoneData::GenData() {
  NumberPlay++;
  NumberPlayNomal += cDiffMode == kNormal;
  NumberPlayHard += cDiffMode == kHard;
  currentWave = 0;
  // Has to precede `GenerateWaves`, whose ranking step reads this sum. A `RankUpCount` of -2 with
  // 3 from the difficulty leaves 1 promotion; a sum of 0 or less leaves none.
  for (ConquerorLevelInfo& wave : level) wave.allRankUpCount = wave.RankUpCount + GetRankUp();
  GenerateWaves(level, group);
  // Until here -1 could stand for no choice; the lookup above has already treated it as easy.
  cDiffMode = std::max(cDiffMode, kEasy);
}

bool ZoneData::IsTactic() {
  ConquerorLevelInfo* next = CurrentLevel();
  return next && next->IsTactic;
}

float ZoneData::GetDifficult() const {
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
  // Each enemy is asked with the plain `zoneMulti`; the difficulties differ only by the factors
  // below. A sum of 1000 gives 200, 220 and 240.
  for (int id : Enemies) sum += GameRS::Ins()->CharacterData->enemies->Get(id).GetPower(zoneMulti);
  auto nearest = [](double value) { return static_cast<int>(std::nearbyint(value)); };
  return {nearest(sum / 5), nearest(sum * 1.1 / 5), nearest(sum * 1.2 / 5)};
}

// Of a wave that is drawn, each template counts for its part.
std::vector<int> ZoneData::GetEnemyKinds() const {
  std::map<int, float> counts;
  auto add = [&counts](const ConquerorWaveData* wave, float part) {
    if (!wave) return;
    for (const LevelEnemyInfo& enemy : wave->Enemies) counts[enemy.Id] += part;
  };
  for (const ConquerorLevelInfo& wave : level) {
    if (wave.Group < 0 || wave.Group >= std::ssize(group)) {
      add(wave.WaveData, 1);
      continue;
    }
    const auto& templates = group[wave.Group].datas;
    // In a group of four templates each adds a quarter per enemy, so an enemy that stands once in
    // all four counts as one, like an enemy of a fixed wave.
    for (const auto& drawn : templates) add(drawn, 1 / static_cast<float>(templates.size()));
  }
  std::vector<int> kinds;
  for (const auto& [id, count] : counts) kinds.push_back(id);
  // The map yields ids in ascending order and the sort is stable, so equally frequent enemies stay
  // ordered by id.
  std::ranges::stable_sort(kinds, std::greater(), [&counts](int id) { return counts[id]; });
  return kinds;
}

Sprite ZoneData::GetBossIcon() const {
  const ConquerorWaveData* last = level.empty() ? nullptr : level.back().WaveData.get();
  if (!last || last->Bosses.empty()) return {};
  return GameRS::Ins()->CharacterData->bosses->Get(last->Bosses[0].Id).icon;
}

std::string ZoneData::GetZoneName() const {
  return Fmt("{0}. {1}", zoneIndex, Language::GetKey(Fmt("zone_name_{0}", zoneIndex), ZoneName));
}

std::string ZoneData::GetZoneDes() const { return Language::GetKey(Fmt("zone_des_{0}", zoneIndex), ZoneDes); }

}  // namespace Vastel
