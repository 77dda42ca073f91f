/*
 * Draws, prices, grants and saves the offers of the daily shop. A slot first draws a type from its
 * candidates, then a concrete item and amount, and keeps both until the day changes. Price and
 * purchase go through GetItemClaim(), so they refer to the same draw however often they are asked.
 * Gems are limited by the number of takes left, other offers by a single purchase.
 */
#include "shop/packs/DailyShopData.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "shop/chests/ChestOdds.h"
#include "shop/packs/CurrencyPacks.h"

namespace Vastel {

using DailyCandidate = DailyShopItem::Candidate;
using DailyType = DailyShopItemCollectionType;

RECORD(DailyCandidate, type, Rate, price, RangeValue)
RECORD(DailyShopItem, Collection, OwnedRate)
FIELDS(DailyShopItemData, DataAsset, item, IsShowItem)
FIELDS(DailyShopData, Data, items)

const DailyCandidate* DailyShopItem::Find(DailyType type) const {
  const auto found = std::ranges::find(Collection, type, &Candidate::type);
  return found == Collection.end() ? nullptr : &*found;
}

const DailyCandidate& DailyShopItem::Chosen() {
  // Draws only when the kept type is not among the candidates. The second search cannot fail,
  // since the draw returns a type from the collection, which must not be empty.
  if (!Find(Item)) Item = GetRandomTypeItem();
  return *Find(Item);
}

DailyType DailyShopItem::GetRandomTypeItem() const {
  // The rates are subtracted until the roll is used up. With rates 60 and 40, a roll of 75 leaves
  // 15 after the first and goes below 0 at the second, which is chosen. If the rates add up to too
  // little, the first candidate is taken.
  int left = RandomHelper::Range(0, 100);
  for (const Candidate& candidate : Collection)
    if ((left -= candidate.Rate) <= 0) return candidate.type;
  return Collection.at(0).type;
}

// ---- A slot

const ItemClaim& DailyShopItemData::GetItemClaim() {
  // The flag keeps later calls from drawing again, even if this draw came out empty.
  if (!std::exchange(isSeted_, true)) itemClaim_ = Roll();
  return itemClaim_;
}

ItemClaim DailyShopItemData::Roll() {
  constexpr int kFreeGems = 30;
  const bool owned = RandomHelper::Range(0, 100) < item.OwnedRate;
  const DailyCandidate& chosen = item.Chosen();
  switch (chosen.type) {
    case DailyType::Gem: return {ConstantItemID::GemId, kFreeGems};
    case DailyType::IronKey: return {ConstantItemID::NormalKey, chosen.RangeValue.GetRandomValue()};
    case DailyType::SilverKey: return {ConstantItemID::EliteKey, chosen.RangeValue.GetRandomValue()};
    default: break;
  }
  // Relies on both enums listing N, R, SR and SSR in the same order: CardSR is 4, CardN is 2, and
  // 4 - 2 = 2 is SR.
  const auto rarity = static_cast<CardRarity>(static_cast<int>(chosen.type) - static_cast<int>(DailyType::CardN));
  const CardData* card = DrawCard(rarity, owned);
  return card ? ItemClaim{card->uId, chosen.RangeValue.GetRandomValue()} : ItemClaim{};
}

ItemStack DailyShopItemData::GetPrice() {
  // Asked first, because this may draw the type whose price is read next. Three pieces at 250 each
  // cost 750.
  const int amount = GetItemClaim().amount;
  const ItemStack& each = item.Chosen().price;
  return {each.i, ToAmount(int64_t{each.a} * amount)};
}

void DailyShopItemData::Buy() {
  // Enough() also takes the payment, so it comes after the test whether the slot can still be
  // bought.
  if (!IsBuyAble() || !GetPrice().Enough(/*paid=*/true, /*multi=*/1, /*noti=*/true)) return;
  Dispatch(EventKey::MissionBuyUnitCardShop);
  Dispatch(EventKey::MissionBuyItemInShop);
  Claim();
}

void DailyShopItemData::TakeGems() {
  if (!IsWatchAdsAble()) return;
  // The free first take counts as well, so the three takes are one free and two for
  // advertisements.
  watchAdsCount--;
  Dispatch(EventKey::GetGemInDailyShop);
  Claim();
}

void DailyShopItemData::Claim() {
  // For gems this flag does not close the slot; IsBuyAble() looks at the takes left.
  bought = true;
  Grant({GetItemClaim()});
}

void DailyShopItemData::LoadFJson(const Json& node) {
  bought = JK::Get(node, "b", false);
  watchAdsCount = std::clamp(JK::Get(node, "iw", kGemTakes), 0, kGemTakes);
  item.Item = static_cast<DailyType>(JK::Get(node, "i1", 0));
  // A saved type that the slot no longer offers is dropped, so that Chosen() draws a new one.
  if (!item.Find(item.Item)) item.Item = DailyType::none;
  itemClaim_ = {JK::Get(node, "its", 0), JK::Get(node, "a", 0)};
  // The saved offer holds only if it is complete and its item still exists. Otherwise it is drawn
  // again at the next request, within the saved type if that is still valid.
  isSeted_ = JK::Get(node, "c", false) && item.Item != DailyType::none && !itemClaim_.IsEmpty() && itemClaim_.Item();
}

Json DailyShopItemData::Save2Json() const {
  Json node = {{"c", isSeted_}, {"b", bought}};
  // An offer that was not drawn yet is left out, so the slot still draws after loading.
  if (isSeted_ && !itemClaim_.IsEmpty()) {
    node["its"] = itemClaim_.id;
    node["a"] = itemClaim_.amount;
  }
  node["iw"] = watchAdsCount;
  node["i1"] = static_cast<int>(item.Item);
  return node;
}

// ---- The section

bool DailyShopData::NotiFree() const {
  constexpr int kBattlesForDot = 4;
  // The dot waits for the fourth battle, and then shows while the first slot has takes left.
  return GameRS::Ins()->Tut->NumberPlayTime >= kBattlesForDot && !items.empty() && items.front()->IsWatchAdsAble();
}

void DailyShopData::ResetOnOverDay() {
  since_.SetToday();
  // A null node gives every field its starting value: not bought, all takes left, and no type or
  // item drawn.
  for (const auto& slot : items) slot->LoadFJson({});
}

void DailyShopData::LoadFJson(const Json& node) {
  since_.Load(node, "y", "d");
  for (size_t i = 0; i < items.size(); i++) items[i]->LoadFJson(SavedPack(node, "i", i));
  // Runs after the slots are read, so that a new day can clear them.
  CheckReset();
}

Json DailyShopData::Save2Json() {
  Json slots = Json::array();
  for (const auto& slot : items) slots.push_back(slot->Save2Json());
  return {{"i", slots}, {"d", since_.day}, {"y", since_.year}};
}

}  // namespace Vastel
