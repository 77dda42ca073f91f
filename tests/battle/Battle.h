#pragma once
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/ConfigIngame.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/fighter/PassiveActions.h"
#include "data/DataTest.h"
#include "enemies/EBase.h"
#include "framework/sound/SoundIG.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/synergy/SynergySystem.h"
#include "units/UBase.h"

// The real board in the middle of a battle, without intro and screen, on the fixed clock. The rules are plain ones, the
// same for each mode: waves bring nothing by themselves and end only when a test says so.
//   UBase* unit = PutUnit(3, 2);
//   EBase* enemy = PutEnemy(6, 2);
//   StartFight();
//   Play(2);
class BattleTest : public DataTest {
 protected:
  // Tests set the battle up themselves.
  struct ManagerWithoutIntro : Vastel::GameManager {
    void WhenStarted() override {}
  };

  void SetUp() override {
    DataTest::SetUp();
    for (const char* piece : {"Prefabs/Battle/Board", "Prefabs/Battle/Effects"})
      if (!engine::Instantiate(engine::Assets::Template(piece))) FAIL() << "there is no " << piece;
    auto* systems = new engine::SceneObject("Story");
    systems->SetActive(false);
    rules = systems->Add<Vastel::GameController>();
    spawner = systems->Add<Vastel::EnemySpawnMechanic>();
    systems->Add<Vastel::GameCounter>();
    systems->Add<Vastel::ConfigIngame>();
    systems->Add<Vastel::PassiveManager>();
    systems->Add<Vastel::TacticSystem>();
    systems->Add<Vastel::SynergySystem>();
    systems->Add<Vastel::EnviromentSystem>();
    systems->Add<Vastel::TechCoreSystem>();
    systems->Add<Vastel::CollectionSystem>();
    systems->Add<Vastel::SoundIG>();
    manager = systems->Add<ManagerWithoutIntro>();
    manager->controllerMode = {rules};
    manager->esmMode = {spawner};
    systems->SetActive(true);
    manager->IsIntro = false;
    board = Vastel::BoardController::Instance();
    spawn = Vastel::GameSpawn::Instance();
    game->Step();
  }

  Vastel::BackgroundHitBox* Cell(int row, int lane) { return board->Cell(row, lane); }

  // A fighter on a cell. During a fight it is awake at once.
  Vastel::UBase* PutUnit(int row, int lane, std::string_view prefab = "Prefabs/Unit/Test") {
    Vastel::UBase* unit = spawn->SpawnUnit(engine::Assets::Template<Vastel::UBase>(prefab), {});
    if (unit) unit->SetUsing(true);
    return Put(unit, row, lane);
  }
  Vastel::EBase* PutEnemy(int row, int lane, std::string_view prefab = "Prefabs/Enemy/Test") {
    return Put(spawn->SpawnEnemy(engine::Assets::Template<Vastel::EBase>(prefab), {}), row, lane);
  }

  // Begins the wave and plays until the last fighter is awake.
  void StartFight() {
    manager->StartWave();
    Play(0.9f + 1 / 60.0f * (spawn->units.size() + spawn->enemies.size()));
  }
  void Play(float seconds) { game->Play(seconds); }

  engine::Ref<Vastel::GameManager> manager;
  engine::Ref<Vastel::BoardController> board;
  engine::Ref<Vastel::GameSpawn> spawn;
  engine::Ref<Vastel::GameController> rules;
  engine::Ref<Vastel::EnemySpawnMechanic> spawner;

 private:
  template <class T>
  T* Put(T* fighter, int row, int lane) {
    if (!fighter) throw std::runtime_error("no such fighter");
    Cell(row, lane)->SetOwner(fighter->object, true);
    if (manager->IsCombating) fighter->Active();
    return fighter;
  }
};
