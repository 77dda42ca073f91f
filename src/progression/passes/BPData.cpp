/*
 * Keeps a season's progress in step with the remote values, the badges in the inventory and the
 * save. Refresh settles which season is played: it pays out bonus gems, changes seasons through
 * FollowSeason and settles a purchase, so loading, buying the pass and levelling up all run it.
 * The way to the next level is no field of its own but the number of badges in the inventory,
 * which opening a level uses up. A season that is left goes into the almanac under its number and
 * can be recalled from there.
 */
#include "progression/passes/BPData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/DeviceTime.h"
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

// Works on a copy, so completing the dates leaves the shared remote values as they were. Until the
// remote system is up, an empty node gives the season its defaults.
BattlePassRemote RemoteSeason() {
  BattlePassRemote season;
  if (RemoteSystem::Initialized()) season = RemoteSystem::Instance()->battlepass;
  else season.Load(Json());
  season.GetEndTime();  // sets the dates that the server left open
  return season;
}

bool HasBegun(BattlePassRemote season) { return season.GetStartTime().DayNumber() <= DayStamp::Today().Number(); }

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
  return season.IsTimeOut() && (RM::Instance()->Confirmed || !season.Told);
}

bool BPData::RunsToday() const {
  BattlePassRemote season = RemoteSeason();
  const int64_t today = DateTime::FromSeconds(DeviceTime::LocalSeconds()).DayNumber();
  return HasBegun(season) && !season.IsTimeOut() && today <= season.GetEndTime().DayNumber();
}

int BPData::GetRemainDay() const {
  BattlePassRemote season = RemoteSeason();
  DayStamp start = DayStamp::Of(season.GetStartTime().DayNumber());
  const bool mayRun = RunsToday() || (season.Told && !RM::Instance()->Confirmed);
  // The lower bound of 1 keeps OnOverTime false while the device's clock still lies in the season,
  // or while the season is told but no date is confirmed.
  return std::max(HasBegun(season) ? start.DaysLeft(season.GetTimeLife() + 1) : 0, mayRun ? 1 : 0);
}

bool BPData::IsOffered() const { return Runs() || ((level > 0 || purchased) && Claimable()); }

void BPData::Refresh() {
  const BattlePassRemote season = RemoteSeason();
  if (!season.Told) return;  // a missed fetch tells nothing about the season that is played
  // Pays before FollowSeason, which may replace `purchased` and `bonusGem` with those of another
  // season.
  if (season.Season > currentSeason || OverTime()) PayBonusGem();
  if (season.Season > currentSeason && !HasBegun(season)) return;  // not yet where the player lives
  if (season.Season != currentSeason) FollowSeason(season.Season);
  SettlePurchase();
}

// The number falls when a clock was wrong. The season that it ended comes back then, with what was bought since; one
// that is not known goes on under its true number, once it is clear which clock was wrong.
void BPData::FollowSeason(int season) {
  Almanac* almanac = GameRS::Ins()->Almanac;
  // `bought` has to be read here, because LoadPeriod overwrites `purchased`.
  const bool back = season < currentSeason, bought = back && purchased;
  const auto known = almanac->Recall(PeriodName(), season, season);
  // SavePeriod reads the badges, so this comes before StartSeason or LoadPeriod changes them.
  if (known || !back) almanac->Keep(PeriodName(), {currentSeason, SavePeriod()});
  if (known) LoadPeriod(known->state);
  else if (!back) StartSeason(season);
  else if (almanac->IsSettled()) currentSeason = season;
  purchased |= bought;
}

void BPData::ResetData() {
  // Cleared first, since LoadTracks would otherwise turn it into a purchase of the new season.
  forNextToo = false;
  bonusGem = 0;
  StartSeason(kSeasonOfOldSaves);
}

void BPData::PayBonusGem() {
  // The amount is zeroed even when the pass was not bought, so a second call pays nothing.
  const int gems = std::exchange(bonusGem, 0);
  if (gems == 0 || !purchased) return;
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);  // they would count again, were the clock set back
  GameRS::Ins()->Inv->Add(ConstantItemID::GemId, gems);
}

void BPData::StartSeason(int season) {
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);
  currentSeason = season;
  level = 0;
  // An empty node clears what was claimed and leaves the pass bought only if `forNextToo` is set.
  LoadTracks(Json());
}

// ---- Levels

void BPData::CheckLevelUp() {
  constexpr int kGemsForABadge = 2;
  Refresh();
  if (OverTime()) return;
  while (!IsMax() && Badges() >= GetNeed()) {
    // Read before `level` rises, because GetNeed depends on it. With 25 badges and needs of 10 and
    // 12, two levels open and 3 badges stay.
    const int need = GetNeed();
    level++;
    GameRS::Ins()->Inv->Remove(kBadge, need);
  }
  // Set, not added, as the badges stay in the inventory: 7 of them give 14 gems however often this
  // runs.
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
  // With 30 of 40 badges a quarter of the level is missing: 0.25 * 150 = 37.5, so 37 gems. Badges
  // beyond the need would make the difference negative, hence the bound at 0.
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
  // They have already lowered the price, so they must not count for the next level too.
  GameRS::Ins()->Inv->RemoveAllAmount(kBadge);
}

// ---- The save

Json BPData::SavePeriod() {
  Json node = Save2Json();
  node["a"] = Badges();
  return node;
}

void BPData::LoadPeriod(const Json& node) {
  GameRS::Ins()->Inv->SetAmount(kBadge, JK::Get(node, "a", 0));
  LoadSeason(node);
}

void BPData::LoadSeason(const Json& node) {
  // The outer bound wins when there are no rows: TopLevel is -1 then, and `level` becomes 0.
  level = std::max(std::min(JK::Get(node, "lv", 0), TopLevel()), 0);
  bonusGem = std::max(JK::Get(node, "gb", 0), 0);
  currentSeason = JK::Get(node, "q2", kSeasonOfOldSaves);
  LoadTracks(node);
  // Needs `level` from above: at level 3, rows 0 to 3 keep their flags and the later ones lose
  // them.
  for (size_t row = OpenRows(); row < rows.size(); row++) rows[row].freeClaimed = rows[row].paidClaimed = false;
}

void BPData::LoadFJson(const Json& node) {
  // Must be read before LoadSeason, whose LoadTracks derives `purchased` from it.
  forNextToo = JK::Get(node, "nxt", false);
  LoadSeason(node);
  Refresh();
}

Json BPData::Save2Json() {
  const DateTime start = RemoteSeason().GetStartTime();
  Json node = {{"d", start.DayOfYear}, {"y", start.Year}, {"lv", level}, {"gb", bonusGem}, {"q2", currentSeason}};
  SaveTracks(node, OpenRows());
  return node;
}

}  // namespace Vastel
