#pragma once
#include <vector>

#include "data/CardTypes.h"
#include "engine/Content.h"
#include "framework/Vastel.h"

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

  CardData* GetItem(int id) const;             // card id; or null
  Cards GetCardType(CardRarity rarity) const;  // SSR without the cards of running events
  Cards GetCardOwnerType(CardRarity rarity) const;
  Cards GetCardNotOwnerType(CardRarity rarity) const;
  Cards GetCardNotOwnerNotContainU23() const;  // SR
  Cards PromotedGetCardOwnerType() const { return Promoted(true); }  // SSR with the promoted one
  Cards PromotedGetCardNotOwnerType() const { return Promoted(false); }
  CardData* GetRandomItem(CardRarity rarity) const;  // or null
  int GetCount(CardRarity rarity) const;

 private:
  const Cards& OfRarity(CardRarity rarity) const;
  Cards GetCardSSR() const;
  Ref<CardData> PromotedCard() const;  // or none
  Cards Promoted(bool owned) const;
};

}  // namespace Vastel
