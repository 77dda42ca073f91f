/*
 * Tries the ways into a battle: choosing and preparing a zone, a daily run and the trial of a
 * unit, along with the rewards for milestones. ComeHome puts the progress into the game data and
 * loads the home scene again, so the tests that use it start from the same place. The trial needs
 * no progress and goes home directly.
 */
#include "Tour.h"
#include "battle/flow/GameManager.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "framework/frames/HudRoots.h"
#include "modes/daily/DailyModeData.h"

namespace Vastel {

// The ways into a battle, for a player in the middle of the fourth zone.
class ModesTour : public Tour {
 protected:
  ModesTour() : Tour("modes_") {}
  void ComeHome() {
    ReachHome();
    for (int zone = 0; zone < 3; zone++) {
      // Each round chooses the newest zone and unlocks the one after it, so rounds 0 to 2 open
      // index 3, the fourth zone.
      Player::ChooseZone(zone, 0);
      GameRS::Ins()->Conqueror->UnlockNextZone();
    }
    GameRS::Ins()->Conqueror->Zones[3].highestWave = 9;
    GameRS::Ins()->Tut->Rateable = false;
    // The data was changed behind the back of the home screen, which is therefore loaded afresh.
    SceneLoader::Instance()->LoadHomeScene();
    game->Play(3);
    Tap("btnContinue", 1);
  }
  static int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }
};

TEST_P(ModesTour, AZoneIsChosenAndPrepared) {
  ComeHome();
  Tap("btnSwipeZone");
  Look("zones");
  // The height follows the screen under test: 2400 gives 1000.
  const float y = static_cast<float>(options.height) / 2 - 200;
  game->Drag({900, y}, {500, y}, 1.5f);
  game->Play(2);
  EXPECT_FALSE(game->Tap("select")) << "the fifth zone is locked";
  Look("zones_locked");
  // The drag to the left went from index 3 to the locked 4; two drags to the right lead back over
  // 3 to 2, the zone expected after select.
  for (int swipe = 0; swipe < 2; swipe++) {
    game->Drag({200, y}, {750, y}, 3);
    game->Play(2);
  }
  Tap("select");
  EXPECT_EQ(GameRS::Ins()->Conqueror->CZ, 2);
  Tap("nextZone");
  Look("prepare");
  const int coins = Held(ConstantItemID::CoinID);
  Tap("gift0/selectButton", 3);
  EXPECT_GT(Held(ConstantItemID::CoinID), coins);
  game->PressBack();
  game->Play(1);
  Tap("nextZone");
  Tap("buttonInfo");
  Tap("gift5/selectButton");
  // With the locked gift selected, the play button has to refuse the tap.
  EXPECT_FALSE(game->Tap("cvPlay/playButton"));
  Look("prepare_locked");
}

TEST_P(ModesTour, AMilestoneIsClaimed) {
  ComeHome();
  Tap("btnZoneReward", 1.5f);
  Tap("btnClaim", 3);
  game->PressBack();
  game->Play(1);
  Look("milestones");
  EXPECT_EQ(Held(ConstantItemID::Techcore), 1);
  Tap("btnHard");
  EXPECT_FALSE(game->Tap("btnClaim"));
}

TEST_P(ModesTour, ADailyRunIsWon) {
  ComeHome();
  GameRS::Ins()->DailyMode->session1.maxDif = 2;
  Tap("dailyMode");
  Look("daily");
  Tap("btnStartCoinMode", 1);
  Look("daily_start");
  Tap("closeGroup/btnClose");
  // Both windows are left again because EnterDailyRun finds its own way in.
  Tap("backButton");
  Player player(*game);
  ASSERT_TRUE(player.EnterDailyRun(0));
  player.SetUp();
  Tap("startGameButton", 3);
  Look("daily_fight");
  game->Play(20);
  player.PlayWaves();
  game->Play(7);
  Look("daily_result");
  EXPECT_TRUE(GameRS::Ins()->DailyMode->IsWin()) << "the starters win the first difficulty";
}

TEST_P(ModesTour, AUnitIsTried) {
  ReachHome();
  Tap("tabCards", 1);
  CardInfoPopup::Open(GameRS::Ins()->Cards->GetCard(104), {});
  game->Play(1);
  Tap("btnTryLock", 5);
  Tap("btnRankup");
  Look("trial");
  Tap("btnPlay", 4);
  Look("trial_fight");
  Tap("btnExit", 3);
  // Leaving the trial must tear down the battle and bring back the card's window from which it was
  // started.
  EXPECT_FALSE(GameManager::Initialized());
  EXPECT_TRUE(PopupHUD::Instance()->GetFrameOnTop<CardInfoPopup>());
}

ON_BOTH_SCREENS(ModesTour);

}  // namespace Vastel
