// A frame of a full battle: 12 units, 20 enemies and 60 shots, with all that they do; without drawing, then with it.
#include <cstdlib>
#include <filesystem>
#include <new>

#include "Bench.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/FrontBullet.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EBase.h"
#include "enemies/bosses/BBase.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Game.h"
#include "framework/core/RandomHelper.h"
#include "play/Veteran.h"
#include "tactics/environment/EnviromentSystem.h"
#include "units/UBase.h"

using namespace Vastel;

static long allocations = 0;

void* operator new(size_t size) {
  allocations++;
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

constexpr int kUnits = 12, kEnemies = 20, kShots = 60;
constexpr int kEnemyTypes = 8;
constexpr int kGameScene = 3;
constexpr int kEndless = 1 << 30;  // hit points

void Place(CharacterBase* fighter, int number, int firstRow) {
  fighter->statBase->maxHp.SetBaseValue(kEndless / 1000);  // one frame's blows must not fell it
  BackgroundHitBox* cell = BoardController::Instance()->Cell(firstRow + number / 5, number % 5);
  cell->SetOwner(fighter->object);
  // A fighter takes its status effects from a pool at the first one. Chance would leave some cold for many minutes.
  fighter->AddStatusEffect(StatusEffectType::Burn, /*duration=*/1, /*deltaShot=*/1, /*value=*/0);
}

void FillBoard() {
  GameSpawn& spawn = *GameSpawn::Instance();
  for (int i = 0; i < kUnits; i++) {
    UBase* unit = spawn.SpawnUnit(Assets::Template<UBase>(Fmt("Prefabs/Unit/U{0:D2}", i + 1)), {});
    unit->SetUsing(true);
    Place(unit, i, 1);
  }
  for (int i = 0; i < kEnemies; i++) {
    const std::string type = Fmt("Prefabs/Enemy/E{0:D2}", i % kEnemyTypes + 1);
    Place(spawn.SpawnEnemy(Assets::Template<EBase>(type), {}), i, 5);
  }
}

// Nobody dies while it is measured.
void MakeEndless() {
  for (UBase* unit : GameSpawn::Instance()->units) unit->healthBase->currentHp = kEndless;
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies) enemy->healthBase->currentHp = kEndless;
}

void KeepShotsFlying() {
  static const auto prefab = Assets::Template<FrontBullet>("Prefabs/Shot/Arrow");
  GameSpawn& spawn = *GameSpawn::Instance();
  while (spawn.bullets.size() < kShots) {
    FrontBullet* shot = spawn.SpawnBullet(prefab, {RandomHelper::Range(0.0f, 6.7f), 0});
    shot->SetHitInfor(10, nullptr, HitType::Normal);
    shot->SetTarget(spawn.GetRandomEnemy());
    shot->Shoot(9, {0, 1});
  }
}

// Two of each card of a team with the synergies of Modern and Raider, against the ninth zone with its boss and tiles.
constexpr int kLateTeam[] = {17, 24, 21, 22, 29, 18};
constexpr int kLateZone = 8;

void ChooseLateBattle() {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  for (int slot = 0; slot < std::ssize(kLateTeam); slot++)
    cards->EquipByTeam(cards->GetCard(99 + kLateTeam[slot]), cards->equipTeam, slot);
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = kLateZone;
  campaign->SetCurrentZoneIndex(kLateZone);
  campaign->SetCZ();
}

void FillLateBoard() {
  constexpr int kFoes[] = {0, 4, 5, 6, 8, 10, 11};  // those of its waves
  GameSpawn& spawn = *GameSpawn::Instance();
  PrefabRS* prefabs = RM::Instance()->PrefabRS;
  BoardController::Instance()->UnEquipAll();
  ZoneData& zone = *GameRS::Ins()->Conqueror->cz;
  zone.currentWave = zone.Waves() - 1;
  GameManager::Instance()->ESM->SetData(/*tut=*/false);
  GameManager::Instance()->ESM->SpawnObstacle();
  for (int i = 0; i < kUnits; i++) {
    UBase* unit = spawn.SpawnUnit(prefabs->GetU(kLateTeam[i % std::size(kLateTeam)] - 1), {});
    unit->SetUsing(true);
    Place(unit, i, 1);
  }
  Place(spawn.SpawnEnemy(prefabs->GetB(kLateZone), {}), 0, 5);
  for (int i = 1; i <= kEnemies; i++)
    Place(spawn.SpawnEnemy(prefabs->GetE(kLateZone, kFoes[i % std::size(kFoes)]), {}), i, 5);
  EnviromentSystem::Instance()->InvokeAfterSpawn();
}

// A game with a save of its own, up to the set-up of a battle whose board is empty.
struct Arena {
  explicit Arena(const std::function<void()>& choose) {
    Use().random = SeededRandom(1);
    (new SceneObject("rm"))->Add<RM>();
    (new SceneObject("save"))->Add<SaveLoad>();
    (new SceneObject("constants"))->Add<ConstantRS>();
    PassTheTutorial();
    choose();
    World::LoadNow(kGameScene);
    game.PlayUntil([] { return GameManager::Initialized() && !GameManager::Instance()->IsIntro; });
    GameSpawn::Instance()->DespawnAllMonster();
  }
  ~Arena() { std::filesystem::remove_all(folder); }

  std::filesystem::path folder = std::filesystem::temp_directory_path() / "ironvale-bench";
  Game game{{.data = folder.string(), .window = false, .firstScene = -1}};
};

// The haste of Hush's clouds adds up until a wave ends, and these waves never do.
void EndHaste() {
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies) enemy->statBase->aspd.RemoveAllModifiers();
}

template <class F>
void Measure(const std::string& name, F frame) {
  constexpr int kWarmUp = 90000;  // frames: until the pools have seen the most that happens at once
  constexpr int kWave = 1800;     // frames
  GameManager::Instance()->StartWave();
  for (int i = 0; i < kWarmUp; i++) {
    if (i % kWave == 0) EndHaste();
    frame();
  }
  EndHaste();
  Print(name + "_frame_us", Median(9, 200, frame), "us");
  EndHaste();
  const long before = allocations;
  for (int i = 0; i < 600; i++) frame();
  const long made = allocations - before;
  Print(name + "_allocations", made, "in 600 frames");
}

}  // namespace

void BenchLateBattle() {
  Arena arena(ChooseLateBattle);
  FillLateBoard();
  Measure("late_battle", [&arena] {
    MakeEndless();
    arena.game.Step();
  });
}

void BenchBattleFrame() {
  Arena arena([] {});
  FillBoard();
  auto frame = [&arena] {
    MakeEndless();
    KeepShotsFlying();
    arena.game.Step();
  };
  Measure("battle", frame);

  // In a desktop's window, with the processor doing what is a graphics card's work.
  Screen::width = 486;
  Screen::height = 1080;
  Painter painter(Screen::width, Screen::height);
  auto drawnFrame = [&] {
    frame();
    painter.DrawFrame();
  };
  Print("battle_drawn_ms", Median(9, 30, drawnFrame) / 1000, "ms");
}
