// What given teams achieve, without anything else that a player gathers.
#include <cmath>
#include <cstdio>
#include <map>

#include "../Bench.h"
#include "Balance.h"
#include "Phone.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/UnitInfoData.h"
#include "modes/story/ConquerorData.h"
#include "play/Player.h"
#include "progression/energy/MoreEnergyData.h"

using namespace Vastel;

namespace {

constexpr int kUnits = 35;

// The starters on easy, all of one level.
struct Trial {
  int zone = 0;    // from 0
  int level = 0;   // from 0
  int guest = -1;  // the number of a unit that takes the last place
};

// How the battles of a trial went.
struct Score {
  double winsPercent = 0, meanWave = 0;
  CardRarity guestRarity = CardRarity::None;
};

// A guest who is a starter has its place already.
void FieldTeam(const Trial& trial) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  if (CardData* guest = cards->GetBaseCard(trial.guest); guest && !cards->HasEquip(guest))
    cards->EquipByTeam(guest, cards->equipTeam, cards->kSlots - 1);
  for (CardData* card : cards->CardUsable()) card->level = trial.level;
}

Score Play(const Trial& trial, int battles, uint32_t seed) {
  Phone phone(seed);
  phone.Start();
  FieldTeam(trial);
  Score score;
  if (const CardData* guest = GameRS::Ins()->Cards->GetBaseCard(trial.guest)) score.guestRarity = guest->rarity;
  for (int i = 0; i < battles; i++) {
    Player::ChooseZone(trial.zone, /*difficulty=*/0);
    GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, GameRS::Ins()->MoreEnergy->playGameNeed.a);
    const int waves = phone.PlayCampaign(trial.zone, /*difficulty=*/0);
    score.meanWave += static_cast<double>(waves) / battles;
    if (waves == GameRS::Ins()->Conqueror->Zones.at(trial.zone).Waves()) score.winsPercent += 100.0 / battles;
  }
  return score;
}

// Each seed plays a share.
double WinsPercent(const Trial& trial, const Effort& effort) {
  double sum = 0;
  for (const Score& score : RunJobs(effort.seeds, [&](int i) { return Play(trial, effort.battles, i + 1); }))
    sum += score.winsPercent;
  return sum / effort.seeds;
}

// The lowest level at which the starters win half of their battles.
int HalfWinningLevel(int zone, int battles) {
  int low = 0, high = 99;
  while (low < high) {
    const int level = (low + high) / 2;
    if (Play({zone, level}, battles, /*seed=*/1).winsPercent >= 50) high = level;
    else low = level + 1;
  }
  return low;
}

// The level at which the starters come nearest to winning half of their battles in the third zone.
Trial EvenMatch(const Effort& effort) {
  constexpr int kZone = 2, kTries = 8;
  const auto scores = RunJobs(kTries, [&](int i) { return Play({kZone, i}, effort.battles, i + 1); });
  const auto nearest =
      std::ranges::min_element(scores, {}, [](const Score& s) { return std::abs(s.winsPercent - 50); });
  Print("unit_worth_team_wins_percent", nearest->winsPercent, "%");
  return {kZone, static_cast<int>(nearest - scores.begin())};
}

}  // namespace

void PrintStarters(const Effort& effort) {
  for (int zone : {1, 3}) Print(Fmt("starter_zone{0}_wins_percent", zone), WinsPercent({zone - 1}, effort), "%");
}

void PrintZoneSteps(const Effort& effort) {
  constexpr int kLastZone = 10;
  const auto levels = RunJobs(kLastZone, [&](int zone) { return HalfWinningLevel(zone, effort.battles); });
  for (int zone = 0; zone < kLastZone; zone++)
    Print(Fmt("zone{0}_half_wins_level", zone + 1), levels[zone] + 1, "level");
}

void PrintUnitWorth(const Effort& effort) {
  const Trial match = EvenMatch(effort);
  const auto scores = RunJobs(kUnits, [&](int unit) {
    return Play({match.zone, match.level, unit}, effort.battles, unit + 1);
  });
  std::map<CardRarity, std::vector<double>> waves;
  for (const Score& score : scores) waves[score.guestRarity].push_back(score.meanWave);

  double spread = 0;
  for (int unit = 0; unit < kUnits; unit++) {
    const Score& score = scores[unit];
    const double distance = 100 * (score.meanWave / MedianOf(waves[score.guestRarity]) - 1);
    spread = std::max(spread, std::abs(distance));
    std::fprintf(stderr, "worth U%02d, rarity %d: wave %.1f, %+.0f%% of its rarity, wins %.0f%%\n", unit + 1,
                 static_cast<int>(score.guestRarity), score.meanWave, distance, score.winsPercent);
  }
  Print("unit_worth_spread_percent", spread, "%");
}
