#include "shop/clubs/MonthlyClubData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SavedTicks.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/Noti.h"
#include "modes/story/ConquerorData.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

RECORD(Club, product, rewardDaily, rewardPurchase, energy, quickClaims)
FIELDS(MonthlyClubData, Data, elite, champion, energyId)
DOT_CONDITION(WeeklyClubOpenCondition, GameRS::Ins()->MonthlyClub->Unlockable())
DOT_CONDITION(WeeklyClubNotiCondition, GameRS::Ins()->MonthlyClub->Claimable())

int64_t Club::GetLifePack() const {
  const int64_t end = FromTicks(lifeEnd);
  return DeviceTime::LocalSeconds() - (end - end % Constant::DayToSecond);
}

void Club::Claim() {
  if (!Claimable()) return;
  dailyClaimed = true;
  Grant({rewardDaily});
}

bool MonthlyClubData::Unlockable() const {
  constexpr int kLevel = 7, kZone = 2, kPlays = 2;  // level and zone count from 0
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  return GameRS::Ins()->Profile->currentLv >= kLevel || campaign->UZ > kZone ||
         campaign->Zones.at(kZone).NumberPlay >= kPlays;
}

void MonthlyClubData::Buy(Club& club, Callback<> bought) {
  constexpr int kDays = 7;
  if (club.actived) return;
  const auto join = [this, &club] {
    club.actived = true;
    club.lifeEnd = ToTicks(DeviceTime::LocalSeconds() + kDays * Constant::DayToSecond);
    ApplyEffects();
    GameRS::Ins()->Afk->AddcurrentClaimEnergy(club.quickClaims);
    std::vector<ItemClaim> rewards = club.rewardPurchase;
    rewards.emplace_back(energyId, club.energy);
    return rewards;
  };
  Purchase(*club.product, join, bought);
}

void MonthlyClubData::DailyResetItem() {
  EndClubsThatAreOver();
  const DateTime& now = RM::Instance()->RealTime;
  if (currentTime > 0 && DateTime::FromSeconds(FromTicks(currentTime)).Day == now.Day) return;
  currentTime = ToTicks(now.Seconds());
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
  const bool wasChampion = champion.actived;
  for (Club* club : {&elite, &champion}) {
    if (club->GetLifePack() < 0) continue;
    club->actived = false;
    club->lifeEnd = 0;
  }
  ApplyEffects();
  if (wasChampion && !champion.actived) Dispatch(EventKey::EnergyChanged);  // the bar shows the cap
}

void MonthlyClubData::ApplyEffects() const {
  MonthlyConfigData* effects = GameRS::Ins()->ConfigData;
  effects->SetMonthlyEnergyBonus(champion.actived);
  effects->SetAdsMonthlyClub(champion.actived);
  effects->SetAfkMonthlyClub();
  effects->SetMaxAfkQuickReward();
}

void MonthlyClubData::LoadFJson(const Json& node) {
  elite.lifeEnd = JK::GetLong(node, "kle", 0);
  champion.lifeEnd = JK::GetLong(node, "klc", 0);
  currentTime = JK::GetLong(node, "kct", 0);
  elite.actived = JK::Get(node, "ea", 0) == 1;
  champion.actived = JK::Get(node, "cc", 0) == 1;
  elite.dailyClaimed = JK::Get(node, "edc", 0) == 1;
  champion.dailyClaimed = JK::Get(node, "cdc", 0) == 1;
  unlocked = JK::Get(node, "u", 0) == 1;
  EndClubsThatAreOver();  // before the AFK earnings count the day's quick rewards
}

Json MonthlyClubData::Save2Json() {
  return {{"kle", elite.lifeEnd},
          {"klc", champion.lifeEnd},
          {"kct", currentTime},
          {"ea", int{elite.actived}},
          {"cc", int{champion.actived}},
          {"edc", int{elite.dailyClaimed}},
          {"cdc", int{champion.dailyClaimed}},
          {"u", int{unlocked}}};
}

}  // namespace Vastel
