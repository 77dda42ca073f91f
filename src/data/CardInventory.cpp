/*
 * Holds the full card list and answers which cards a draw or offer may pick from, by rarity and
 * ownership. WhenLoaded splits cardItems into one list per rarity, and the queries filter copies
 * of these, so the stored lists stay whole. Ownership is read from the cards at each call. SSR
 * queries by type go through GetCardSSR, which also asks RemoteSystem for the running events.
 */
#include "data/CardInventory.h"

#include "data/CardData.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "online/RemoteSystem.h"

namespace Vastel {

FIELDS(CardInventory, DataAsset, cardItems, cardBattlepassChest)

namespace {

// By the rule that id 100 + k is at k, this card is at place 22.
constexpr int kPixel = 122;  // only comes from its own offer

CardInventory::Cards Only(const CardInventory::Cards& cards, bool owned) {
  CardInventory::Cards some;
  for (const auto& card : cards)
    if (card->isOwn == owned) some.push_back(card);
  return some;
}

}  // namespace

void CardInventory::WhenLoaded() {
  // In the order of the enum, whose value is the index below. The cards are appended, so the lists
  // must be empty before.
  Cards* lists[] = {&cardN, &cardR, &cardSR, &cardSSR};
  for (size_t i = 0; i < cardItems.size(); i++) {
    const auto& card = cardItems[i];
    // A wrong id is only logged, and the card still joins its list. PromotedCard relies on the
    // places, Find on the ids.
    if (const int id = ConstantItemID::CardOf(static_cast<int>(i)); card->uId != id)
      LogError("{0}: the card at {1} must have the id {2}", path, i, id);
    // None has the value 4, which would be past the end of the four lists.
    if (card->rarity != CardRarity::None) lists[static_cast<int>(card->rarity)]->push_back(card);
  }
}

const CardInventory::Cards& CardInventory::OfRarity(CardRarity rarity) const {
  switch (rarity) {
    case CardRarity::N: return cardN;
    case CardRarity::R: return cardR;
    case CardRarity::SR: return cardSR;
    default: return cardSSR;
  }
}

CardData* CardInventory::Find(const Cards& cards, int id) {
  for (const auto& card : cards)
    if (card->uId == id) return card;
  return nullptr;
}

// The cards of running events come only from these events.
CardInventory::Cards CardInventory::GetCardSSR() const {
  // A copy, so that the erasing below leaves cardSSR itself untouched.
  Cards cards = cardSSR;
  if (!RemoteSystem::Initialized()) return cards;
  if (!RemoteSystem::Instance()->promoted.IsTimeOut()) std::erase(cards, PromotedCard());
  if (!RemoteSystem::Instance()->battlepass.IsTimeOut()) std::erase(cards, cardBattlepassChest);
  return cards;
}

Ref<CardData> CardInventory::PromotedCard() const {
  // The promoted Id is a place in cardItems, not a card id. Without the remote system the size
  // stands in, which fails the range check and gives null.
  size_t id = RemoteSystem::Initialized() ? RemoteSystem::Instance()->promoted.Id : cardItems.size();
  return id < cardItems.size() ? cardItems[id] : nullptr;
}

CardInventory::Cards CardInventory::Promoted(bool owned) const {
  Cards cards = GetCardSSR();
  // While the promotion runs, GetCardSSR leaves this card out, so it has to be added back here.
  if (Ref<CardData> card = PromotedCard()) cards.push_back(card);
  cards = Only(cards, owned);
  // Keeps an offer from running dry: if the player owns all of these and asks for cards not owned,
  // the SSR list comes back regardless of ownership.
  return cards.empty() ? GetCardSSR() : cards;
}

CardInventory::Cards CardInventory::GetCardType(CardRarity rarity) const {
  if (rarity == CardRarity::None) return cardItems;
  return rarity == CardRarity::SSR ? GetCardSSR() : OfRarity(rarity);
}

CardInventory::Cards CardInventory::GetCardOwnerType(CardRarity rarity) const {
  // None means no filter at all, not even by ownership.
  return rarity == CardRarity::None ? cardItems : Only(GetCardType(rarity), /*owned=*/true);
}

CardInventory::Cards CardInventory::GetCardNotOwnerType(CardRarity rarity) const {
  return rarity == CardRarity::None ? cardItems : Only(GetCardType(rarity), /*owned=*/false);
}

CardInventory::Cards CardInventory::GetCardNotOwnerNotContainU23() const {
  Cards cards = Only(cardSR, /*owned=*/false);
  std::erase_if(cards, [](const auto& card) { return card->uId == kPixel; });
  return cards;
}

CardData* CardInventory::GetRandomItem(CardRarity rarity) const {
  return RandomHelper::RandomInCollection(OfRarity(rarity));
}

int CardInventory::GetCount(CardRarity rarity) const { return static_cast<int>(OfRarity(rarity).size()); }

void CardInventory::AddFactionUnit() {
  // Cleared first, or a second call would list each card twice.
  unitClass.clear();
  unitFaction.clear();
  for (const auto& card : cardItems) {
    unitClass[card->Cclass()].push_back(card);
    unitFaction[card->Faction()].push_back(card);
  }
}

void CardInventory::TestSort() {
  constexpr int kOwned = 500;  // more than any rarity and level
  // Empty unless AddFactionUnit has run before; then nothing is logged.
  Cards cards = unitFaction[Faction::Modern];
  // An owned SSR card of level 10 gets 3 + 10 + 500 = 513, while one not owned stays far below
  // 500. Reversing afterwards puts the highest first.
  std::ranges::stable_sort(
      cards, {}, [](const auto& card) { return static_cast<int>(card->rarity) + card->level + card->isOwn * kOwned; });
  std::ranges::reverse(cards);
  for (const auto& card : cards)
    LogWarning("{0},{1},{2},{3}", EnumName(card->rarity), card->level, card->isOwn ? "True" : "False",
               card->unitData->unitName);
}

}  // namespace Vastel
