#pragma once

#include "../data/DataTest.h"
#include "../play/Player.h"
#include "Seasons.h"
#include "data/Inventory.h"
#include "data/Item.h"

namespace Vastel {

// The real game on its home screen, with a server whose time is the test's clock.
class ProgressionTest : public EngineTest {
 protected:
  ProgressionTest() { options.firstScene = 0; }

  void SetDate(int year, int month, int day) { SetTime(DateTime::FromDate(year, month, day).Seconds() + 12 * 3600); }
  void SetTime(int64_t unixSeconds) {
    clock->now = unixSeconds;
    http->reply = Json{{"t", unixSeconds}}.dump();
  }
  // As after the game was killed: what was not saved is lost.
  void Start() {
    if (SaveLoad::Initialized()) SaveLoad::Instance()->loaded = false;
    StartGame();
    Use().http = http;
    Use().remote = remote;
    ASSERT_TRUE(Player(*game).ReachHome());
    game->Play(0.5f);
  }
  void Resume() {
    World::AppPause(true);
    World::AppPause(false);
    game->Play(1.5f);
  }
  void StartWith(const char* key, const char* block) {
    SaveNow();
    Json document = Json::parse(SaveLoad::Instance()->LoadStringLocalData());
    document[key] = Json::parse(block);
    SaveLoad::Instance()->SaveLocalData(document.dump());
    Start();
  }
  static int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }

  std::shared_ptr<ScriptedHttp> http = std::make_shared<ScriptedHttp>();
  std::shared_ptr<Seasons> remote = std::make_shared<Seasons>();
};

}  // namespace Vastel
