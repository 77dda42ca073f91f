/*
 * Runs two weekly memberships: purchase, daily claims and bonuses, expiry and saving. Each Club
 * keeps the day it started, and Renew works out from it whether the club is active.
 * EndClubsThatAreOver renews both and passes the result to MonthlyConfigData through ApplyEffects.
 * DailyResetItem does that first and then checks for a new day, on which ResetOnOverDay frees the
 * claims and hands out the bonuses.
 */
#include "shop/clubs/MonthlyClubData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/Noti.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

RECORD(Club, product, rewardDaily, rewardPurchase, energy, quickClaims)
FIELDS(MonthlyClubData, Data, elite, champion, energyId)
DOT_CONDITION(WeeklyClubOpenCondition, GameRS::Ins()->MonthlyClub->Unlockable())
DOT_CONDITION(WeeklyClubNotiCondition, GameRS::Ins()->MonthlyClub->Claimable())

namespace {

constexpr int kClubDays = 7;

}  // namespace

int64_t Club::GetLifePack() const {
  // The seconds gone today less those of the days left, today included. At 06:00 with two days
  // left that is 21600 - 172800 = -151200, or 42 hours to go.
  return DeviceTime::SecondsOfDay() - int64_t{DayStamp(start).DaysLeftForSure(kClubDays)} * Constant::DayToSecond;
}

// Only a server's date ends a membership or brings one back.
void Club::Renew() {
  if (!RM::Instance()->Confirmed) return;
  // An active club without a start day begins its week now.
  if (actived && !start.IsSet()) start.Begin();
  // A club started on day 100 runs through day 106 and is over on day 107. This can also set the
  // flag again.
  if (start.IsSet()) actived = start.DaysPassed() < kClubDays;
}

void Club::Load(const Json& node, const char* endKey) {
  const DayStamp end = DayStamp::OfTicks(JK::GetLong(node, endKey, 0));
  // The save holds the end, so the start is counted back: 107 gives 100. LifeEnd does the reverse,
  // and 0 stands for an unset day both ways.
  start = end.IsSet() ? DayStamp::Of(end.Number() - kClubDays) : DayStamp();
}

int64_t Club::LifeEnd() const { return start.IsSet() ? DayStamp::Of(start.Number() + kClubDays).Ticks() : 0; }

void Club::Claim() {
  if (!Claimable()) return;
  // Set before the grant, so that anything asking Claimable() meanwhile finds the day used up.
  dailyClaimed = true;
  Grant({rewardDaily});
}

bool MonthlyClubData::Unlockable() const {
  constexpr int kLevel = 7, kZone = 2, kPlays = 2;  // level and zone count from 0
  // One of three conditions is enough: the level, a zone beyond index 2, or two plays in that
  // zone. The zone itself is looked up only if the first two fail.
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  return GameRS::Ins()->Profile->currentLv >= kLevel || campaign->UZ > kZone ||
         campaign->Zones.at(kZone).NumberPlay >= kPlays;
}

void MonthlyClubData::Buy(Club& club, Callback<> bought) {
  if (club.actived) return;
  // The membership begins when Purchase runs this, not when Buy is called. The club is captured by
  // reference and so has to outlive the purchase.
  const auto join = [this, &club] {
    club.actived = true;
    club.start.Begin();
    ApplyEffects();
    GameRS::Ins()->Afk->AddcurrentClaimEnergy(club.quickClaims);
    // A copy, so that the energy added below does not pile up in the club's own list.
    std::vector<ItemClaim> rewards = club.rewardPurchase;
    rewards.emplace_back(energyId, club.energy);
    return rewards;
  };
  Purchase(*club.product, join, bought);
}

void MonthlyClubData::DailyResetItem() {
  // Comes first, so that a club that has run out gets no bonus for the new day.
  EndClubsThatAreOver();
  CheckReset(renewed_, 1);
}

void MonthlyClubData::ResetOnOverDay() {
  // Moved on before the bonuses, so that a save made while they are added already counts the day
  // as done.
  renewed_.SetToday();
  elite.dailyClaimed = champion.dailyClaimed = false;
  GiveDailyBonus(elite);
  GiveDailyBonus(champion);  // last: its energy may be saved at once
}

void MonthlyClubData::GiveDailyBonus(const Club& club) const {
  if (!club.actived) return;
  GameRS::Ins()->Afk->AddcurrentClaimEnergy(club.quickClaims);
  if (club.energy > 0) GameRS::Ins()->Inv->Add(energyId, club.energy);
}

void MonthlyClubData::EndClubsThatAreOver() {
  const bool hadChampion = champion.actived;
  elite.Renew();
  champion.Renew();
  ApplyEffects();
  // Only the champion club sets the energy bonus, so a change of the elite club is not reported.
  // Sent after ApplyEffects, so that listeners find the new value.
  if (hadChampion != champion.actived) Dispatch(EventKey::EnergyChanged);  // the bar shows the cap
}

void MonthlyClubData::ApplyEffects() const {
  MonthlyConfigData* effects = GameRS::Ins()->ConfigData;
  effects->SetMonthlyEnergyBonus(champion.actived);
  effects->SetAdsMonthlyClub(champion.actived);
  effects->SetAfkMonthlyClub();
  effects->SetMaxAfkQuickReward();
}

Json MonthlyClubData::SavePeriod() { return {{"edc", int{elite.dailyClaimed}}, {"cdc", int{champion.dailyClaimed}}}; }

void MonthlyClubData::LoadPeriod(const Json& node) {
  // The keys match those in Save2Json, so this reads a full save as well as a period's.
  elite.dailyClaimed = JK::Get(node, "edc", 0) == 1;
  champion.dailyClaimed = JK::Get(node, "cdc", 0) == 1;
}

void MonthlyClubData::LoadFJson(const Json& node) {
  elite.Load(node, "kle");
  champion.Load(node, "klc");
  renewed_ = DayStamp::OfTicks(JK::GetLong(node, "kct", 0));
  // Loaded beside the dates, because Renew leaves the flag as it is until the date is confirmed.
  elite.actived = JK::Get(node, "ea", 0) == 1;
  champion.actived = JK::Get(node, "cc", 0) == 1;
  LoadPeriod(node);
  unlocked = JK::Get(node, "u", 0) == 1;
  EndClubsThatAreOver();  // before the AFK earnings count the day's quick rewards
}

Json MonthlyClubData::Save2Json() {
  return {{"kle", elite.LifeEnd()},
          {"klc", champion.LifeEnd()},
          {"kct", renewed_.Ticks()},
          {"ea", int{elite.actived}},
          {"cc", int{champion.actived}},
          {"edc", int{elite.dailyClaimed}},
          {"cdc", int{champion.dailyClaimed}},
          {"u", int{unlocked}}};
}

}  // namespace Vastel
