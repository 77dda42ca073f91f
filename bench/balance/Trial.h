#pragma once
#include <functional>
#include <vector>

// Easy battles of a new player whose six cards are all of one level.
struct Trial {
  int zone = 0;                       // from 0
  int level = 0;                      // from 0
  int guest = 0;                      // a unit that takes the starters' last place
  std::vector<int> team = {};         // six units in place of the starters
  std::function<void()> before = {};  // at home
  std::function<void()> after = {};   // the first wave of each battle
};

struct Tally {
  int battles = 0, won = 0, waves = 0;      // those that were won
  int beatenBosses = 0, skilledBosses = 0;  // those that struck with their skill before

  double WinsPercent() const { return 100.0 * won / battles; }
  double MeanWave() const { return static_cast<double>(waves) / battles; }
  Tally& operator+=(const Tally& more);
};

Tally Play(const Trial& trial, int battles, uint32_t seed);

struct Seeds {
  int first = 1, count = 1;
};

// What each of the trials achieves, with so many battles for each seed.
std::vector<Tally> PlayAll(const std::vector<Trial>& trials, Seeds seeds, int battles);

// At the level at which it comes nearest to winning half of its battles in the third zone.
Trial EvenMatch(Trial trial, int battles);
