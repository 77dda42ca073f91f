// Plays battles headless: all modes without any sense, to see whether that breaks something, and the campaign sensibly,
// to see how hard it is.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <random>
#include <set>
#include <sstream>

#include "../Bench.h"
#include "../Processes.h"
#include "Soak.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/UnitSkillData.h"
#include "enemies/EBase.h"
#include "engine/core/Log.h"
#include "engine/platform/Game.h"
#include "home/menu/HomePanel.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/daily/DailyModeData.h"
#include "modes/story/ConquerorData.h"
#include "modes/tower/TowerModeData.h"
#include "play/Player.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

using Dice = std::mt19937;

int Roll(Dice& dice, int from, int before) { return from + static_cast<int>(dice() % (before - from)); }

struct Results {
  int sum = 0;                     // of what the battles answer
  int broken = 0;                  // shares that did not come to their end
  std::set<std::string> fighters;  // every type that took part
} results;                         // of this process

void NoteFighters() {
  if (!GameSpawn::Initialized()) return;
  for (const auto& unit : GameSpawn::Instance()->units) results.fighters.insert(unit->object->name.str());
  for (const auto& enemy : GameSpawn::Instance()->enemies) results.fighters.insert(enemy->object->name.str());
}

// A share of the battles, with a game and a player of its own. Its results go out as one line.
void PlayShare(int first, int step, int battles, uint32_t seed, int output,
               const std::function<int(Game&, Player&, Dice&)>& battle) {
  const auto folder = std::filesystem::temp_directory_path() / Fmt("ironvale-soak-{0}", getpid());
  Dice dice(seed * 977 + first);
  {
    Game game({.data = folder.string(), .window = false});
    Player player(game);
    player.ReachHome();
    for (int i = first; i < battles; i += step) results.sum += battle(game, player, dice);
  }
  std::filesystem::remove_all(folder);
  std::string line = std::to_string(results.sum);
  for (const std::string& name : results.fighters) line += " " + name;
  line += "\n";
  _exit(write(output, line.data(), line.size()) > 0 ? 0 : 1);
}

// Every core plays a share.
Results PlayAll(int battles, uint32_t seed, const std::function<int(Game&, Player&, Dice&)>& battle) {
  const int shares = Cores();
  int ends[2];
  Results all;
  if (pipe(ends)) return all;
  for (int i = 0; i < shares; i++)
    if (fork() == 0) PlayShare(i, shares, battles, seed, ends[1], battle);
  close(ends[1]);

  std::string text;
  char piece[4096];
  for (ssize_t size; (size = read(ends[0], piece, sizeof piece)) > 0;) text.append(piece, size);
  close(ends[0]);
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    int sum = 0;
    words >> sum;
    all.sum += sum;
    for (std::string name; words >> name;) all.fighters.insert(name);
  }
  for (int status; wait(&status) > 0;) all.broken += status != 0;
  return all;
}

void ChooseZone(int zone, int difficulty) {
  Player::ChooseZone(zone, difficulty);
  GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 20);
}

// Any six of all units, with any abilities.
void ChooseTeam(Dice& dice) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  auto all = cards->GetAllCardToSpawn();
  std::shuffle(all.begin(), all.end(), dice);
  if (Roll(dice, 0, 2) == 0) {  // around one faction
    const Faction faction = all.front()->Faction();
    std::stable_partition(all.begin(), all.end(), [faction](CardData* card) { return card->Faction() == faction; });
  }
  for (int i = 0; i < CardCollectionData::kSlots; i++) {
    cards->EquipByTeam(all[i], cards->equipTeam, i);
    all[i]->ability->SetLevel(Roll(dice, 0, 5));
  }
}

// Any levels of the tech core and the classes, and the talents of any cards.
void ChooseBonuses(Dice& dice) {
  for (const auto& node : GameRS::Ins()->TechCore->items) node->SetData(Roll(dice, -1, 7));
  CollectionData* collection = GameRS::Ins()->Collection;
  for (CollectionItemData* entry : collection->Entries()) entry->SetLevel(Roll(dice, 0, 20));
  const int ownedPercent = Roll(dice, 0, 150);
  for (const auto& card : GameRS::Ins()->Cards->cards)
    card->isOwn = card->isEquipped || Roll(dice, 0, 100) < ownedPercent;
  collection->InitData();
}

// Those of the team's factions, which a short battle would hardly ever be offered.
void TakeFactionTactics(Dice& dice) {
  TacticData* catalogue = TacticSystem::Instance()->Data;
  for (TacticItemData* tactic : catalogue->usable) {
    if (tactic->faction == Faction::None || catalogue->IsMaxUsable() || Roll(dice, 0, 2) == 0) continue;
    tactic->Apply();
    catalogue->Destack(tactic);
  }
}

void GoToWave(int& currentWave, int wave) {
  GameSpawn::Instance()->DespawnAllMonster();
  currentWave = wave;
  GameManager::Instance()->ESM->StartWave(false, true);
}

// One that no wave of the campaign brings, behind the others.
void AddStranger(Dice& dice) {
  EBase* stranger = GameSpawn::Instance()->SpawnEnemy(Assets::Template<EBase>("Prefabs/Enemy/Coin01"), {});
  stranger->SetRank(Roll(dice, 0, 3));
  BoardController::Instance()->Cell(BoardController::MaxX - 1, Roll(dice, 0, 5))->SetOwner(stranger->object);
}

bool EnterCampaign(Player& player, Dice& dice) {
  const int zone = Roll(dice, 0, 10);
  ChooseZone(zone, Roll(dice, 0, 3));
  if (!player.EnterBattle()) return false;
  GameManager::Instance()->controller->AddCoin(Roll(dice, 0, 200));
  GoToWave(GameRS::Ins()->Conqueror->cz->currentWave, Roll(dice, 0, GameRS::Ins()->Conqueror->cz->Waves()));
  if (Roll(dice, 0, 10) == 0) AddStranger(dice);
  return true;
}

bool EnterDailyRun(Player& player, Dice& dice) {
  DailyModeData* daily = GameRS::Ins()->DailyMode;
  Player::ChooseZone(3, 0);
  daily->ResetOnOverDay();
  daily->session1.maxDif = Roll(dice, 0, DailySession1Data::kDifficulties);
  HomePanel::Current()->UpdateUI();
  if (!player.EnterDailyRun(daily->session1.maxDif)) return false;
  GameManager::Instance()->controller->AddCoin(Roll(dice, 0, 200));
  GoToWave(daily->CZ().currentWave, Roll(dice, 0, daily->CZ().Waves()));
  return true;
}

bool EnterChallenge(Player& player, Dice& dice) {
  Player::ChooseZone(3, 0);
  ChooseZone(Roll(dice, 0, 10), Roll(dice, 0, 3));
  GameRS::Ins()->DailyChallengeData->SetDefaultData();
  HomePanel::Current()->UpdateUI();
  if (!player.EnterChallenge()) return false;
  GameManager::Instance()->controller->AddCoin(Roll(dice, 0, 200));
  GoToWave(GameRS::Ins()->Conqueror->cz->currentWave, Roll(dice, 0, GameRS::Ins()->Conqueror->cz->Waves()));
  return true;
}

// Half of the battles are played sensibly up to any room, or the later ones would hardly be seen.
bool EnterTower(Player& player, Dice& dice) {
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  auto all = GameRS::Ins()->Cards->GetAllCardToSpawn();
  std::shuffle(all.begin(), all.end(), dice);
  TowerModeData::Team teams[2];
  for (int i = 0; i < 2 * CardCollectionData::kSlots; i++) {
    all[i]->SetOwner();
    teams[i % 2].push_back(all[i]->uId);
  }
  tower->SetTeam(teams[0], teams[1]);
  tower->ResetOnOverDay();
  tower->unlockedStage = tower->LastStage();
  tower->CanKeepSquad = Roll(dice, 0, 3) == 0;
  if (!player.EnterTower(Roll(dice, 0, tower->LastStage() + 1))) return false;
  if (!player.AnswerChallenge(/*accept=*/Roll(dice, 0, 2) == 0)) return false;
  player.PlayWaves(std::max(Roll(dice, -2, tower->CStage().Rooms()), 0));
  return true;
}

bool EnterTrial(Player& player, Dice& dice) {
  return player.EnterTrial(GameRS::Ins()->Cards->CardUsable()[Roll(dice, 0, CardCollectionData::kSlots)]->uId);
}

// The campaign has the most to try.
constexpr bool (*kEntrances[])(Player&, Dice&) = {EnterCampaign, EnterCampaign, EnterCampaign,  EnterCampaign,
                                                  EnterDailyRun, EnterTrial,    EnterChallenge, EnterTower};

void ActAtRandom(Game& game, Dice& dice) {
  auto place = [&dice] { return Vec2(Roll(dice, 0, 5), Roll(dice, -4, 9)) * 1.68f; };
  auto tapAny = [&game](std::initializer_list<const char*> names) {
    return std::ranges::any_of(names, [&game](const char* name) { return game.Tap(name); });
  };
  switch (Roll(dice, 0, 16)) {
    case 0: tapAny({"rerollButton", "btnRankup"}); break;
    case 1: tapAny({"upgradeSlotButton", "btnRankdown"}); break;
    case 2: tapAny({"btnPreview", "btnImmortal", "btnSkipWave"}); break;
    case 3: game.PressBack(); break;
    case 4: game.Tap("pauseGameButton"); break;
    case 5: game.Tap("resumeButton"); break;
    case 6: game.TapWorld(place()); break;
    case 7:
      if (tapAny({"startGameButton", "btnPlay"})) game.Play(Roll(dice, 1, 30));
      break;
    case 8: game.Tap(Fmt("card{0}/select", Roll(dice, 0, 3))); break;
    case 9: tapAny({"btnChoose", "btnConfirm"}); break;
    case 10:
    case 11:
    case 12: game.DragWorld(place(), place(), Roll(dice, 1, 6) * 0.1f); break;
    default: game.Tap(Fmt("cards/card{0}", Roll(dice, 0, 3)));
  }
  game.Play(Roll(dice, 0, 6) * 0.1f);
}

int PlayWithoutSense(Game& game, Player& player, Dice& dice) {
  int errors = 0;
  auto fail = [&errors](const std::string& why) {
    errors++;
    std::fprintf(stderr, "%s\n", why.c_str());
  };
  auto stopListening = ListenToLog([&fail](LogLevel level, const std::string& text) {
    if (level == LogLevel::Error) fail(text);
  });
  ChooseTeam(dice);
  ChooseBonuses(dice);
  if (!kEntrances[Roll(dice, 0, std::size(kEntrances))](player, dice)) fail("no battle begins");
  else TakeFactionTactics(dice);
  for (int acts = Roll(dice, 5, 200); acts > 0 && !player.IsOver(); acts--) {
    ActAtRandom(game, dice);
    NoteFighters();
  }
  if (!player.GoHome()) fail("no way home");
  stopListening();
  return errors;
}

int WinsOf(int zone, Player::Habit habit, uint32_t seed) {
  constexpr int kBattles = 100;
  return PlayAll(kBattles, seed,
                 [zone, habit](Game& game, Player&, Dice&) {
                   Player player(game, habit);
                   ChooseZone(zone, 0);
                   bool won = player.EnterBattle() && player.PlayZone();
                   player.GoHome();
                   return static_cast<int>(won);
                 })
      .sum;
}

}  // namespace

int RandomBattles(uint32_t seed) {
  constexpr int kBattles = 1000;
  setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);  // for the tower
  Results all = PlayAll(kBattles, seed, PlayWithoutSense);
  Print("random_battles", kBattles, "battles");
  Print("random_battle_fighters", all.fighters.size(), "types");
  Print("random_battle_errors", all.sum + all.broken, "errors");
  return all.sum + all.broken;
}

int PrintDifficulty(uint32_t seed) {
  Print("zone1_easy_wins_percent", WinsOf(0, Player::Habit::Merges, seed), "%");
  Print("zone1_never_merging_wins_percent", WinsOf(0, Player::Habit::NeverMerges, seed), "%");
  Print("zone5_starter_wins_percent", WinsOf(4, Player::Habit::Merges, seed), "%");
  return 0;
}
