/*
 * Base fixture for the mode tests: it starts the game, walks a player to the home screen and
 * offers steps that play the game on, so that the next one finds a settled screen. SetUp and
 * Restart both go through ComeHome, which builds a new player around the game just started.
 */
#pragma once
#include <optional>

#include "Support.h"
#include "battle/flow/GameSpawn.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "modes/daily/DailyModeData.h"
#include "play/Player.h"

namespace Vastel {

// The started game, at home.
class ModesTest : public EngineTest {
 protected:
  ModesTest() { options.firstScene = 0; }
  void SetUp() override {
    EngineTest::SetUp();
    ComeHome();
  }
  void ComeHome() {
    ASSERT_TRUE(player.emplace(*game).ReachHome());
    game->Play(2);
  }
  void Restart() {
    StartGame();
    ComeHome();
  }
  void Tap(const std::string& name, float wait = 0.7f) {
    ASSERT_TRUE(game->Tap(name)) << name;
    game->Play(wait);
  }
  void OpenDailyMode() {
    Player::ChooseZone(3, 0);
    SceneLoader::Instance()->LoadHomeScene();
    game->Play(3);
  }
  // All enemies fall at once; then until the next set-up or the result.
  void WinWave() {
    player->SetUp();
    Tap("startGameButton", 0.5f);
    // The result isn't checked, so a start that asks for no confirmation passes too.
    game->Tap("btnConfirm");
    game->Play(1.5f);
    // Goes through a copy, as a death may change the spawn's own list during the loop.
    for (const auto& enemy : std::vector(GameSpawn::Instance()->enemies)) enemy->Died();
    game->Play(5);
    if (!player->IsOver() && player->IsOffered()) player->TakeTactic();
    if (!player->IsOver()) game->Play(2);
  }
  static int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }
  static ConquerorData& Campaign() { return *GameRS::Ins()->Conqueror.GetRef(); }
  static DailyModeData& Daily() { return *GameRS::Ins()->DailyMode.GetRef(); }

  std::optional<Player> player;
};

}  // namespace Vastel
