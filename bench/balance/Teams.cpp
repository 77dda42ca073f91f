// What given teams achieve, without anything else that a player gathers.
#include <cmath>
#include <map>

#include "../Bench.h"
#include "Balance.h"
#include "Chores.h"
#include "Phone.h"
#include "Trial.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "progression/profile/ProfileData.h"

using namespace Vastel;

namespace {

constexpr int kUnits = 35, kZones = 10;

// Gives what a player who pays nothing gets in about half a day, until the team has that power.
void GatherUntil(int power) {
  using ID = ConstantItemID;
  const std::map<int, int> income{{ID::CoinID, 20000}, {ID::Star, 60}, {ID::Ability, 40}, {ID::Techcore, 1}};
  constexpr int kPieces = 16, kPiecesOfSSR = 8;  // of each card
  constexpr int kChips = 4;                      // of each class
  constexpr int kLevels = 2;                     // of the player
  const Ref<GameRS> game = GameRS::Ins();
  while (game->Cards->GetPower() < power) {
    for (const auto& [item, amount] : income) game->Inv->Add(item, amount);
    for (int chip = ID::Striker; chip <= ID::Scout; chip++) game->Inv->Add(chip, kChips);
    for (int i = 0; i < kUnits; i++) {
      const CardData* card = game->Cards->GetBaseCard(i);
      game->Inv->Add(card->uId, card->rarity == CardRarity::SSR ? kPiecesOfSSR : kPieces);
    }
    game->Profile->currentLv += kLevels;
    ImproveTeam();
  }
}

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
  constexpr int kMeasured[] = {1, 3};
  std::vector<Trial> trials;
  for (int zone : kMeasured) trials.push_back({zone - 1});
  const std::vector<Tally> tallies = PlayAll(trials, {1, effort.seeds}, effort.battles);
  for (size_t i = 0; i < tallies.size(); i++)
    Print(Fmt("starter_zone{0}_wins_percent", kMeasured[i]), tallies[i].WinsPercent(), "%");
}

// Each zone against a team of the power that it advises.
void PrintAdvisedPower(const Effort& effort) {
  std::vector<Trial> trials;
  for (int zone = 0; zone < kZones; zone++)
    trials.push_back(
        {.zone = zone, .before = [zone] { GatherUntil(GameRS::Ins()->Conqueror->Zones[zone].GetPower()); }});
  const std::vector<Tally> tallies = PlayAll(trials, {}, effort.battles);
  for (int zone = 0; zone < kZones; zone++) {
    const auto& [battles, won, waves, bosses, skilled] = tallies[zone];
    Print(Fmt("advised_zone{0}_wins_percent", zone + 1), tallies[zone].WinsPercent(), "%");
    Print(Fmt("advised_zone{0}_boss_skill_percent", zone + 1), 100.0 * skilled / std::max(bosses, 1), "%");
  }
}

void PrintZoneSteps(const Effort& effort) {
  const auto levels = RunJobs(kZones, [&](int zone) { return HalfWinningLevel(zone, effort.battles); });
  for (int zone = 0; zone < kZones; zone++) Print(Fmt("zone{0}_half_wins_level", zone + 1), levels[zone] + 1, "level");
}

// Each unit in the last place of the starters, who would win half of their battles.
void PrintUnitWorth(const Effort& effort) {
  const auto rarities = RunJobs(kUnits, [](int i) {
    Phone phone(/*seed=*/1);
    phone.Start();
    return GameRS::Ins()->Cards->GetBaseCard(i)->rarity;
  });
  std::vector<Trial> trials(kUnits, EvenMatch({}, effort.battles));
  for (int i = 0; i < kUnits; i++) trials[i].guest = i + 1;
  const std::vector<Tally> tallies = PlayAll(trials, {1, effort.seeds}, effort.battles);
  std::map<CardRarity, std::vector<double>> waves;
  std::map<CardRarity, Tally> all;
  for (int i = 0; i < kUnits; i++) {
    waves[rarities[i]].push_back(tallies[i].MeanWave());
    all[rarities[i]] += tallies[i];
  }

  double spread = 0;
  for (int i = 0; i < kUnits; i++) {
    const double distance = 100 * (tallies[i].MeanWave() / MedianOf(waves[rarities[i]]) - 1);
    spread = std::max(spread, std::abs(distance));
    std::fprintf(stderr, "worth U%02d, rarity %d: wave %.1f, %+.0f%% of its rarity, wins %.0f%%\n", i + 1,
                 static_cast<int>(rarities[i]), tallies[i].MeanWave(), distance, tallies[i].WinsPercent());
  }
  Print("unit_worth_spread_percent", spread, "%");
  Print("ssr_worth", all[CardRarity::SSR].WinsPercent() - all[CardRarity::N].WinsPercent(), "points");
}
