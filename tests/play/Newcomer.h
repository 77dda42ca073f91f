#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/platform/Game.h"

// Plays a new player's first hour, from wherever the game stands, until every feature is open. It goes only by what the
// screen offers: it follows the hand, presses the one button that is left, or the one that leads on.
class Newcomer {
 public:
  struct Move {
    std::string name;  // of the button, or of what is done
    std::function<void()> make;
  };

  explicit Newcomer(engine::Game& game) : game_(game) {}

  std::string name = "Robin";
  bool watchesIntro = false, skipsFirstBattle = false;
  bool goesOn = false;                                 // with a battle that was closed; else it is dropped
  bool givesUp = false;                                // leaves each battle as soon as it may
  std::function<void()> whileWaiting;                  // four times a second
  std::function<void(const std::string&)> beforeMove;  // it looks at the screen again afterwards
  std::vector<std::string> moves;                      // made so far

  static bool IsThrough();
  std::string Trail() const;                                  // its moves in one line
  bool Walk(const std::function<bool()>& until = IsThrough);  // false: a dead end, or a circle

 private:
  std::optional<Move> AwaitMove(const std::function<bool()>& until);
  std::optional<Move> Choose() const;
  std::optional<Move> ChooseInBattle() const;
  std::optional<Move> ChooseButton() const;
  std::vector<std::string> ButtonsThatLeadOn() const;

  engine::Game& game_;
};
