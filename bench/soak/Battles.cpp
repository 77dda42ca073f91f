// Plays the campaign headless: without any sense, to see whether that breaks something, and sensibly, to see how hard
// it is.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <random>
#include <thread>

#include "../Bench.h"
#include "Player.h"
#include "Soak.h"
#include "battle/GameManager.h"
#include "battle/ScrollBoard.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "engine/Game.h"
#include "engine/Log.h"
#include "engine/Services.h"
#include "engine/World.h"
#include "modes/ConquerorData.h"

using namespace Vastel;

namespace {

using Dice = std::mt19937;

int Roll(Dice& dice, int from, int before) { return from + static_cast<int>(dice() % (before - from)); }

// Everyone at a table plays a share of the battles in a process of their own, with a game and a player of their own.
// Answers the sum of what the battles answer.
int PlayAll(int battles, uint32_t seed, const std::function<int(Game&, Player&, Dice&)>& battle) {
  const int tables = std::max(1u, std::thread::hardware_concurrency());
  int results[2];
  if (pipe(results)) return 0;
  for (int table = 0; table < tables; table++) {
    if (fork()) continue;
    const auto folder = std::filesystem::temp_directory_path() / Fmt("ironvale-soak-{0}-{1}", getpid(), table);
    Dice dice(seed * 977 + table);
    int sum = 0;
    {
      Game game({.data = folder.string(), .window = false});
      Player player(game);
      player.ReachHome();
      for (int i = table; i < battles; i += tables) sum += battle(game, player, dice);
    }
    std::filesystem::remove_all(folder);
    _exit(write(results[1], &sum, sizeof sum) == sizeof sum ? 0 : 1);
  }
  close(results[1]);
  int all = 0, sum = 0;
  while (read(results[0], &sum, sizeof sum) == sizeof sum) all += sum;
  close(results[0]);
  while (wait(nullptr) > 0) {
  }
  return all;
}

void ChooseZone(int zone, int difficulty) {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = std::max(campaign->UZ, zone);
  campaign->SetCurrentZoneIndex(zone);
  campaign->SetCZ();
  campaign->cz->uDiffMode = std::max(campaign->cz->uDiffMode, difficulty);
  campaign->cz->SetCurrentDiffMode(difficulty);
  GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 20);
}

// Six of the types that are built.
void ChooseTeam(Dice& dice) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  std::vector<CardData*> built;
  for (const auto& card : cards->GetAllCardToSpawn())
    if (Assets::Exists(Fmt("Prefabs/Unit/U{0:D2}", card->uId - 99))) built.push_back(card);
  std::shuffle(built.begin(), built.end(), dice);
  for (int i = 0; i < CardCollectionData::kSlots; i++) cards->EquipByTeam(built[i], cards->equipTeam, i);
}

void ActAtRandom(Game& game, Dice& dice) {
  auto place = [&dice] { return Vec2(Roll(dice, 0, 5), Roll(dice, -4, 9)) * 1.68f; };
  switch (Roll(dice, 0, 16)) {
    case 0: game.Tap("rerollButton"); break;
    case 1: game.Tap("upgradeSlotButton"); break;
    case 2: game.Tap("btnPreview"); break;
    case 3: game.PressBack(); break;
    case 4: game.Tap("pauseGameButton"); break;
    case 5: game.Tap("resumeButton"); break;
    case 6: game.TapWorld(place()); break;
    case 7:
      if (game.Tap("startGameButton")) game.Play(Roll(dice, 1, 30));
      break;
    case 8: game.Tap(Fmt("card{0}/select", Roll(dice, 0, 3))); break;
    case 9: game.Tap("btnChoose"); break;
    case 10:
    case 11:
    case 12: game.DragWorld(place(), place(), Roll(dice, 1, 6) * 0.1f); break;
    default: game.Tap(Fmt("cards/card{0}", Roll(dice, 0, 3)));
  }
  game.Play(Roll(dice, 0, 6) * 0.1f);
}

int PlayWithoutSense(Game& game, Player& player, Dice& dice) {
  int errors = 0;
  auto stopListening = ListenToLog([&errors](LogLevel level, const std::string&) { errors += level == LogLevel::Error; });
  ChooseTeam(dice);
  ChooseZone(Roll(dice, 0, 10), Roll(dice, 0, 3));
  if (!player.EnterBattle()) errors++;
  for (int acts = Roll(dice, 5, 100); acts > 0 && !player.IsOver(); acts--) ActAtRandom(game, dice);
  if (!player.GoHome()) errors++;
  stopListening();
  return errors;
}

int WinsOf(int zone, uint32_t seed) {
  constexpr int kBattles = 100;
  return PlayAll(kBattles, seed, [zone](Game&, Player& player, Dice&) {
    ChooseZone(zone, 0);
    bool won = player.EnterBattle() && player.PlayZone();
    player.GoHome();
    return static_cast<int>(won);
  });
}

}  // namespace

int RandomBattles(uint32_t seed) {
  constexpr int kBattles = 1000;
  int errors = PlayAll(kBattles, seed, PlayWithoutSense);
  Print("random_battles", kBattles, "battles");
  Print("random_battle_errors", errors, "errors");
  return errors;
}

void PrintDifficulty(uint32_t seed) {
  Print("zone1_easy_wins_percent", WinsOf(0, seed), "%");
  Print("zone5_starter_wins_percent", WinsOf(4, seed), "%");
}
