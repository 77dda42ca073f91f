#pragma once
#include <map>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;

// All cards of the game, for draws and offers.
class CardInventory : public DataAsset {
 public:
  using Cards = std::vector<Ref<CardData>>;
  Cards cardItems;                      // the card of id 100 + k is at k
  Ref<CardData> cardBattlepassChest;    // the battle pass's own
  Cards cardN, cardR, cardSR, cardSSR;  // the same by rarity

  void WhenLoaded() override;  // sorts them by rarity

  // By card id; null when the list lacks it.
  CardData* GetItem(int id) const { return Find(cardItems, id); }
  CardData* GetNItem(int id) const { return Find(cardN, id); }
  CardData* GetRItem(int id) const { return Find(cardR, id); }
  CardData* GetSRItem(int id) const { return Find(cardSR, id); }
  CardData* GetSSRItem(int id) const { return Find(cardSSR, id); }

  Cards GetCardType(CardRarity rarity) const;  // SSR without the cards of running events
  Cards GetCardOwnerType(CardRarity rarity) const;
  Cards GetCardNotOwnerType(CardRarity rarity) const;
  Cards GetCardNotOwnerNotContainU23() const;                                  // SR
  Cards PromotedGetCardOwnerType() const { return Promoted(/*owned=*/true); }  // SSR with the promoted one
  Cards PromotedGetCardNotOwnerType() const { return Promoted(/*owned=*/false); }
  CardData* GetRandomItem(CardRarity rarity) const;  // or null
  int GetCount(CardRarity rarity) const;

  // For those who make the cards; the game reads neither grouping.
  std::map<CClass, Cards> unitClass;
  std::map<Faction, Cards> unitFaction;
  void AddFactionUnit();  // fills both
  void TestSort();        // logs the Modern cards, the best first

 private:
  static CardData* Find(const Cards& cards, int id);
  const Cards& OfRarity(CardRarity rarity) const;
  Cards GetCardSSR() const;
  Ref<CardData> PromotedCard() const;  // or none
  Cards Promoted(bool owned) const;
};

}  // namespace Vastel
