/*
 * Keeps the tower's progress between battles and moves it in and out of the save document. For a
 * battle, SetTeam stores both teams and readies the left one, then StartStage takes a ticket,
 * saves and starts the fight. After a win, RecordWin raises the stage's record, may unlock the
 * next stage and may allow the squads to be kept. LoadFJson restores the same state within its
 * limits, then deals with the season and the day's tickets, which need the loaded dates.
 */
#include "modes/tower/TowerModeData.h"

#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "modes/WaveMode.h"

namespace Vastel {

RECORD(TowerTotalRewardItem, Progress, Rewards)
RECORD(TowerTotalRewardData, Datas)
FIELDS(TowerModeData, Data, stages1, lifeTime, RewardData)

namespace {

// The cut at kSlots keeps a longer saved list from making an oversized team. Zeros may stay in the
// result; the start popup strips them from its own copies.
TowerModeData::Team LoadTowerTeam(const Json& list) {
  TowerModeData::Team team;
  for (size_t i = 0; i < list.size() && i < CardCollectionData::kSlots; i++) team.push_back(JK::At(list, i, 0));
  return team;
}

}  // namespace

// ---- Squads

void TowerSquadInfo::SaveTeam(bool isTeam1) {
  // A reference, so the capture lands in the stored hall. The cap has to follow the capture: 9
  // captured slots are kept as 8.
  SaveSquadData::UnitSave& squad = Hall(isTeam1);
  squad.Capture();
  squad.maxSlot = std::min(squad.maxSlot, kMostSlots);
  squad.crystal = 0;  // a kept squad comes instead of them
}

void TowerSquadInfo::LoadFJson(const Json& node) {
  // The default of 3 slots is for a tower with no squad node at all; a node that merely lacks its
  // slot counts gets 0. The clamp then holds either hall to 0 to 8, so a saved 12 becomes 8.
  const int missingSlots = JK::Exist(node) ? 0 : 3;
  *this = {};
  left.maxSlot = std::clamp(JK::Get(node, "c1", missingSlots), 0, kMostSlots);
  right.maxSlot = std::clamp(JK::Get(node, "c2", missingSlots), 0, kMostSlots);
  left.LoadUnits(JK::List(node, "i1"), JK::List(node, "h1"));
  right.LoadUnits(JK::List(node, "i2"), JK::List(node, "h2"));
}

// In the keys, 1 is the left hall and 2 the right, as LoadFJson reads them. Crystals are not
// written.
Json TowerSquadInfo::Save2Json() const {
  return {{"c1", left.maxSlot},      {"c2", right.maxSlot},   {"i1", left.SaveBoard()},
          {"i2", right.SaveBoard()}, {"h1", left.SaveTray()}, {"h2", right.SaveTray()}};
}

// ---- Milestones

int TowerTotalRewardData::Reached(int lives) const {
  // With thresholds of 3, 6 and 9, 7 lives give 2. Callers use this count as the end index for
  // Claim, so Datas must be in ascending order of Progress.
  return static_cast<int>(std::ranges::count_if(Datas, [lives](auto& item) { return lives >= item.Progress; }));
}

// With ClaimIndex 1 and index 3, this pays milestones 1 and 2 in a single grant and leaves
// ClaimIndex at 3. An index that is not above ClaimIndex pays nothing.
void TowerTotalRewardData::Claim(int index) {
  std::vector<ItemClaim> all;
  for (; ClaimIndex < index; ClaimIndex++)
    for (const ItemClaim& claim : Datas.at(ClaimIndex).Rewards) all.push_back(claim);
  if (!all.empty()) Grant(all);
}

// ---- What the screens ask

// With the fifth zone, or the fifteenth wave of the fourth.
bool TowerModeData::Unlockable() const {
  // Zones is indexed from 0, so 3 is the fourth.
  constexpr int kZone = 3, kWaves = 15;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  return campaign->UZ > kZone || (campaign->UZ == kZone && campaign->Zones.at(kZone).highestWave >= kWaves);
}

// The half step puts the bar in the middle of the unlocked stage's share: with 5 stages it runs
// from 0.1 to 0.9. There must be at least one stage.
float TowerModeData::GetProgress() const {
  return (static_cast<float>(unlockedStage) + 0.5f) / static_cast<float>(stages1.size());
}

// Counts up to and including the unlocked stage, so a record on a locked stage adds nothing to the
// score.
int TowerModeData::GetAllCore() const {
  int lives = 0;
  for (int i = 0; i <= unlockedStage; i++) lives += stages1.at(i).highCore;
  return lives;
}

// ---- A battle

bool TowerModeData::Pay() {
  if (!EnoughTicket()) return false;
  currentTicket--;
  return true;
}

bool TowerModeData::InTeam(int id) const {
  return std::ranges::count(team1, id) > 0 || std::ranges::count(team2, id) > 0;
}

// The left hall's cards are made ready here; the right hall needs its own call to SetTeamUsing.
void TowerModeData::SetTeam(const Team& t1, const Team& t2) {
  team1 = t1;
  team2 = t2;
  SetTeamUsing(/*isTeam1=*/true);
}

void TowerModeData::SetTeamUsing(bool isTeam1) {
  // An id without a card is skipped, so `team` can be shorter than the id list, or empty.
  team.clear();
  for (int id : isTeam1 ? team1 : team2)
    if (CardData* card = GameRS::Ins()->Cards->GetCard(id)) team.push_back(card);
}

CardData* TowerModeData::GetCard() const { return RandomHelper::RandomInCollection(team); }

void TowerModeData::StartStage() {
  // The battle check comes first, so a second start during a battle costs no ticket.
  if (SceneLoader::Instance()->IsBattleUnderWay() || !Pay()) return;
  // Withdrawn before the save below, so the offer lasts for one entry only. KeepSquad stays as it
  // is for the battle that starts now.
  CanKeepSquad = false;
  Dispatch(EventKey::MissionPlayGameMode2or3);
  Dispatch(EventKey::MissionPlayGameMode3);
  SaveNow();
  StartBattle(GameMode::Tower);
}

// A win with any number of lives can unlock the next stage, but only one with all 3 allows the
// squads to be kept.
void TowerModeData::RecordWin(int lives) {
  CStage().SetHigh(lives);
  UpStage();
  if (lives == TowerStageData::kLives) CanKeepSquad = true;
  DispatchWin(lives);
}

void TowerModeData::UpStage() {
  // Only a win on the furthest stage opens another: with both at 2, stage 3 opens, while replaying
  // stage 1 changes nothing. The last stage has nothing after it.
  if (currentStage == unlockedStage && currentStage < LastStage()) unlockedStage++;
}

void TowerModeData::DispatchWin(int lives) const {
  const bool flawless = lives == TowerStageData::kLives;
  if (currentStage == 0 && flawless) Dispatch(EventKey::Mission3StarStage1);
  if (currentStage == 1 && flawless) Dispatch(EventKey::Mission2StarStage2);
  // The index counts from 0, so this is the third stage, where any win is enough.
  if (currentStage == 2) Dispatch(EventKey::MissionClearStage3);
}

// ---- Days and seasons

void TowerModeData::ResetOnOverDay() {
  // Tickets are set to the full number, not added, so unused ones do not pile up.
  refilledOn.SetToday();
  currentTicket = kTickets;
}

void TowerModeData::StartSeason() {
  seasonStart.SetToday();
  ResetOnOverDay();
  currentStage = unlockedStage = RewardData.ClaimIndex = 0;
}

// ---- The save document

void TowerModeData::LoadPeriod(const Json& node) { currentTicket = std::clamp(JK::Get(node, "ct", 0), 0, kTickets); }

// The stages must be in stages1 before this runs, since LastStage bounds the clamps below.
void TowerModeData::LoadFJson(const Json& node) {
  constexpr int kFirstYear = 2022, kLastYear = 9999, kLongestYear = 366;
  season = JK::Exist(node) ? JK::Get(node, "i", 0) : 1;
  seasonStart = {std::min(JK::Get(node, "y", 0), kLastYear), std::clamp(JK::Get(node, "d", 0), 0, kLongestYear)};
  const DayStamp today = DayStamp::Today();
  refilledOn.day = JK::Get(node, "r", 0);
  // If the saved day is 360 and today is day 5, the refill was last year; a saved day 3 would be
  // this year.
  const int likelyYear = today.year - (refilledOn.day > today.day ? 1 : 0);  // older saves lack "ry"
  refilledOn.year = JK::Get(node, "ry", likelyYear);
  LoadPeriod(node);
  unlockedStage = std::clamp(JK::Get(node, "ul", 0), 0, LastStage());
  // Clamped to unlockedStage, so that one has to be loaded first.
  currentStage = std::clamp(JK::Get(node, "c", 0), 0, unlockedStage);
  KeepSquad = CanKeepSquad = JK::Get(node, "st", false);
  // The upper bound is the size itself, because this is a count: equal to it, all milestones are
  // claimed.
  RewardData.ClaimIndex = std::clamp(JK::Get(node, "cls", 0), 0, static_cast<int>(RewardData.Datas.size()));
  SquadInfo.LoadFJson(JK::Get(node, "sq"));
  SetTeam(LoadTowerTeam(JK::List(node, "i1")), LoadTowerTeam(JK::List(node, "i2")));
  const Json& stages = JK::List(node, "ps");
  // Runs over the designed stages, so surplus saved entries are ignored and a stage without one
  // loads from an empty node.
  for (size_t i = 0; i < stages1.size(); i++) stages1[i].LoadData(i < stages.size() ? stages[i] : Json());

  if (!JK::Exist(node)) {
    SquadInfo = {};
    return StartSeason();
  }
  // The year was limited only from above so far; a year before 2022 is replaced here, together
  // with its day.
  if (seasonStart.year < kFirstYear) seasonStart = {kFirstYear, DayStamp::Today().day};
  const Period period{"TowerSeason", [this] { return Save2Json(); }, [this](const Json& saved) { LoadFJson(saved); },
                      [this] { StartSeason(); }, /*isWorkedFor=*/true};
  // A first season is never turned, however old it is.
  if (season > 1 && RM::Instance()->Confirmed) GameRS::Ins()->Almanac->Turn(seasonStart, lifeTime, period);
  // Comes last, because a refill made before LoadPeriod would be overwritten by the saved ticket
  // count.
  Refresh();
}

Json TowerModeData::Save2Json() {
  Json node = {
      {"i", season},       {"d", seasonStart.day},         {"r", refilledOn.day},        {"y", seasonStart.year},
      {"c", currentStage}, {"ul", unlockedStage},          {"ct", currentTicket},        {"st", CanKeepSquad},
      {"c1", KeepSquad},   {"cls", RewardData.ClaimIndex}, {"sq", SquadInfo.Save2Json()}};
  if (!team1.empty()) node["i1"] = team1;
  if (!team2.empty()) node["i2"] = team2;
  // Stages are saved by position, without their Index, so reordering stages1 would give a stage
  // the record of another.
  for (const TowerStageData& stage : stages1) node["ps"].push_back(stage.SaveData());
  node["ry"] = refilledOn.year;
  return node;
}

}  // namespace Vastel
