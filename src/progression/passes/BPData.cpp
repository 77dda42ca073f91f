#include "progression/passes/BPData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "framework/widgets/Noti.h"
#include "online/RemoteSystem.h"

namespace Vastel {

FIELDS(BPData, PassData)
DOT_CONDITION(BattlePassOfferedCondition, GameRS::Ins()->BattlePass->IsOffered())

namespace {

constexpr int kBadge = ConstantItemID::DailyBadge;
constexpr int kSeasonOfOldSaves = 3;

int Badges() { return GameRS::Ins()->Inv->GetAmount(kBadge); }

BattlePassRemote RemoteSeason() {
  if (RemoteSystem::Initialized()) return RemoteSystem::Instance()->battlepass;
  BattlePassRemote unknown;
  unknown.Load(Json());
  return unknown;
}

}  // namespace

int BPData::CardId() const { return ConstantItemID::CardOf(RemoteSeason().Id); }

void BPData::Purchase() {
  Refresh();  // or the purchase would be cleared with the last season
  PassData::Purchase();
  Dispatch(EventKey::BattlePassChanged);
}

// ---- The season

bool BPData::OverTime() const {
  const BattlePassRemote season = RemoteSeason();
  return season.IsTimeOut() || season.Season < currentSeason;
}

int BPData::GetRemainDay() const {
  BattlePassRemote season = RemoteSeason();
  const int64_t passed = RM::Instance()->RealTime.DayNumber() - season.GetStartTime().DayNumber();
  return passed < 0 ? 0 : static_cast<int>(std::max<int64_t>(season.GetTimeLife() - passed + 1, 0));
}

bool BPData::IsOffered() const { return Runs() || ((level > 0 || purchased) && Claimable()); }

void BPData::Refresh() {
  const int season = RemoteSeason().Season;
  if (season < currentSeason) return;  // a missed fetch tells nothing about the season that is played
  if (season > currentSeason || OverTime()) PayBonusGem();
  if (season > currentSeason) StartSeason(season);
}

void BPData::ResetData() {
  bonusGem = 0;
  StartSeason(kSeasonOfOldSaves);
}

void BPData::PayBonusGem() {
  const int gems = std::exchange(bonusGem, 0);
  if (gems == 0 || !purchased) return;
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);  // they would count again, were the clock set back
  GameRS::Ins()->Inv->Add(ConstantItemID::GemId, gems);
}

void BPData::StartSeason(int season) {
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);
  currentSeason = season;
  purchased = false;
  level = 0;
  LoadClaims(Json());
}

// ---- Levels

void BPData::CheckLevelUp() {
  constexpr int kGemsForABadge = 2;
  Refresh();
  if (OverTime()) return;
  while (!IsMax() && Badges() >= GetNeed()) {
    const int need = GetNeed();
    level++;
    GameRS::Ins()->Inv->Remove(kBadge, need);
  }
  if (IsMax()) bonusGem = ToAmount(int64_t{kGemsForABadge} * Badges());
}

int BPData::GetNeed() const { return rows.at(ShownLevel() - 1).expToUpLevel; }

float BPData::Ratio() const {
  return OnOverTime() || IsMax() ? 1 : static_cast<float>(Badges()) / static_cast<float>(GetNeed());
}

std::string BPData::RatioString() const {
  if (OnOverTime()) return Language::GetKey("uibattlepass_eventend", "Event ended");
  return IsMax() ? Language::GetKey("uibattlepass_max", "Max") : Fmt("{0}/{1}", Badges(), GetNeed());
}

int BPData::GemToUnlock() const {
  constexpr float kWholeLevel = 150;
  return static_cast<int>(std::max(1 - Ratio(), 0.0f) * kWholeLevel);
}

bool BPData::BuyLevel() {
  const int price = GemToUnlock();
  if (!CanUnlockLevel() || GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId) < price) return false;
  GameRS::Ins()->Inv->Remove(ConstantItemID::GemId, price);
  UnlockLevel();
  SaveNow();
  Dispatch(EventKey::BattlePassChanged);
  return true;
}

void BPData::UnlockLevel() {
  level++;
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);
}

// ---- The save

void BPData::LoadFJson(const Json& node) {
  purchased = JK::Get(node, "ipc", false);
  level = std::max(std::min(JK::Get(node, "lv", 0), TopLevel()), 0);
  bonusGem = std::max(JK::Get(node, "gb", 0), 0);
  currentSeason = JK::Get(node, "q2", kSeasonOfOldSaves);
  LoadClaims(node);
  for (size_t row = OpenRows(); row < rows.size(); row++) rows[row].freeClaimed = rows[row].paidClaimed = false;
  Refresh();
}

Json BPData::Save2Json() {
  const DateTime start = RemoteSeason().GetStartTime();
  Json node = {{"d", start.DayOfYear}, {"y", start.Year}, {"ipc", purchased},
               {"lv", level},          {"gb", bonusGem},  {"q2", currentSeason}};
  SaveClaims(node, OpenRows());
  return node;
}

}  // namespace Vastel
