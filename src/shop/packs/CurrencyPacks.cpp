/*
 * Holds the rules for gem, weekly and coin packs: who may buy, what it costs, how much is granted
 * and what is saved. A purchase tests its conditions first, then pays, and Take() records it and
 * returns the items. Saved entries are matched to packs by position, so a changed order of packs
 * would give them each other's state. Weekly and coin packs also keep the day on which their
 * period began, and loading ends with a check whether it is over.
 */
#include "shop/packs/CurrencyPacks.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(GemPackItemData, ShopPack, product, reward)
FIELDS(GemPackData, Data, packs)
FIELDS(GoldPackItemData, ShopPack, reward, maxProgress, profileLevel, baseValue, basePrice, coin, SaleValue)
FIELDS(GoldPackData, Data, packs, lifeTime)
FIELDS(CoinPackItemData, ShopPack, reward, freeReward, amountAdded)
FIELDS(CoinPackData, Data, packs)

namespace {

// 0 up to the shown level 14, then one more for every ten levels.
int LevelTier() { return std::max((GameRS::Ins()->Profile->currentLv + 6) / 10 - 1, 0); }

}  // namespace

const Json& SavedPack(const Json& node, const char* list, size_t index) {
  // Static, so that the returned reference outlives the call. A pack beyond the end of the saved
  // list gets this null and starts without a save.
  static const Json kNone;
  const Json& saved = JK::List(node, list);
  return index < saved.size() ? saved[index] : kNone;
}

// ---- Gems

void GemPackItemData::Buy(Callback<> onBought) {
  // Holds a reference, so the pack lives as long as the callback. The pack is marked as bought
  // only when this runs, so a purchase that is not granted leaves the double amount for the next.
  const auto grant = [pack = Ref<GemPackItemData>(this)] {
    Dispatch(EventKey::MissionBuyItemInShop);
    return pack->Take(1);
  };
  Purchase(*product.get(), grant, onBought);
}

std::vector<ItemClaim> GemPackItemData::Take(int amount) {
  // exchange() marks the pack and returns the earlier state: a pack of 100 gives 200 the first
  // time and 100 afterwards.
  const int times = std::exchange(bought, true) ? amount : 2 * amount;
  return {{reward.id, reward.amount * times}};
}

void GemPackData::LoadFJson(const Json& node) {
  for (size_t i = 0; i < packs.size(); i++) packs[i]->bought = JK::At(JK::List(node, "ps"), i, 0) != 0;
}

Json GemPackData::Save2Json() {
  Json bought = Json::array();
  for (const auto& pack : packs) bought.push_back(pack->bought);
  return {{"ps", bought}};
}

// ---- Weekly packs

bool GoldPackItemData::Status() const { return GameRS::Ins()->Profile->currentLv + 1 >= profileLevel; }
// Counts what is left, not what was bought: 2/3 after one of three purchases.
std::string GoldPackItemData::RatioString() const { return Fmt("{0}/{1}", progress, maxProgress); }

void GoldPackItemData::Buy() {
  // Level and remaining purchases are tested before Pay() can charge anything.
  if (!Status() || !Buyable() || !Pay()) return;
  Dispatch(EventKey::MissionSpendGemInWeeklyShop);
  Dispatch(EventKey::MissionBuyItemInShop);
  Claim(1, /*showable=*/true);
}

std::vector<ItemClaim> GoldPackItemData::Take(int amount) {
  progress--;
  return {{reward.id, reward.amount * amount}};
}

void GoldPackItemData::ResetData() {
  progress = maxProgress;
  SetAmount(0);
}

void GoldPackItemData::SetAmount(int amount) {
  if (coin) {
    // The tier picks the entry, and high tiers share the last one. The list must not be empty.
    reward.amount = baseValue.at(std::min<size_t>(LevelTier(), baseValue.size() - 1));
    return;
  }
  // A saved amount is kept, so that loading does not draw another one within the period.
  reward.amount = amount > 0 ? amount : RandomHelper::RandomInCollection(baseValue);
  // Multiplied in 64 bits, so the product cannot overflow before ToAmount(). With a base price of
  // 30, an amount of 5 costs 150.
  price.a = ToAmount(int64_t{basePrice} * reward.amount);
}

void GoldPackItemData::LoadFJson(const Json& node) {
  if (!JK::Exist(node)) return ResetData();
  // Clamped, so that a save cannot hold more purchases than the pack now allows.
  progress = std::clamp(JK::Get(node, "pgr", 0), 0, maxProgress);
  SetAmount(JK::Get(node, "a", 0));
}

Json GoldPackItemData::Save2Json() const { return {{"pgr", progress}, {"a", reward.amount}}; }

void GoldPackData::ResetOnOverDay() {
  for (const auto& pack : packs) pack->ResetData();
  since_.SetToday();
}

void GoldPackData::LoadFJson(const Json& node) {
  since_.Load(node, "y", "d");
  for (size_t i = 0; i < packs.size(); i++) packs[i]->LoadFJson(SavedPack(node, "ps", i));
  // Needs the loaded day, and may replace the packs that were just read.
  CheckReset();
}

Json GoldPackData::Save2Json() {
  Json saved = Json::array();
  for (const auto& pack : packs) saved.push_back(pack->Save2Json());
  return {{"d", since_.day}, {"y", since_.year}, {"ps", saved}};
}

// ---- Coins

int CoinPackItemData::GetMultiReward() {
  constexpr int kLastTier = 4;
  // With 100 coins and 50 added for each tier, shown level 35 is tier 3 and gives 250. From level
  // 45 on the tier stays at 4.
  return std::min(LevelTier(), kLastTier);
}

void CoinPackItemData::NormalBuy() {
  // The free pack skips Pay(), and its plain take does not count as a purchase for missions.
  if (!Buyable() || (!freeReward && !Pay())) return;
  if (!freeReward) Dispatch(EventKey::MissionBuyItemInShop);
  Claim(1, /*showable=*/true);
}

void CoinPackItemData::WacthedAds() {
  // Tested again, since the pack may have been claimed in the meantime. Nothing is paid here, so
  // this is for the free pack only.
  if (!Buyable()) return;
  Dispatch(EventKey::MissionBuyItemInShop);
  Claim(3, /*showable=*/true);
}

std::vector<ItemClaim> CoinPackItemData::Take(int amount) {
  // Set for paid packs too, where Buyable() ignores it.
  claimed = true;
  return {{reward.id, GetValueReward() * amount}};
}

void CoinPackData::ResetOnOverDay() {
  for (const auto& pack : packs) pack->claimed = false;
  since_.SetToday();
}

void CoinPackData::LoadFJson(const Json& node) {
  since_.Load(node, "y", "d");
  for (size_t i = 0; i < packs.size(); i++) packs[i]->claimed = JK::Get(SavedPack(node, "ps", i), "pgr", false);
  CheckReset(since_, 1);
}

Json CoinPackData::Save2Json() {
  Json saved = Json::array();
  for (const auto& pack : packs) saved.push_back({{"pgr", pack->claimed}});
  return {{"d", since_.day}, {"y", since_.year}, {"ps", saved}};
}

}  // namespace Vastel
