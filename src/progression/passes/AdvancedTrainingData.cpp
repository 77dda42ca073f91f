/*
 * Keeps a seven-day training pass for one chosen SSR card. Fulfilled missions pay points into the
 * inventory through ATPointMissionData::Up, and CheckLevelUp spends them on levels, which open the
 * rows of the pass. An idSSR of 0 means that no unit is chosen, and loading an empty period
 * returns to that state. LoadFJson restores the save first, then hands the period to the Almanac
 * with callbacks to save, load and reset it, and settles the purchase last.
 */
#include "progression/passes/AdvancedTrainingData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(AdvancedTrainingData, PassData)
FIELDS(ATPointMissionData, MissionItemDataBase)
FIELDS(AdvancedTrainingMissionData, Data, datas)

DOT_CONDITION(AdvancedTrainningNotiCondition, GameRS::Ins()->AdvancedTraining->Claimable())
DOT_CONDITION(AdvancedTrainingUnlockedCondition, GameRS::Ins()->AdvancedTraining->unlocked)

namespace {

// Registers the way to open the training at static initialisation, so code that knows only Links
// can reach it; the comma expression gives the constant its value.
[[maybe_unused]] const bool trainingLinked = (
    Links().showAdvancedTraining = [] { GameRS::Ins()->AdvancedTraining->ShowAdvancedTraning(); }, true);

int TrainingPoints() { return GameRS::Ins()->Inv->GetAmount(ConstantItemID::ATPoint); }

}  // namespace

void AdvancedTrainingData::UnlockAssign() {
  constexpr int kFromLevelIndex = 9;
  constexpr size_t kOwnedSSR = 2;
  const CardCollectionData* cards = GameRS::Ins()->Cards;
  const auto isSSR = [](const Ref<CardData>& card) { return card && card->rarity == CardRarity::SSR; };
  // currentLv counts from 0, so 9 is level 10. It also takes two owned SSR cards and an SSR among
  // the current cards. Nothing here sets unlocked back to false, so changing cards later doesn't
  // lock the training again.
  if (GameRS::Ins()->Profile->currentLv >= kFromLevelIndex &&
      cards->GetCards(CardRarity::SSR, /*onlyOwn=*/true).size() >= kOwnedSSR &&
      std::ranges::any_of(cards->GetCurrentCard(), isSSR))
    unlocked = true;
}

void AdvancedTrainingData::ShowAdvancedTraning() {
  PopupHUD::Instance()->ShowNamed(idSSR == 0 ? "AdvancedTrainingStart" : "AdvancedTraining");
}

void AdvancedTrainingData::SetUnitTraining(int id) {
  idSSR = id;
  start_.Begin();
  forNextToo = false;
  SaveNow();
}

CardData* AdvancedTrainingData::GetCardData() const { return GameRS::Ins()->Cards->GetCard(idSSR); }

int AdvancedTrainingData::GetRemainDay() const { return idSSR == 0 ? 0 : DayStamp(start_).DaysLeftForSure(kLifeTime); }

// A chosen unit whose start date isn't set yet counts as running.
bool AdvancedTrainingData::RunsToday() const {
  return idSSR != 0 && (!start_.IsSet() || DayStamp(start_).DaysLeft(kLifeTime) > 0);
}

// ---- Points and levels

void AdvancedTrainingData::AddPoints(int points) {
  GameRS::Ins()->Inv->Add(ConstantItemID::ATPoint, points);
  CheckLevelUp();
}

void AdvancedTrainingData::CheckLevelUp() {
  while (TrainingPoints() >= GetNeed(level)) {
    // Read before the level rises, or the price of the next level would be charged. With enough
    // rows, 115 points at level 1 pay 50 and then 60, which leaves level 3 with 5 of 70.
    const int need = GetNeed(level);
    level = std::min(level + 1, TopLevel());
    GameRS::Ins()->Inv->Remove(ConstantItemID::ATPoint, need);
    Dispatch(EventKey::OnCloseAdvancedTraining);
    if (IsMax()) return;
  }
}

std::string AdvancedTrainingData::GetProgess() const {
  return IsMax() ? Language::GetKey("uitraining_max", "MAX") : Fmt("{0}/{1}", TrainingPoints(), GetNeed(level));
}

float AdvancedTrainingData::GetProgessFloat() const {
  return IsMax() ? 1 : static_cast<float>(TrainingPoints()) / static_cast<float>(GetNeed(level));
}

void ATPointMissionData::Up(int payload) {
  AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  if (!training->unlocked || payload < 0) return;
  pointProgress = ToAmount(int64_t{pointProgress} + payload);
  if (pointProgress < pointTarget) return;
  pointProgress = 0;
  // Pays per unit of payload: with a target of 1, a payload of 3 and a reward of 5 add 15.
  training->AddPoints(ToAmount(int64_t{payload} * reward.amount));
}

// ---- The save

void AdvancedTrainingData::LoadFJson(const Json& node) {
  forNextToo = JK::Get(node, "nxt", false);
  unlocked = JK::Get(node, "q2", 0) == 1;
  showUp = JK::Get(node, "q3", 0) == 1;
  LoadTraining(node);
  if (idSSR != 0 && !start_.IsSet()) start_.Begin();
  const bool begun = idSSR == 0 || start_.IsSet();
  const Period period{PeriodName(), [this] { return SavePeriod(); }, [this](const Json& saved) { LoadPeriod(saved); },
                      [this] { ResetOnOverDay(); }, /*isWorkedFor=*/true};
  // A training whose start date is still unset after Begin skips the turn, as there is no date to
  // measure its seven days from.
  if (RM::Instance()->Confirmed && begun) GameRS::Ins()->Almanac->Turn(start_, kLifeTime, period);
  if (idSSR == 0) LoadPeriod(Json());
  SettlePurchase();
}

// A training that was begun under a date still to come takes the place of the one that ends.
void AdvancedTrainingData::ResetOnOverDay() {
  Almanac* almanac = GameRS::Ins()->Almanac;
  const int64_t tomorrow = DayStamp::Today().Number() + 1;
  const auto next = almanac->IsDoubtful() ? std::nullopt : almanac->Recall(PeriodName(), tomorrow, INT64_MAX);
  // An empty state sets the points to 0, the level to 1 and the unit to none.
  LoadPeriod(next ? next->state : Json());
  // Must follow LoadPeriod, which overwrites start_ with the saved date.
  if (next) start_.SetToday();
}

Json AdvancedTrainingData::SavePeriod() {
  Json node = Save2Json();
  // Points live in the inventory and not in Save2Json, so a stored period has to carry them
  // itself.
  node["a"] = TrainingPoints();
  return node;
}

void AdvancedTrainingData::LoadPeriod(const Json& node) {
  GameRS::Ins()->Inv->SetAmount(ConstantItemID::ATPoint, JK::Get(node, "a", 0));
  LoadTraining(node);
}

void AdvancedTrainingData::LoadTraining(const Json& node) {
  level = std::clamp(JK::Get(node, "lv", 1), 1, TopLevel());
  idSSR = JK::Get(node, "ssr", 0);
  // A card id that the collection doesn't know counts as no unit, since the training popup reads
  // the unit's name through GetCardData.
  if (idSSR != 0 && !GetCardData()) idSSR = 0;
  start_.Load(node, "y", "d");
  LoadTracks(node);
}

Json AdvancedTrainingData::Save2Json() {
  Json node = {{"d", start_.day},     {"y", start_.year},  {"lv", level},
               {"q2", int{unlocked}}, {"q3", int{showUp}}, {"ssr", idSSR}};
  SaveTracks(node, rows.size());
  return node;
}

// They never rest as fulfilled or taken; a save that says so would stop them for good.
void AdvancedTrainingMissionData::LoadFJson(const Json& node) {
  LoadMissions(datas, node);
  // The test is against the target or more, so progress of 8 with a target of 5 starts again too.
  for (const auto& mission : datas)
    if (mission->pointProgress >= mission->pointTarget) mission->ResetData();
  AssignMissions(datas);
}

Json AdvancedTrainingMissionData::Save2Json() {
  Json node = Json::object();
  SaveMissions(datas, node);
  return node;
}

}  // namespace Vastel
