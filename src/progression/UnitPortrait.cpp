/*
 * Puts a card's avatar on the figure and gives its base the colour of the card's faction; an
 * unknown id is logged and leaves the figure as it was.
 */
#include "progression/UnitPortrait.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(UnitPortrait, Component, figure)

void UnitPortrait::ShowCard(int cardId) {
  const CardCollectionData* cards = GameRS::Ins()->Cards;
  const CardData* card = cards->GetCard(cardId);
  if (!card) return LogError("there is no card {0} to show", cardId);
  figure->sprite = card->CardAvatar;
  figure->baseColor = cards->cardRarity->GetFactionInfo(card->Faction()).color;
}

}  // namespace Vastel
