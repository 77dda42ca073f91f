/*
 * Runs one day of the cyber market: hands out packs and advertisement rewards, counts them, opens
 * the bar's rewards by that count and saves the result. A take starts in TakeDaily or TakeAds,
 * passes through a purchase or an advertisement and ends in Take, which marks the reward and
 * raises the counter it was given by reference. The two drawn cards live inside the reward lists,
 * so the first pack needs at least three items and AdsMarket at least three entries.
 */
#include "shop/markets/CyberMarketData.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "framework/widgets/Noti.h"
#include "framework/widgets/Widgets.h"
#include "progression/SavedFlags.h"

namespace Vastel {

RECORD(CyberReward, Description, keyDescription, items, product)
FIELDS(CyberMarketData, Data, DailyMarket, AdsMarket, progessRewards)
DOT_CONDITION(CyberMarketCondition, GameRS::Ins()->CyberMarket->ClaimAble())

namespace {

// Matched by index with progessClaimed; reordering the keys would swap the claims in existing
// saves.
constexpr std::array kMilestoneKeys = {"kp2", "kp3", "kp4"};

void DrawMarketCard(ItemClaim& pieces, CardRarity rarity) {
  const auto cards = GameRS::Ins()->Cards->GetCards(rarity, /*onlyOwn=*/false);
  // Falls back to id 0 when the rarity has no cards, since there is nothing to index.
  pieces.ForceCloneP(cards.empty() ? 0 : cards[RandomHelper::Range(0, static_cast<int>(cards.size()))]->uId);
}

}  // namespace

bool CyberMarketData::ProgessCanClaim(size_t milestone) const {
  // Milestones 0, 1 and 2 open at 2, 3 and 4 packs, and each pays once.
  return progess >= kFirstMilestone + static_cast<int>(milestone) && !progessClaimed.at(milestone);
}

bool CyberMarketData::HasDailyNoti() const {
  for (size_t milestone = 0; milestone < progessClaimed.size(); milestone++)
    if (ProgessCanClaim(milestone)) return true;
  return !DailyMarket.at(0).Claimed;
}

void CyberMarketData::TakeDaily(size_t index, Callback<> taken) {
  CyberReward& reward = DailyMarket.at(index);
  if (reward.Claimed) return;
  if (reward.product)
    Purchase(
        *reward.product, [this, &reward] { return Take(reward, progess); }, taken);
  else TakeForAd(reward, progess, taken);
}

void CyberMarketData::TakeAds(size_t index, Callback<> taken) {
  // The chain is taken in order: with 2 rewards taken, index 2 works while 0, 1 and 3 are ignored.
  if (std::cmp_equal(index, progessAds) && !AdsMarket.at(index).Claimed) TakeForAd(AdsMarket[index], progessAds, taken);
}

void CyberMarketData::TakeForAd(CyberReward& reward, int& counter, Callback<> taken) {
  // The callback keeps references to the reward and its counter, so the market lists must not be
  // resized while the advertisement runs.
  WatchAd({this, [this, &reward, &counter, taken] {
             // Checked again afterwards, because two advertisements started for one reward would
             // otherwise both grant it and count it. The screen is told in either case.
             if (!reward.Claimed) Grant(Take(reward, counter));
             taken();
           }});
}

std::vector<ItemClaim> CyberMarketData::Take(CyberReward& reward, int& counter) {
  reward.Claimed = true;
  counter++;
  return reward.items;
}

void CyberMarketData::ClaimProgess(size_t milestone) {
  if (!ProgessCanClaim(milestone)) return;
  // Marked before granting, so whatever the grant sets off already finds the milestone claimed.
  progessClaimed[milestone] = true;
  Grant({progessRewards.at(milestone)});
}

void CyberMarketData::RandomCard() {
  DrawMarketCard(RCard(), CardRarity::R);
  DrawMarketCard(SRCard(), CardRarity::SR);
}

void CyberMarketData::ResetOnOverDay() {
  stockedOn_.SetToday();
  progess = progessAds = 0;
  progessClaimed = {};
  for (auto* market : {&DailyMarket, &AdsMarket})
    for (CyberReward& reward : *market) reward.Claimed = false;
  RandomCard();
}

void CyberMarketData::LoadFJson(const Json& node) {
  stockedOn_.Load(node, "y", "d");
  // The default 0 is no day of the month, so a save without this key never passes for today's.
  const bool today = JK::Get(node, "krd", 0) == RM::Instance()->RealTime.Day;
  if (!stockedOn_.IsSet() && today) stockedOn_.SetToday();  // older saves have only the day of the month
  // A count equal to the number of packs is valid and means that all are taken.
  progess = std::clamp(JK::Get(node, "kpr", 0), 0, static_cast<int>(DailyMarket.size()));
  progessAds = std::clamp(JK::Get(node, "kpra", 0), 0, static_cast<int>(AdsMarket.size()));
  for (size_t i = 0; i < progessClaimed.size(); i++) progessClaimed[i] = JK::Get(node, kMilestoneKeys[i], 0) == 1;
  LoadFlags(DailyMarket, &CyberReward::Claimed, node, "ps");
  LoadFlags(AdsMarket, &CyberReward::Claimed, node, "dwm");
  RCard().ForceCloneP(JK::Get(node, "i", 0));
  SRCard().ForceCloneP(JK::Get(node, "kprs", 0));
  const CardInventory* cards = ConstantRS::Instance()->Cards;
  if (!cards->GetItem(RCard().id) || !cards->GetItem(SRCard().id)) RandomCard();
  // Comes last because a reset replaces the loaded counters, flags and cards; loading after it
  // would bring yesterday's claims back.
  CheckReset(stockedOn_, 1);
}

Json CyberMarketData::Save2Json() {
  Json node = {{"i", RCard().id}};
  for (size_t i = 0; i < progessClaimed.size(); i++) node[kMilestoneKeys[i]] = int{progessClaimed[i]};
  node["kpr"] = progess;
  node["kpra"] = progessAds;
  node["kprs"] = SRCard().id;
  node["krd"] = DateTime::FromDate(stockedOn_.year, 1, stockedOn_.day).Day;
  node["ps"] = SaveFlags(DailyMarket, &CyberReward::Claimed);
  node["dwm"] = SaveFlags(AdsMarket, &CyberReward::Claimed);
  node["d"] = stockedOn_.day;
  node["y"] = stockedOn_.year;
  return node;
}

}  // namespace Vastel
