#pragma once
#include <filesystem>
#include <functional>
#include <memory>

#include "engine/platform/Game.h"
#include "play/Outside.h"

// One player's device, with its own save, its own luck and a clock that only moves when it is set. The server goes by
// the same clock.
class Phone {
 public:
  using Save = std::filesystem::path;  // a folder

  explicit Phone(uint32_t seed, const Save& save = {});
  void CopySave(const Save& to) const;

  void PlayFirstHour();             // from the intro until the last hint
  void Start();                     // the game, up to its home screen; one that still runs is quit first
  void SetTime(int day, int hour);  // the first day is 1
  void Wait(int seconds);
  void AddEnergy();  // for one battle

  // Each from the home screen and back to it.
  int PlayCampaign(int zone, int difficulty);  // answers the waves won
  bool PlayDailyRun(int difficulty);           // answers whether it was won
  bool PlayTower(int stage);                   // the same
  int PlayChallenge();                         // answers the waves won today

  bool isSkilled = false;                // its player plans and places, instead of only buying and merging
  bool sellsUnits = false;               // before each wave one that has no place on the board
  std::function<void()> afterFirstWave;  // of each battle
  // In all its battles; the second are among the first.
  int lostWaves = 0, ranOutOfTime = 0;
  int beatenBosses = 0, skilledBosses = 0;  // those that struck with their skill before

 private:
  void Launch();
  void ClosePopups();
  void FightBattle();
  void SellUnit();
  void WatchWave();
  void GoHome();

  std::shared_ptr<Outside> outside_;
  std::unique_ptr<engine::Game> game_;
  bool timeIsUp_ = false, bossFights_ = false, bossCasts_ = false;  // in the wave that is fought
};
