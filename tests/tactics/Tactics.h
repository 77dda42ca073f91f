/*
 * Builds a battle scene in which a test can apply tactics by id and then watch the board. SetUp
 * puts the camera, two prefabs and a ship in place before it loads the catalogue that the tactic
 * system and the tests share. Take leads from applying a tactic through the wave-start step to
 * BoardChanged, which reports a successful input and plays 0.6 seconds.
 */
#pragma once
#include "battle/Battle.h"
#include "battle/board/InputController.h"
#include "battle/board/ShipBase.h"
#include "data/Inventory.h"
#include "data/zones/ConquerorData.h"
#include "framework/widgets/NotificationUI.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "units/UHealth.h"
#include "units/UStats.h"

// A battle with the whole catalogue of tactics, between two waves.
class TacticsTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    auto* camera = new engine::SceneObject("camera");
    camera->Add<engine::Camera>();
    engine::Instantiate(engine::Assets::Template("Prefabs/Ui/Notices"));
    engine::Instantiate(engine::Assets::Template("Prefabs/Battle/Tray"));
    spawn->ship = (new engine::SceneObject("ship"))->Add<Vastel::ShipBase>();  // a taken tactic saves the run
    system = Vastel::TacticSystem::Instance();
    system->Data = catalogue = engine::Assets::Get<Vastel::TacticData>("Datas/TacticData");
    catalogue->AssignUsable();
    game->Step();
  }

  Vastel::TacticItemData* Tactic(int id) { return catalogue->all.at(id); }
  // As the offer does it, with the set-up that follows.
  void Take(int id, int times = 1) {
    // Take(id, 3) applies and destacks three times, but the wave-start step after the loop runs
    // once for the whole batch.
    for (; times > 0; times--) {
      Tactic(id)->Apply();
      catalogue->Destack(Tactic(id));
    }
    system->ApplyOnStartWave();
    BoardChanged();
  }
  void BoardChanged() {
    Vastel::InputController::Instance()->InputSuccess();
    Play(0.6f);
  }

  engine::Ref<Vastel::TacticSystem> system;
  engine::Ref<Vastel::TacticData> catalogue;
};
