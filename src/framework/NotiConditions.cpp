/*
 * Defines the conditions that layouts can name, each a small class that CONDITION makes from a
 * rule over DotLinks. The rule is worked out anew at each check, so an answer put in later counts
 * from the next check on.
 */
#include "framework/NotiConditions.h"

#include "engine/Fields.h"
#include "framework/Noti.h"

namespace Vastel {

// Built at the first call, so that static initializers elsewhere can already put their answers in.
DotLinks& Dots() {
  static DotLinks links;
  return links;
}

// A condition that content can name, and when its dot shows.
#define CONDITION(Class, rule)              \
  struct Class : GameCondition {            \
    bool CheckCondition(Entity*) override { \
      const DotLinks& dots = Dots();        \
      return rule;                          \
    }                                       \
  };                                        \
  FIELDS(Class, GameCondition)

// Order within a rule matters: `&&` asks the feature only once the tutorial is far enough. The
// card and shop tabs both open at step 2, written as `> 1` and `>= 2`, the tech core at step 21.
// Some dots cover others: DailyMission also shows for weekly missions and the honor shop, and
// Growth01 for growth2.
CONDITION(AdvancedTrainningNotiCondition, dots.advancedTraining())
CONDITION(CardTabDotNotiCondition, dots.tutorialStep() > 1 && dots.teamUpgradeable())
CONDITION(CollectionDotNotiCondition, dots.dailyModeUnlocked() && dots.collection())
CONDITION(CyberMarketCondition, dots.cyberMarket())
CONDITION(Daily28dNotiCondition, dots.daily28d())
CONDITION(Daily7dNotiCondition, dots.daily7d())
CONDITION(DailyMissionNotiCondition, dots.dailyMission() || dots.weeklyMission() || dots.honorShop())
CONDITION(FirstPurchaseNotiCondition, dots.firstPurchase())
CONDITION(GiftCenterNotiCondition, dots.giftCenter())
CONDITION(Growth01NotiCondition, dots.growth1() || dots.growth2())
CONDITION(Growth02NotiCondition, dots.growth2())
CONDITION(GrowthFundExtraNotiCondition, dots.growthFund())
CONDITION(PiggyNotiCondition, dots.piggy())
CONDITION(ShopDotNotiCondition, dots.tutorialStep() >= 2 && (dots.dailyShop() || dots.chestPacks() || dots.coinPacks()))
CONDITION(TechcoreDotNotiCondition, dots.tutorialStep() > 20 && dots.techCore())
CONDITION(WeeklyClubNotiCondition, dots.monthlyClub())
CONDITION(WeeklyMissionNotiCondition, dots.weeklyMission())
CONDITION(WelcomeMissionNotiCondition, dots.welcomeMission())

}  // namespace Vastel
