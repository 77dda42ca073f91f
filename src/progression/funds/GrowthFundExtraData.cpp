/*
 * Decides which steps of the nine funds can be taken, pays their gems and saves what is owned and
 * claimed. The profile level is stored from 0, so it is compared with LevelUnlock as level + 1.
 * InSavedOrder is the single list of the funds: the save takes its keys p1 to p9 from it, and
 * FundsOf cuts the tabs out of it. LoadFJson gives Claimed its size, so a load or a Reload has to
 * come before a step can be claimed.
 */
#include "progression/funds/GrowthFundExtraData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Noti.h"
#include "progression/funds/BuyAccess.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

RECORD(GrowthFundExtraItemData, PackName, keyPackName, product, Sale, LevelUnlock, RewardAmount)
FIELDS(GrowthFundExtraData, Data, free1, free2, free3, fund1, fund2, fund3, fund4, fund5, fund6)

DOT_CONDITION(GrowthFundExtraNotiCondition, GameRS::Ins()->GrowthFund->Notiable())

// ---- One fund

int GrowthFundExtraItemData::StepsReached() const {
  // The search finds the first unlock level above the player's, and its position is the number of
  // steps reached. With unlock levels 5, 10 and 20 and a stored level of 9, it looks for 10 and
  // returns 2. LevelUnlock has to be rising for this.
  const int level = GameRS::Ins()->Profile->currentLv + 1;
  return static_cast<int>(std::ranges::upper_bound(LevelUnlock, level) - LevelUnlock.begin());
}

bool GrowthFundExtraItemData::Claimable(size_t index) const {
  return Claimable(index, GameRS::Ins()->Profile->currentLv);
}

bool GrowthFundExtraItemData::Claimable(size_t index, int levelIndex) const {
  // Claimed is as long as the shorter of the two lists once loaded, so this one check of the index
  // covers LevelUnlock here and RewardAmount in Claim.
  return purchased && index < Claimed.size() && !Claimed[index] && levelIndex + 1 >= LevelUnlock[index];
}

bool GrowthFundExtraItemData::Claim(size_t index) {
  if (!Claimable(index)) return false;
  Claimed[index] = 1;
  Grant({{ConstantItemID::GemId, RewardAmount[index]}});
  return true;
}

bool GrowthFundExtraItemData::Notiable() const {
  for (size_t index = 0; index < Claimed.size(); index++)
    if (Claimable(index)) return true;
  return false;
}

void GrowthFundExtraItemData::Buy(Callback<> bought) {
  if (!purchased) BuyAccess(*product, purchased, bought);
}

void GrowthFundExtraItemData::LoadFJson(const Json& node) {
  purchased = IsFree() || JK::Get(node, "ipc", 0) == 1;
  Claimed.resize(std::min(LevelUnlock.size(), RewardAmount.size()));
  for (size_t i = 0; i < Claimed.size(); i++) Claimed[i] = JK::At(JK::List(node, "c"), i, 0) != 0;
}

// ---- All of them

GrowthFundExtraData::Tab GrowthFundExtraData::FundsOf(size_t tab) {
  // Tab 1 gets entries 1, 5 and 6, which are free2, fund3 and fund4.
  const auto funds = InSavedOrder();
  return {funds[tab], funds[kTabs + 2 * tab], funds[kTabs + 2 * tab + 1]};
}

bool GrowthFundExtraData::IsOpen(size_t tab) const {
  constexpr int kFromLevel[kTabs] = {1, 35, 65};
  return GameRS::Ins()->Profile->currentLv + 1 >= kFromLevel[tab];
}

bool GrowthFundExtraData::Notiable(size_t tab) {
  return std::ranges::any_of(FundsOf(tab), &GrowthFundExtraItemData::Notiable);
}

bool GrowthFundExtraData::Notiable() { return std::ranges::any_of(InSavedOrder(), &GrowthFundExtraItemData::Notiable); }

size_t GrowthFundExtraData::TabToShow() {
  size_t tab = 0;
  while (!Notiable(tab) && tab + 1 < kTabs && IsOpen(tab + 1)) tab++;
  return tab;
}

std::array<GrowthFundExtraItemData*, 9> GrowthFundExtraData::InSavedOrder() {
  // The place in this list becomes the key in the save, so another order would give the player's
  // progress to other funds.
  return {&free1, &free2, &free3, &fund1, &fund2, &fund3, &fund4, &fund5, &fund6};
}

void GrowthFundExtraData::Reload() { LoadFJson(Json()); }

void GrowthFundExtraData::LoadFJson(const Json& node) {
  int number = 0;
  for (GrowthFundExtraItemData* fund : InSavedOrder()) fund->LoadFJson(JK::Get(node, Fmt("p{0}", ++number).c_str()));
}

Json GrowthFundExtraData::Save2Json() {
  Json node = Json::object();
  int number = 0;
  for (const GrowthFundExtraItemData* fund : InSavedOrder())
    node[Fmt("p{0}", ++number)] = {{"ipc", int{fund->purchased}}, {"c", fund->Claimed}};
  return node;
}

}  // namespace Vastel
