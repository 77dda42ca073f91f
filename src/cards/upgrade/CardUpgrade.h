#pragma once
#include "data/CardTables.h"

namespace Vastel {

class CardData;

// The ways in which a card grows. Each checks and pays in one step and saves; a refusal says why, changes nothing and
// answers false.
struct CardUpgrade {
  static bool CanGrow(const CardData* card);  // in any of them; false for no card
  static UpgradePrice StarPrice(const CardData& card);
  static UpgradePrice AbilityPrice(const CardData& card);

  static bool Level(CardData& card);
  static bool Star(CardData& card);
  static bool Ability(CardData& card);
  static bool Exchange(CardData& card);  // wild cards for exactly the pieces that the next level lacks
};

}  // namespace Vastel
