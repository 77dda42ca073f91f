#pragma once
#include "engine/platform/Game.h"

// Plays the real game through its screens, as someone would who knows the rules and likes strong units.
class Player {
 public:
  enum class Habit { Merges, NeverMerges };
  explicit Player(engine::Game& game, Habit habit = Habit::Merges) : game_(game), habit_(habit) {}

  bool ReachHome();    // from the start of the game
  bool EnterBattle();  // from the home screen, until the first wave can be set up
  void SetUp();        // buys, merges and places units while there are crystals
  void Fight();        // starts the wave and waits for the next set-up or the end
  bool PlayZone();     // wave after wave; true when it is won
  bool GoHome();       // gives up a battle that still runs
  bool IsOver() const;

 private:
  bool BuyBestCard();
  bool IsOffered() const;  // a choice of tactics
  void TakeTactic();

  engine::Game& game_;
  Habit habit_;
};
