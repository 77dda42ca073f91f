#pragma once
#include <functional>

#include "engine/platform/Game.h"

namespace Vastel {
class CardView;
}

// Plays the real game through its screens, as someone would who knows the rules and likes strong units.
class Player {
 public:
  enum class Habit { Merges, NeverMerges };
  explicit Player(engine::Game& game, Habit habit = Habit::Merges) : game_(game), habit_(habit) {}

  std::function<bool(const Vastel::CardView&)> wants;  // a recruit; without it, any
  std::function<int(int)> valueOfTactic;               // by its id; without it, the first of the three is taken

  static void ChooseZone(int zone, int difficulty);  // for the next battle, as if the way there had been won

  bool ReachHome();                    // from the start of the game, as one who is past the tutorial
  bool EnterBattle();                  // from the home screen, until the first wave can be set up
  bool EnterDailyRun(int difficulty);  // the same
  bool EnterChallenge();
  bool EnterTower(int stage);     // with the last teams, and their squads if offered; until the challenge is offered
  bool EnterTrial(int cardId);    // until its first wave can be started
  void SetUp();                   // buys, merges and places units while there are crystals
  void Fight();                   // starts the wave and waits for the next set-up or the end
  void PlayWaves(int most = 50);  // until the battle is over; those that are repeated count
  bool PlayZone();                // the same in the campaign; true when it is won
  bool GoHome();                  // gives up a battle that still runs
  bool AwaitSetUp();              // of a battle that was started in another way
  bool IsOver() const;
  bool IsOffered() const;  // a choice of tactics
  void TakeTactic();
  bool AnswerChallenge(bool accept);  // the tower's offer

 private:
  void ClearHome();
  bool Press(const std::string& name);  // as soon as it can be pressed
  bool BuyBestCard();
  int BestTactic() const;  // its place among the three

  engine::Game& game_;
  Habit habit_;
};
