/*
 * Measures teams by letting them fight campaign battles and adding up tallies. Play runs one trial
 * on one phone, PlayAll spreads trials and seeds over jobs, and EvenMatch uses PlayAll to find the
 * level at which a team wins about half. Trials of one batch meet the same seeds, which makes
 * their tallies comparable.
 */
#include "Trial.h"

#include <cmath>

#include "Balance.h"
#include "Chores.h"
#include "Phone.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "play/Player.h"

using namespace Vastel;

namespace {

// A guest who is a starter has its place already.
void FieldTeamOf(const Trial& trial) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  std::vector<CardData*> team;
  for (int unit : trial.team) team.push_back(cards->GetBaseCard(unit - 1));
  if (!team.empty()) FieldTeam(team);
  // Units count from 1 and base cards from 0, so no guest asks for -1 and relies on a null answer.
  if (CardData* guest = cards->GetBaseCard(trial.guest - 1); guest && !cards->HasEquip(guest))
    cards->EquipByTeam(guest, cards->equipTeam, cards->kSlots - 1);
  // Comes last so that the guest gets the level too.
  for (CardData* card : cards->CardUsable()) card->level = trial.level;
}

}  // namespace

Tally& Tally::operator+=(const Tally& more) {
  battles += more.battles;
  won += more.won;
  waves += more.waves;
  beatenBosses += more.beatenBosses;
  skilledBosses += more.skilledBosses;
  return *this;
}

Tally Play(const Trial& trial, int battles, uint32_t seed) {
  Phone phone(seed);
  phone.afterFirstWave = trial.after;
  phone.Start();
  FieldTeamOf(trial);
  // Runs after the levels are set, so what it raises is not overwritten.
  if (trial.before) trial.before();
  Tally tally;
  for (int i = 0; i < battles; i++) {
    Player::ChooseZone(trial.zone, /*difficulty=*/0);
    phone.AddEnergy();
    const int waves = phone.PlayCampaign(trial.zone, /*difficulty=*/0);
    tally += {1, waves == GameRS::Ins()->Conqueror->Zones.at(trial.zone).Waves(), waves};
  }
  // The phone counts over all its battles, so these are taken once, after the loop.
  tally.beatenBosses = phone.beatenBosses;
  tally.skilledBosses = phone.skilledBosses;
  return tally;
}

std::vector<Tally> PlayAll(const std::vector<Trial>& trials, Seeds seeds, int battles) {
  const int count = static_cast<int>(trials.size());
  // With 3 trials and 2 seeds from 1, job 4 plays trial 1 with seed 2.
  const auto shares =
      RunJobs(count * seeds.count, [&](int i) { return Play(trials[i % count], battles, seeds.first + i / count); });
  std::vector<Tally> tallies(count);
  for (size_t i = 0; i < shares.size(); i++) tallies[i % count] += shares[i];
  return tallies;
}

Trial EvenMatch(Trial trial, int battles) {
  constexpr int kZone = 2, kTries = 14;
  trial.zone = kZone;
  std::vector<Trial> tries(kTries, trial);
  for (int level = 0; level < kTries; level++) tries[level].level = level;
  const std::vector<Tally> tallies = PlayAll(tries, {}, battles);
  // Of levels equally near, say with 40 and 60 percent, the lower is taken, as min_element answers
  // the first.
  const auto nearest =
      std::ranges::min_element(tallies, {}, [](const Tally& tally) { return std::abs(tally.WinsPercent() - 50); });
  return tries[nearest - tallies.begin()];
}
