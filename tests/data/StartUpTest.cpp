/*
 * Follows the game from the logo through login and home into the battle, then checks how fighters
 * and battle prices are looked up. The scene tests use EngineTest, since the scenes bring the
 * shared objects themselves; the lookups use DataTest, which makes them. Time moves only through
 * Play and Step, so the checks between them see a transition halfway.
 */
#include "DataTest.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "data/ConstantRS.h"
#include "data/PrefabRS.h"
#include "data/SceneLoader.h"
#include "enemies/EBase.h"
#include "enemies/bosses/BBase.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

bool InScene(const char* name) { return World::FindScene(name) != nullptr; }

}  // namespace

TEST_F(EngineTest, TheLogoLeadsToTheLoginScene) {
  World::LoadNow(0);
  // The change of scene falls between 1.9 and 2.1 seconds.
  game->Play(1.9f);
  EXPECT_TRUE(InScene("Logo"));
  game->Play(0.2f);
  EXPECT_TRUE(InScene("Login"));
  for (bool there : {RM::Initialized(), ConstantRS::Initialized(), SaveLoad::Initialized(), SceneLoader::Initialized()})
    EXPECT_TRUE(there);
}

TEST_F(EngineTest, TheBattleWaitsBehindTheHomeScene) {
  World::LoadNow(1);
  game->Step();
  SceneLoader* loader = SceneLoader::Instance();
  int shown = 0;
  loader->LoadHomeScene();
  game->Play(0.1f);
  EXPECT_TRUE(loader->loadGroup->IsActive());
  loader->LoadHomeScene([&shown] { shown++; });  // the first one gives way
  game->Play(1);
  EXPECT_TRUE(InScene("3_Home"));
  EXPECT_FALSE(InScene("Login"));
  // A battle that waits behind the home scene is not found by name until it is entered.
  EXPECT_FALSE(InScene("4_Game"));
  EXPECT_EQ(shown, 1);
  game->Play(1);
  EXPECT_FALSE(loader->loadGroup->IsActive());
  EXPECT_EQ(loader->fade->color.a, 0);

  // The loader must not count its waits in game time, which stands still at scale 0.
  Time::scale = 0;  // a paused game is left all the same
  loader->LoadGameScene();
  game->Play(0.4f);
  EXPECT_FALSE(InScene("4_Game"));
  game->Play(0.4f);
  EXPECT_TRUE(InScene("4_Game"));
  EXPECT_FALSE(InScene("3_Home"));
  // Scenes are numbered from 0, so 4_Game is 3.
  EXPECT_EQ(World::CurrentScene(), 3);

  game->Play(1);
  loader->LoadHomeScene();
  game->Play(2);
  EXPECT_FALSE(InScene("4_Game")) << "a new one waits";
  EXPECT_EQ(Time::scale, 1);
  // Called this way the login scene is there after a single step, and no battle waits behind it
  // for the load below.
  loader->LoadLoginScene({}, false);
  game->Step();
  EXPECT_TRUE(InScene("Login"));
  EXPECT_TRUE(SceneLoader::Initialized());
  loader->LoadGameScene();
  game->Play(2);
  EXPECT_TRUE(InScene("4_Game")) << "also when none waited";
}

TEST_F(DataTest, FightersAreFoundByTheirNumbers) {
  PrefabRS* prefabs = RM::Instance()->PrefabRS;
  // Files are numbered from 1 and units from 100, so 109 is U10; a plain 0 is taken as the first
  // unit too.
  for (auto [id, file] : {std::pair{100, "U01"}, {0, "U01"}, {109, "U10"}})
    EXPECT_EQ(prefabs->GetU(id), Assets::Template<UBase>(Fmt("Prefabs/Unit/{0}", file))) << id;
  EXPECT_EQ(prefabs->GetB(8), Assets::Template<BBase>("Prefabs/Boss/B09"));
  EXPECT_EQ(prefabs->GetB(9), Assets::Template<BBase>("Prefabs/Boss/B10"));

  auto* sixth = Assets::Get<ZonePreload>("Prefabs/Enemy/ZonePreload6");
  sixth->enemies = {Assets::Template<EBase>("Prefabs/Enemy/E12")};
  // This loads the enemies of zone index 4. GetE(5, 0) must still answer from ZonePreload6, the
  // file of index 5.
  prefabs->EPreload(4);
  EXPECT_EQ(prefabs->GetE(5, 0), sixth->enemies[0].get()) << "not those of the zone that was played last";
}

TEST_F(DataTest, BattlePricesFollowTheirTables) {
  auto* constants = (new SceneObject("constants"))->Add<ConstantRS>();
  EXPECT_EQ(constants->GetSlotCost(), 5);
  EXPECT_EQ(constants->GetMaxUpSlot(), 8);

  auto* asleep = new SceneObject("battle");
  asleep->SetActive(false);
  auto* battle = asleep->Add<GameManager>();
  auto* controller = asleep->Add<GameController>();
  auto* tactics = asleep->Add<TacticSystem>();
  battle->controller = controller;
  SingletonSlot<GameManager>::Fill(battle);
  SingletonSlot<TacticSystem>::Fill(tactics);
  struct Slots {
    int count;
    bool bonus;
    int price;
  };
  // With the bonus slot, 8 slots cost the 25 that 7 cost without it, and the limit goes from 8 to
  // 9.
  for (Slots slots : {Slots{3, false, 5}, {5, true, 10}, {7, false, 25}, {8, false, 10}, {8, true, 25}}) {
    controller->maxSlot = slots.count;
    tactics->bonusSlot = slots.bonus;
    EXPECT_EQ(constants->GetSlotCost(), slots.price) << slots.count;
    EXPECT_EQ(constants->GetMaxUpSlot(), slots.bonus ? 9 : 8);
  }

  // The price doubles with each rank above 1, so rank 5 gives 10 x 16 = 160. Rank 0 counts as 1,
  // and -1 gives as much as rank 6.
  const std::pair<int, int> prices[] = {{0, 10}, {1, 10}, {2, 20}, {3, 40}, {5, 160}, {6, 320}, {-1, 320}};
  for (auto [rank, price] : prices) EXPECT_EQ(constants->GetSellCost(10, rank), price) << rank;
  const std::pair<CClass, int> rows[] = {
      {CClass::Striker, 3}, {CClass::Medic, 2}, {CClass::Ranger, 1}, {CClass::Sniper, 0}};
  for (auto [cclass, row] : rows) EXPECT_EQ(constants->GetRow(cclass), row);
  EXPECT_EQ(ConstantRS::Units(134).name().str(), "unit_35");
  EXPECT_EQ(ConstantRS::Units(0).name().str(), "unit_01");
}
