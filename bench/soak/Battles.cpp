// Plays battles of all modes without any sense, to see whether that breaks something.
#include <random>
#include <set>

#include "../Bench.h"
#include "Diary.h"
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
#include "data/zones/ConquerorData.h"
#include "enemies/EBase.h"
#include "engine/core/Log.h"
#include "engine/platform/Game.h"
#include "home/menu/HomePanel.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/daily/DailyModeData.h"
#include "modes/tower/TowerModeData.h"
#include "play/Outside.h"
#include "play/Player.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

using Dice = std::mt19937;

// Answers a number from `from` up to but not including `before`, which must be greater, as a
// remainder by zero is undefined. Roll(dice, -4, 9) gives -4 to 8.
int Roll(Dice& dice, int from, int before) { return from + static_cast<int>(dice() % (before - from)); }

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
    // The partition brings the first card's faction to the front and keeps the shuffled order
    // within both parts. With six slots, a faction of four cards fills four of them, and the first
    // two of the others take the rest.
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
  // Up to 149, so about a third of the battles, those with 100 or more, own every card. At 60 a
  // card is owned when its own roll is below 60; at 0 only the equipped ones are.
  const int ownedPercent = Roll(dice, 0, 150);
  for (const auto& card : GameRS::Ins()->Cards->cards)
    card->isOwn = card->isEquipped || Roll(dice, 0, 100) < ownedPercent;
  collection->InitData();
}

// Those of the team's factions, which a short battle would hardly ever be offered.
void TakeFactionTactics(Dice& dice) {
  TacticData* catalogue = TacticSystem::Instance()->Data;
  for (TacticItemData* tactic : catalogue->usable) {
    // IsMaxUsable is asked anew for each tactic, since those applied before may have filled the
    // limit. The roll stands last, so a tactic that is ruled out anyway uses up no random number.
    if (tactic->faction == Faction::None || catalogue->IsMaxUsable() || Roll(dice, 0, 2) == 0) continue;
    tactic->Apply();
    catalogue->Destack(tactic);
  }
}

// Takes the counter by reference because the campaign and the challenge keep it in `cz` and the
// daily run in CZ(). The old monsters go first, or they would stand among those of the new wave.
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
  // Comes after GoToWave, which despawns all monsters and would take the stranger along. One
  // battle in ten gets it.
  if (Roll(dice, 0, 10) == 0) AddStranger(dice);
  return true;
}

bool EnterDailyRun(Player& player, Dice& dice) {
  DailyModeData* daily = GameRS::Ins()->DailyMode;
  Player::ChooseZone(3, 0);
  daily->ResetOnOverDay();
  daily->session1.maxDif = Roll(dice, 0, DailySession1Data::kDifficulties);
  // The mode's data changed underneath the home panel, so it is brought up to date before the
  // player looks for the entrance.
  HomePanel::Current()->UpdateUI();
  if (!player.EnterDailyRun(daily->session1.maxDif)) return false;
  GameManager::Instance()->controller->AddCoin(Roll(dice, 0, 200));
  GoToWave(daily->CZ().currentWave, Roll(dice, 0, daily->CZ().Waves()));
  return true;
}

bool EnterChallenge(Player& player, Dice& dice) {
  Player::ChooseZone(3, 0);
  ChooseZone(Roll(dice, 0, 10), Roll(dice, 0, 3));
  GameRS::Ins()->DailyChallengeData->ResetOnOverDay();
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
    // Dealt in turn, even places to the first team and odd ones to the second, so no entry serves
    // in both. The list must hold twice kSlots cards.
    teams[i % 2].push_back(all[i]->uId);
  }
  tower->SetTeam(teams[0], teams[1]);
  tower->ResetOnOverDay();
  tower->unlockedStage = tower->LastStage();
  tower->CanKeepSquad = Roll(dice, 0, 3) == 0;
  if (!player.EnterTower(Roll(dice, 0, tower->LastStage() + 1))) return false;
  if (!player.AnswerChallenge(/*accept=*/Roll(dice, 0, 2) == 0)) return false;
  // Negative rolls become 0, and then no wave is played ahead. With 4 rooms the roll is -2 to 3,
  // so three of the six results play nothing and the others play 1 to 3 waves.
  player.PlayWaves(std::max(Roll(dice, -2, tower->CStage().Rooms()), 0));
  return true;
}

bool EnterTrial(Player& player, Dice& dice) {
  return player.EnterTrial(GameRS::Ins()->Cards->CardUsable()[Roll(dice, 0, CardCollectionData::kSlots)]->uId);
}

// The campaign has the most to try.
constexpr bool (*kEntrances[])(Player&, Dice&) = {EnterCampaign, EnterCampaign, EnterCampaign,  EnterCampaign,
                                                  EnterDailyRun, EnterTrial,    EnterChallenge, EnterTower};

void ActAtRandom(Game& game, Dice& dice, Diary& diary) {
  auto place = [&dice] { return Vec2(Roll(dice, 0, 5), Roll(dice, -4, 9)) * 1.68f; };
  // Tries the names in order and stops at the first that could be tapped, so one act taps one
  // button at most. Only a tap that worked is noted.
  auto tapAny = [&](std::initializer_list<std::string> names) {
    return std::ranges::any_of(names, [&](const std::string& name) {
      const bool tapped = game.Tap(name);
      if (tapped) diary.Note("tap " + name);
      return tapped;
    });
  };
  // Of 16 equal results three drag and three, 13 to 15, fall to the card taps at the end; the
  // others have one each. An act whose button cannot be tapped only lets the time below pass.
  switch (Roll(dice, 0, 16)) {
    case 0: tapAny({"rerollButton", "btnRankup"}); break;
    case 1: tapAny({"upgradeSlotButton", "btnRankdown"}); break;
    case 2: tapAny({"btnPreview", "btnImmortal", "btnSkipWave"}); break;
    case 3:
      diary.Note("back key");
      game.PressBack();
      break;
    case 4: tapAny({"pauseGameButton"}); break;
    case 5: tapAny({"resumeButton"}); break;
    case 6: game.TapWorld(place()); break;
    case 7:
      // Only a wave that was really started gets the longer time, 1 to 29, in which it can be
      // fought.
      if (tapAny({"startGameButton", "btnPlay"})) game.Play(Roll(dice, 1, 30));
      break;
    case 8: tapAny({Fmt("card{0}/select", Roll(dice, 0, 3))}); break;
    case 9: tapAny({"btnChoose", "btnConfirm"}); break;
    case 10:
    case 11:
    case 12: {
      const Vec2 from = place(), to = place();
      diary.Note(Fmt("drag from {0}, {1} to {2}, {3}", from.x, from.y, to.x, to.y));
      game.DragWorld(from, to, Roll(dice, 1, 6) * 0.1f);
      break;
    }
    default: tapAny({Fmt("cards/card{0}", Roll(dice, 0, 3))});
  }
  game.Play(Roll(dice, 0, 6) * 0.1f);
}

// The order matters: ChooseBonuses looks at which cards are equipped, so the team comes first, and
// the tactics wait until a battle has begun. A battle that does not begin is a fault, but the acts
// are played all the same, wherever the player then is.
void PlayWithoutSense(Game& game, Player& player, Dice& dice, Diary& diary, std::set<std::string>& fighters) {
  ChooseTeam(dice);
  ChooseBonuses(dice);
  const int entrance = Roll(dice, 0, std::size(kEntrances));
  diary.Note(Fmt("entrance {0}", entrance));
  if (kEntrances[entrance](player, dice)) TakeFactionTactics(dice);
  else diary.Fault("no battle begins");
  for (int acts = Roll(dice, 5, 200); acts > 0 && !player.IsOver(); acts--) {
    ActAtRandom(game, dice, diary);
    if (!GameSpawn::Initialized()) continue;
    for (const auto& unit : GameSpawn::Instance()->units) fighters.insert(unit->object->name.str());
    for (const auto& enemy : GameSpawn::Instance()->enemies) fighters.insert(enemy->object->name.str());
  }
  diary.Note("goes home");
  // The next battle of the series starts from home, so this is tried even after a fault.
  if (!player.GoHome()) diary.Fault("no way home");
}

}  // namespace

// Plays 40 series of 25 battles, 1000 in all, each series in its own process with its own seed.
// With 100 as the seed, series 7, counted from 0, has 107; a soak that is given 107 plays that
// series first, from the same dice.
int RandomBattles(uint32_t seed) {
  constexpr int kSeries = 40, kBattles = 25;
  auto play = [](Diary& diary) {
    setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);  // for the tower
    const auto outside = std::make_shared<Outside>(diary.seed);
    outside->Surround();
    Game game({.window = false});
    Player player(game);
    player.ReachHome();
    Dice dice(diary.seed);
    std::set<std::string> fighters;
    for (int i = 0; i < kBattles; i++) PlayWithoutSense(game, player, dice, diary, fighters);
    std::string names;
    for (const std::string& name : fighters) names += " " + name;
    LogInfo("in the battles of seed {0} fought{1}", diary.seed, names);
  };
  const Diary all = PlayApart({"player", kSeries, IsAnError, play}, seed);
  Print("random_battles", kSeries * kBattles, "battles");
  Print("random_battle_faults", all.faults, "faults");
  return all.faults;
}
