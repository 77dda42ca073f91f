/*
 * Lets a Newcomer play the game through hooks and checks afterwards what the walk has unlocked.
 * The first test hands over Watch for the time spent waiting and a second hook that runs before a
 * move; both end in LookOnce, so a name that comes up again draws nothing more. The texts that
 * Watch gathers in opened are compared with the expected features once the walk is over. The
 * second test skips the first battle and stops as soon as the toolbar exists.
 */
#include <set>

#include "../progression/Seasons.h"
#include "Tour.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "data/UnitInfoData.h"
#include "home/menu/HomePanel.h"
#include "home/menu/ToolbarScaler.h"
#include "home/onboarding/GameProgressPanel.h"
#include "home/onboarding/PopupIntro.h"
#include "play/Newcomer.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

// From an empty data folder to the last feature, by taps alone.
class FirstHourTour : public Tour {
 protected:
  FirstHourTour() : Tour("first_") {}

  void LookOnce(const std::string& name) {
    // The set has already grown when its size is read, so counting starts at 1. A zero goes in
    // front below ten, which keeps the pictures sorted in the order of the walk: the third name
    // gives 03_name, the twelfth 12_name.
    if (seen_.insert(name).second) Look(Fmt(seen_.size() < 10 ? "0{0}_{1}" : "{0}_{1}", seen_.size(), name));
  }

  // What passes without a tap. The posters are alike, so only some are drawn.
  void Watch() {
    // The intro counts as settled only when visible is negative and the mask's alpha is exactly
    // zero. Its title becomes the picture's name, so a page with a new title is drawn once.
    if (const PopupIntro* intro = World::FindActive<PopupIntro>())
      if (intro->txtDes->visible < 0 && intro->imgMask->color.a == 0) LookOnce(intro->txtTitle->text);
    const GameProgressPanel* panel = GameProgressPanel::Current();
    // Returning here leaves the feature out of opened, so a poster caught while it fades in, or
    // before its lock is gone and its icon has scale 1, can still be recorded by a later call.
    if (!panel || !panel->IsPresenting() || !panel->poster->IsLive() || panel->poster->alpha < 1) return;
    if (panel->lockTrans->activeSelf() || panel->featureIcon->object->local.scale.x != 1) return;
    if (!opened.insert(panel->featureName->text).second) return;
    // The size already includes this poster: 1, 7 and 13 leave a remainder of 1 and are drawn,
    // while 2 to 6 are only checked for layout flaws.
    if (opened.size() % 6 == 1) LookOnce(Fmt("unlock{0}", opened.size()));
    else EXPECT_EQ(Inspector::LayoutFlaws(), std::vector<std::string>{});
  }

  std::set<std::string> opened;  // the features that were announced

 private:
  std::set<std::string> seen_;
};

TEST_P(FirstHourTour, EveryFeatureOpens) {
  const std::set<std::string> pictured{
      "name",       "confirmButton", "openButton", "card1",    "tap2Close", "btnCloseWelcomeBoard", "btnUpgradeLevel",
      "drag",       "rerollButton",  "btnMoveBin", "hintShop", "buyButton", "btnCloseCoolBoard",    "btnFreeNoAds",
      "hintCore",   "btnContinue",   "afkView",    "btnQuick", "btnFree",   "upgradeSlotButton",    "startGameButton",
      "infoButton", "btnUpgrade",    "playButton"};
  const auto seasons = std::make_shared<Seasons>();
  const DateTime today = DateTime::FromSeconds(clock->now);
  // The season has to carry the year and month of the test's clock, and the remote must be in
  // place before the walk begins, because BATTLE PASS is among the features expected below.
  seasons->SetSeason(today.Year, today.Month);
  Use().remote = seasons;
  Newcomer newcomer(*game);
  newcomer.watchesIntro = true;
  newcomer.whileWaiting = [this] { Watch(); };
  newcomer.beforeMove = [&](const std::string& move) {
    if (pictured.contains(move)) LookOnce(move);
  };
  // ASSERT_TRUE would leave the test at once. Keeping the result until later lets the end be
  // captured for a walk that got stuck, too.
  const bool through = newcomer.Walk();
  game->Play(0.1f);
  Glimpse("end");
  ASSERT_TRUE(through) << newcomer.Trail();

  const TutorialRS* tutorial = GameRS::Ins()->Tut;
  EXPECT_EQ(GameRS::Ins()->Profile->pName, newcomer.name);
  EXPECT_EQ(tutorial->NumberPlayTime, 4);
  EXPECT_TRUE(tutorial->OpenChestTut && tutorial->OpenCardInfo && tutorial->TechCoreTut && tutorial->QuickClaimAfk);
  for (const CardData* card : GameRS::Ins()->Cards->CardUsable())
    EXPECT_GT(card->level, 0) << "the hand led past " << card->unitData->unitName;
  // The keys in opened are texts as displayed, so these English names are required only while IsOn
  // is false.
  for (const char* feature :
       {"SHOP", "CARDS", "MISSIONS", "AFK EARNINGS", "TECH CORE", "SYNERGIES", "BATTLE PASS", "GIFT CENTER",
        "QUICK REWARD", "WELCOME EVENT", "7 DAYS", "CALENDAR", "PIGGY BANK", "CYBER MARKET"})
    EXPECT_TRUE(opened.contains(feature) || LanguageSystem::Instance()->IsOn) << feature;
  const HomeMenuFrame* menu = HomePanel::Current()->menu;
  for (const SceneObject* button :
       {menu->DailyMission(), menu->afkView->object, menu->WelcomeMission(), menu->Daily7d(), menu->Daily28d(),
        menu->FirstPurchase(), menu->BattlePass(), menu->GiftCenter(), menu->btnGrowthExtra->object, menu->Piggy(),
        menu->CyperMarket()})
    EXPECT_TRUE(button->IsActive()) << button->Path();
}

TEST_P(FirstHourTour, WhoSkipsTheFirstBattleComesHomeAsItsWinner) {
  Newcomer newcomer(*game);
  newcomer.skipsFirstBattle = true;
  int coins = 0;
  newcomer.beforeMove = [&](const std::string& move) {
    // The amount is taken just before the confirming tap, so the comparison at the end shows that
    // skipping the battle pays nothing.
    if (move == "btnConfirm") coins = GameRS::Ins()->Inv->GetAmount(ConstantItemID::CoinID);
    if (move == "btnConfirm" || move == "homeButton") Look("skip_" + move);
  };
  ASSERT_TRUE(newcomer.Walk([] { return ToolbarScaler::Initialized(); })) << newcomer.Trail();
  EXPECT_TRUE(GameRS::Ins()->Tut->IsTutGameDone);
  EXPECT_EQ(GameRS::Ins()->Tut->CurrentStep, GameProgressStep::UnlockShop);
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::CoinID), coins) << "the question says so";
  EXPECT_EQ(GameRS::Ins()->Conqueror->Zones[0].winMax, 0) << "the question says so";
  // A battle that is cut short must not leave the game paused or running at another speed.
  EXPECT_EQ(Time::scale, 1);
}

ON_BOTH_SCREENS(FirstHourTour);

}  // namespace Vastel
