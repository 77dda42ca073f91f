// What given teams achieve, without anything else that a player gathers.
#include <cmath>
#include <map>

#include "../Bench.h"
#include "Balance.h"
#include "Trial.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"

using namespace Vastel;

namespace {

constexpr int kUnits = 35;

// The lowest level at which the starters win half of their battles.
int HalfWinningLevel(int zone, int battles) {
  int low = 0, high = 99;
  while (low < high) {
    const int level = (low + high) / 2;
    if (Play({zone, level}, battles, /*seed=*/1).WinsPercent() >= 50) high = level;
    else low = level + 1;
  }
  return low;
}

}  // namespace

void PrintStarters(const Effort& effort) {
  constexpr int kZones[] = {1, 3};
  std::vector<Trial> trials;
  for (int zone : kZones) trials.push_back({zone - 1});
  const std::vector<Tally> tallies = PlayAll(trials, {1, effort.seeds}, effort.battles);
  for (size_t i = 0; i < tallies.size(); i++)
    Print(Fmt("starter_zone{0}_wins_percent", kZones[i]), tallies[i].WinsPercent(), "%");
}

void PrintZoneSteps(const Effort& effort) {
  constexpr int kLastZone = 10;
  const auto levels = RunJobs(kLastZone, [&](int zone) { return HalfWinningLevel(zone, effort.battles); });
  for (int zone = 0; zone < kLastZone; zone++)
    Print(Fmt("zone{0}_half_wins_level", zone + 1), levels[zone] + 1, "level");
}

void PrintUnitWorth(const Effort& effort) {
  struct Guest {
    Tally tally;
    CardRarity rarity = CardRarity::None;
  };
  const Trial match = EvenMatch({}, effort.battles);
  const auto guests = RunJobs(kUnits, [&](int i) {
    Guest guest;
    Trial trial = match;
    trial.guest = i + 1;
    trial.before = [&] { guest.rarity = GameRS::Ins()->Cards->GetBaseCard(i)->rarity; };
    guest.tally = Play(trial, effort.battles, trial.guest);
    return guest;
  });
  std::map<CardRarity, std::vector<double>> waves;
  for (const Guest& guest : guests) waves[guest.rarity].push_back(guest.tally.MeanWave());

  double spread = 0;
  for (int i = 0; i < kUnits; i++) {
    const auto& [tally, rarity] = guests[i];
    const double distance = 100 * (tally.MeanWave() / MedianOf(waves[rarity]) - 1);
    spread = std::max(spread, std::abs(distance));
    std::fprintf(stderr, "worth U%02d, rarity %d: wave %.1f, %+.0f%% of its rarity, wins %.0f%%\n", i + 1,
                 static_cast<int>(rarity), tally.MeanWave(), distance, tally.WinsPercent());
  }
  Print("unit_worth_spread_percent", spread, "%");
}
