#pragma once
#include "data/CardTypes.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;

// A unit as the shop shows it off: its figure on its faction's colour, with its rarity. A layout has the parts it
// needs.
class CardPoster : public Component {
 public:
  Optional<Figure> figure;
  Optional<Image> ground, imgClass, rarityTag;
  Optional<Text> cardName, rarityName, cardCost;
  Optional<SceneObject> cost, classDisc;  // the grounds of `cardCost` and `imgClass`
  Optional<SceneObject> unknown;          // in place of the figure of a card that is not revealed

  void Show(const CardData& card);
  void ShowUnknown(CardRarity rarity);

 private:
  void ShowRarity(CardRarity rarity, bool revealed);
};

std::string UnitName(const CardData& card);  // in the player's language
std::string RarityName(CardRarity rarity);
Color RarityColor(CardRarity rarity);

}  // namespace Vastel
