#pragma once
#include <functional>

#include "framework/Vastel.h"

namespace Vastel {

// What the conditions of the notification dots ask the features. Each feature puts its answer in before the game
// starts; until then it is no.
//   static const bool linked = (Dots().piggy = [] { return GameRS::Ins()->...; }, true);
// Layouts name a condition by its class: "conditions": [{"class": "PiggyNotiCondition"}].
struct DotLinks {
  using Question = std::function<bool()>;
  static bool No() { return false; }

  std::function<int()> tutorialStep = [] { return 0; };
  Question teamUpgradeable = No;  // a card of the current team can get a level, a star or a better ability
  Question techCore = No, collection = No;  // something can be upgraded there
  Question dailyModeUnlocked = No;          // its first stage

  // Something waits to be claimed there.
  Question dailyMission = No, weeklyMission = No, welcomeMission = No, honorShop = No;
  Question daily7d = No, daily28d = No;
  Question advancedTraining = No, giftCenter = No, piggy = No;
  Question growth1 = No, growth2 = No, growthFund = No;
  Question firstPurchase = No, monthlyClub = No, cyberMarket = No;

  // Something is free there.
  Question dailyShop = No, chestPacks = No, coinPacks = No;
};
DotLinks& Dots();

}  // namespace Vastel
