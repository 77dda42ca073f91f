#pragma once
#include <functional>
#include <map>
#include <random>

#include "engine/platform/Game.h"
#include "play/Outside.h"

// Plays the whole game without any sense: taps, drags, types, presses the back key, puts the phone away for days and
// kills the game. It prefers what it has seldom tapped and what leads there, so that it gets everywhere. The same seed
// plays the same.
class Monkey {
 public:
  explicit Monkey(uint32_t seed);
  ~Monkey();

  std::function<void()> onStart;                      // of the game, before its first frame
  std::function<void(const std::string&)> onStep;     // in words, before it is taken
  std::function<void(const std::string&)> onDeadEnd;  // the game is started anew after it

  void GetRich();  // every zone, nearly every card and much of every item, from the next start on
  void TakeOver(const std::string& save);  // before the first start
  void Play(double seconds);               // of the game, at least; over many starts
  void Close();                            // the game, at once; the next play starts it again
  double Seconds() const { return seconds_; }
  std::string Save() const;  // the document as it stands
  Outside& outside() { return *outside_; }

  // Of every layer, the lowest first.
  static std::vector<std::string> OpenScreens();

 private:
  struct Target {
    std::string path;
    engine::Vec2 at;  // px
  };
  struct Memory {  // of one target
    int taps = 0;
    double behind = 0;  // the appeal of what it led to
    double Appeal() const { return std::max(1.0 / (1 + taps), behind); }
  };
  static std::vector<Target> Targets();

  int Roll(int before) { return static_cast<int>(dice_() % before); }
  engine::Vec2 Anywhere();
  void Tell(const std::string& step);
  void Start();
  void Sit();
  void Act();
  void TapSomething();
  void TapTwoAtOnce();
  void DragSomething();
  void PutAway();
  void LetTimePass();
  void Wait(float seconds);
  void Watch();
  void FindWayHome();

  std::mt19937 dice_;
  std::shared_ptr<Outside> outside_;
  std::unique_ptr<engine::Game> game_;
  std::map<std::string, Memory> memories_;  // by path
  Memory* tapped_ = nullptr;                // last
  std::vector<std::string> tappedIn_;       // the screens that were open then
  bool patient_ = false;                    // gives no battle up in this sitting
  double seconds_ = 0;
  float locked_ = 0, fought_ = 0;  // seconds without a break
  std::string deadEnd_;
};
