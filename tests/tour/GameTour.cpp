/*
 * Drives a Player from the first start through home, battle set-up and a won zone to the next
 * fight, and in a second test from too little energy over an advertisement back into a battle.
 * Player takes care of the long stretches, while the taps in between visit the windows to be
 * pictured. The steps build on each other: a tap needs the screen that the one before it left
 * behind.
 */
#include "Tour.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/screens/IngameHUD.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "progression/energy/MoreEnergyData.h"

namespace Vastel {

// A new player's first steps.
class GameTour : public Tour {};

TEST_P(GameTour, FromTheFirstStartToAWonZone) {
  game->Play(0.5f);
  Look("game_01_logo");
  game->Play(3);
  Look("game_02_login");
  Player player(*game);
  ASSERT_TRUE(player.ReachHome());
  game->Play(2);
  Look("game_03_home");

  ASSERT_TRUE(player.EnterBattle());
  game->Play(1);
  Look("game_04_setup");
  Tap("pauseGameButton");
  Look("game_05_pause");
  Tap("btnHowToPlay");
  Look("game_06_rules");
  // The rules and the question about quitting are both closed again before resumeButton is tapped,
  // so the battle can be set up afterwards.
  Tap("rules/btnClose");
  Tap("quitButton");
  Look("game_07_quit");
  Tap("cancelButton");
  Tap("resumeButton");
  player.SetUp();
  Tap("startGameButton", 3);
  Look("game_08_fight");
  EXPECT_TRUE(player.PlayZone());
  game->Play(9);
  Look("game_09_won");
  ASSERT_TRUE(player.GoHome());
  game->Play(3);
  Look("game_10_next_zone");
  const Vec2 left{200, 900}, right{800, 900};
  // A finger moving right leads to the earlier zone. The repeated swipe in each direction checks
  // that the choice stays at the end instead of running past it, hence 0, 0, 1, 1.
  for (auto [from, to, zone] : {std::tuple{left, right, 0}, {left, right, 0}, {right, left, 1}, {right, left, 1}}) {
    game->Drag(from, to);
    game->Play(0.3f);
    EXPECT_EQ(GameRS::Ins()->Conqueror->CZ, zone);
    if (zone == 0) Look("game_10_won_zone");
  }
  EXPECT_TRUE(GameRS::Ins()->Conqueror->ZoneNewNotiale());
  player.EnterBattle();
  // The mark of the newly opened zone is still up before the battle, and entering the battle has
  // to clear it.
  EXPECT_FALSE(GameRS::Ins()->Conqueror->cz->notiEasy);
  player.SetUp();
  Tap("startGameButton", 6);
  Look("game_11_next_fight");
}

TEST_P(GameTour, AnAdvertisementBringsTheEnergyForABattle) {
  Player player(*game);
  ASSERT_TRUE(player.ReachHome());
  game->Play(1);
  // Taking energy straight from the inventory makes the second play button lead to the shortage
  // window instead of a battle.
  GameRS::Ins()->Inv->Remove(ConstantItemID::EnergyId, 17);
  game->Play(2);
  Tap("playButton", 1);
  Tap("cvPlay/playButton", 1);
  Look("energy_short");
  Tap("btnWatch", 5);
  Look("energy_reward");
  EXPECT_EQ(GameRS::Ins()->MoreEnergy->currentTurn, 1);
  Tap("closeButton", 1.5f);
  Look("energy_enough");
  Tap("btnClose");
  Tap("closeButton");
  EXPECT_TRUE(player.EnterBattle());
}

ON_BOTH_SCREENS(GameTour);

}  // namespace Vastel
