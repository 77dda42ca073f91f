/*
 * Turns items that stand for something else into what the player gets: a random card piece or
 * chip, idle coins, or experience. The two random kinds differ in LoadSource, which builds the
 * candidates at the moment of asking, and both GetItem calls pick from them through Draw. The call
 * without an amount also claims its pick; the other leaves that to its caller.
 */
#include "data/RandomItems.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(RandomItem, Item)
FIELDS(ItemRandomCard, RandomItem, rarity)
FIELDS(ItemRandomChip, RandomItem, source)
FIELDS(ItemAfk, Item)
FIELDS(ItemXp, Item)

Item* RandomItem::Draw(const std::vector<Item*>& list) {
  // A pick that is itself a random item is drawn again, up to ten times. Then the first entry is
  // taken, whatever it is, so a list of nothing but random items can't loop forever.
  constexpr int kDraws = 10;
  for (int i = 0; i < kDraws && !list.empty(); i++) {
    Item* pick = RandomHelper::RandomInCollection(list);
    if (!dynamic_cast<RandomItem*>(pick)) return pick;
  }
  return list.empty() ? nullptr : list.front();
}

Item* RandomItem::GetItem() {
  Item* pick = Draw(LoadSource());
  if (pick) pick->Claim(1, /*showable=*/false);
  return pick;
}

std::vector<Item*> RandomItem::GetItem(int amount) {
  std::vector<Item*> list = LoadSource(), picks;
  // The list doesn't shrink, so an amount of 3 may give the same item three times.
  for (int i = 0; i < amount; i++)
    if (Item* pick = Draw(list)) picks.push_back(pick);
  return picks;
}

std::vector<Item*> ItemRandomCard::LoadSource() {
  const CardInventory* all = ConstantRS::Instance()->Cards;
  CardInventory::Cards cards = all->cardItems;
  // This is a copy, so erasing leaves the inventory as it is.
  std::erase_if(cards, [this](const auto& card) { return card->rarity != rarity || !card->isOwn; });
  if (cards.empty()) cards = all->GetCardType(rarity);
  std::vector<Item*> units;
  for (const auto& card : cards) units.push_back(card->unitData);
  return units;
}

// In a battle only a few of the chips can come.
std::vector<Item*> ItemRandomChip::LoadSource() {
  std::vector<Item*> chips;
  if (!source) return chips;
  if (HomeHUD::HasInstance()) {
    for (const auto& item : source->items) chips.push_back(item);
    return chips;
  }
  for (int i = RandomHelper::Range(3, 6); i > 0; i--) {
    Item* chip = RandomHelper::RandomInCollection(source->items);
    // A chip drawn twice is added once, so the list may be shorter than the number of rounds.
    if (chip && std::find(chips.begin(), chips.end(), chip) == chips.end()) chips.push_back(chip);
  }
  return chips;
}

ItemClaim ItemAfk::GetItem(int hours) const {
  // Multiplied in 64 bits, so that many hours can't overflow before ToAmount gets the product. At
  // 500 coins an hour, 8 hours hand it 4000.
  return {ConstantItemID::CoinID, ToAmount(int64_t{hours} * Above().coinsPerHour())};
}

void ItemAfk::Claim(int amount, bool showable) {
  ItemClaim coins = GetItem(amount);
  GameRS::Ins()->Inv->Add(coins.id, coins.amount);
  if (showable) ShowReward(coins);
}

void ItemXp::Claim(int amount, bool showable) {
  Above().addExp(amount);
  if (showable) ShowReward({id, amount});
}

}  // namespace Vastel
