#pragma once
#include <functional>
#include <span>

#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;
enum class GameProgressStep;

// The tech core's nodes that are bought, by their size.
struct CoreNodes {
  int small = 0, medium = 0, large = 0;
};

// What the player's data asks of the rooms above it, and tells them in the middle of a change. They put their answers
// in as they do into GameLinks; until then these hold.
struct DataLinks {
  std::function<void()> saved = [] {};  // the document was written

  std::function<void(CardData*)> cardOwned = [](CardData*) {};
  std::function<void(int amount)> legendKeysSpent = [](int) {};
  std::function<bool(int missing)> offerGems = [](int) { return false; };  // false: there is no shop to go to

  std::function<void(GameProgressStep)> goOnAt = [](GameProgressStep) {};  // the features open on from there
  std::function<void()> showOffers = [] {};                                // one after the other
  std::function<void()> starsOpened = [] {};                               // cards can get some from now on

  std::function<int()> playerLevel = [] { return 0; };  // from 0
  std::function<void(int exp)> addExp = [](int) {};
  std::function<int()> coinsPerHour = [] { return 0; };  // of idle earnings

  std::function<void()> countSynergies = [] {};  // anew, in the battle team
  std::function<int()> activeSynergies = [] { return 0; };
  std::function<int(std::span<const Ref<CardData>> team)> synergiesOf = [](auto) { return 0; };
  std::function<CoreNodes()> coreNodes = [] { return CoreNodes{}; };

  std::function<int()> boardSlots = [] { return 0; };      // 0: there is no battle
  std::function<bool()> bonusSlot = [] { return false; };  // a tactic has given one of them for nothing
  std::function<bool()> hasSavedRun = [] { return false; };
  std::function<void()> dropSavedRun = [] {};
};

inline DataLinks& Above() {
  static DataLinks links;
  return links;
}

}  // namespace Vastel
