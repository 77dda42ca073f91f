// A frame of a full battle: 12 units, 20 enemies and 60 shots, with all that they do; without drawing, then with it.
#include <cstdlib>
#include <filesystem>
#include <new>

#include "Bench.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/shots/FrontBullet.h"
#include "data/ConstantRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "enemies/EBase.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Game.h"
#include "framework/core/RandomHelper.h"
#include "play/Veteran.h"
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
  BackgroundHitBox* cell = BoardController::Instance()->Cell(firstRow + number / 5, number % 5);
  cell->SetOwner(fighter->object);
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

}  // namespace

void BenchBattleFrame() {
  const auto folder = std::filesystem::temp_directory_path() / "ironvale-bench";
  Game game({.data = folder.string(), .window = false, .firstScene = -1});
  Use().random = SeededRandom(1);
  (new SceneObject("rm"))->Add<RM>();
  (new SceneObject("save"))->Add<SaveLoad>();
  (new SceneObject("constants"))->Add<ConstantRS>();
  PassTheTutorial();
  World::LoadNow(kGameScene);
  game.PlayUntil([] { return GameManager::Initialized() && !GameManager::Instance()->IsIntro; });
  GameSpawn::Instance()->DespawnAllMonster();
  FillBoard();
  GameManager::Instance()->StartWave();
  auto frame = [&game] {
    MakeEndless();
    KeepShotsFlying();
    game.Step();
  };
  for (int i = 0; i < 1800; i++) frame();
  Print("battle_frame_us", Median(9, 200, frame), "us");
  const long before = allocations;
  for (int i = 0; i < 600; i++) frame();
  Print("battle_allocations", allocations - before, "in 600 frames");

  // In a desktop's window, with the processor doing what is a graphics card's work.
  Screen::width = 486;
  Screen::height = 1080;
  Painter painter(Screen::width, Screen::height);
  auto drawnFrame = [&] {
    frame();
    painter.DrawFrame({0, 0, Screen::width, Screen::height});
  };
  Print("battle_drawn_ms", Median(9, 30, drawnFrame) / 1000, "ms");
  std::filesystem::remove_all(folder);
}
