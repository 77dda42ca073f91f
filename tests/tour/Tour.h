#pragma once
#include "Support.h"
#include "data/GameRS.h"
#include "modes/story/ConquerorData.h"
#include "play/Player.h"

namespace Vastel {

// The real game from its first screen on, on a tall and on a short phone. The pictures are for people to look at; an
// error line or a button that can't be pressed fails a tour.
class Tour : public EngineTest, public testing::WithParamInterface<int> {
 protected:
  explicit Tour(std::string prefix = "") : prefix_(std::move(prefix)) {
    options.firstScene = 0;
    options.height = GetParam();
  }
  void Look(const std::string& name) {
    game->SavePicture(Fmt("build/tour/{0}{1}_{2}.png", prefix_, name, options.height));
  }
  void Tap(const std::string& name, float wait = 0.7f) {
    ASSERT_TRUE(game->Tap(name)) << name;
    game->Play(wait);
  }
  void EnterBattle(int zone) {
    Player player(*game);
    ASSERT_TRUE(player.ReachHome());
    game->Play(0.5f);
    GameRS::Ins()->Conqueror->UZ = zone;
    GameRS::Ins()->Conqueror->SetCurrentZoneIndex(zone);
    ASSERT_TRUE(player.EnterBattle());
    game->Play(2);
  }

 private:
  std::string prefix_;  // of its pictures' names
};

#define ON_BOTH_SCREENS(tour) \
  INSTANTIATE_TEST_SUITE_P(Screens, tour, testing::Values(2400, 1920), testing::PrintToStringParamName())

}  // namespace Vastel
