#pragma once
#include "Support.h"
#include "data/GameRS.h"
#include "modes/story/ConquerorData.h"
#include "play/Inspector.h"
#include "play/Player.h"

namespace Vastel {

// The real game from its first screen on, on a tall and on a short phone. The pictures are for people to look at; an
// error line, a flaw in a picture or a button that can't be pressed fails a tour.
class Tour : public EngineTest, public testing::WithParamInterface<int> {
 protected:
  explicit Tour(std::string prefix = "") : prefix_(std::move(prefix)) {
    options.firstScene = 0;
    options.height = GetParam();
  }
  // Saves a picture and fails for each flaw that the Inspector finds in it.
  void Look(const std::string& name) {
    for (const std::string& flaw : inspector_.Inspect(FileOf(name))) ADD_FAILURE() << FileOf(name) << ": " << flaw;
  }
  // Only saves it: for the middle of an animation, where texts still fly and grow.
  void Glimpse(const std::string& name) { inspector_.Save(FileOf(name)); }
  void Tap(const std::string& name, float wait = 0.7f) {
    ASSERT_TRUE(game->Tap(name)) << name;
    game->Play(wait);
  }
  void ReachHome() {
    ASSERT_TRUE(Player(*game).ReachHome());
    game->Play(1);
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
  std::string FileOf(const std::string& name) const {
    return Fmt("build/tour/{0}{1}_{2}.png", prefix_, name, options.height);
  }
  std::string prefix_;  // of its pictures' names
  Inspector inspector_;
};

#define ON_BOTH_SCREENS(tour) \
  INSTANTIATE_TEST_SUITE_P(Screens, tour, testing::Values(2400, 1920), testing::PrintToStringParamName())

}  // namespace Vastel
