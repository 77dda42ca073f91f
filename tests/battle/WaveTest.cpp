/*
 * Follows a wave from its start to its end: the order in which fighters wake, where they jump,
 * what is back in place after a win or a loss, and whom the target searches choose. Tests place
 * fighters on cells, start the wave or the fight, and end it by hand where the end is the subject.
 * EndWave works in two parts: enemies and blocks are cleared at once, while the units come home
 * after about a second of play, so time has to pass between the checks.
 */
#include "battle/Battle.h"
#include "battle/board/BackgroundHitBox.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/zones/TerrainType.h"

using namespace Vastel;

class WaveTest : public BattleTest {
 protected:
  // The hit box counts in cells, with the row as x and the lane as y, so the result compares with
  // (row, lane) and not with a world place.
  static Vec2 PlaceOf(const CharacterBase* fighter) {
    return Vec2(fighter->hitboxBase->PositionX, fighter->hitboxBase->PositionY);
  }
};

TEST_F(WaveTest, TheFrontWakesFirst) {
  UBase *behind = PutUnit(2, 4), *onTray = spawn->SpawnUnit(Assets::Template<UBase>("Prefabs/Unit/Test"), {}),
        *right = PutUnit(3, 1), *left = PutUnit(3, 0);
  EBase *far = PutEnemy(8, 0), *near = PutEnemy(6, 0);
  manager->StartWave();
  // StartWave sorts both lists, whatever the order of spawning. The unit without a cell stays in
  // the list and is told apart later by not waking.
  EXPECT_EQ(spawn->units, (std::vector<Ref<UBase>>{left, onTray, right, behind}));
  EXPECT_EQ(spawn->enemies, (std::vector<Ref<CharacterBase>>{near, far}));
  Play(0.6f);
  EXPECT_FALSE(near->IsActivated);
  // The nearest enemy wakes between 0.6 and 0.8 seconds, the next one a frame later, and the units
  // after the enemies.
  ASSERT_TRUE(game->PlayUntil([&] { return near->IsActivated; }, 0.2f));
  EXPECT_FALSE(far->IsActivated);
  game->Step();
  EXPECT_TRUE(far->IsActivated);
  EXPECT_FALSE(left->IsActivated);
  Play(0.3f);
  EXPECT_TRUE(left->IsActivated && behind->IsActivated);
  EXPECT_FALSE(onTray->IsActivated);
}

TEST_F(WaveTest, StealthUnitsJumpBehindTheEnemies) {
  UBase *first = PutUnit(3, 2), *second = PutUnit(2, 2);
  auto& cards = GameRS::Ins()->Cards->GetAllCardToSpawn();
  auto stealth =
      std::find_if(cards.begin(), cards.end(), [](CardData* card) { return card->Cclass() == CClass::Stealth; });
  // Just the card data is swapped, which is enough to make the two test units count as stealth.
  first->data = second->data = *stealth;
  manager->StartWave();
  EXPECT_EQ(PlaceOf(first), Vec2(9, 2));
  // Both come from lane 2. The first takes (9, 2), so the second has to make do with the lane
  // beside it.
  EXPECT_EQ(PlaceOf(second), Vec2(9, 1));
  EXPECT_FALSE(Cell(3, 2)->Empty() || Cell(2, 2)->Empty()) << "their homes stay taken";
  // The hit box jumps at once, but the visible object needs time to get there.
  Play(2);
  EXPECT_NEAR(first->object->Position().y, Cell(9, 2)->Place().y, 0.01f);
}

TEST_F(WaveTest, EveryoneIsHomeAgainAfterTheWave) {
  UBase *walker = PutUnit(3, 2), *dead = PutUnit(2, 1), *child = PutUnit(1, 1);
  // A summoned unit belongs to the wave and goes with it, unlike the walker and the dead unit,
  // which both return.
  child->IsChild = true;
  LifeRef<UBase> summoned = child;
  LifeRef<EBase> enemy = PutEnemy(6, 2);
  StartFight();
  dead->Died();
  ASSERT_TRUE(dead->IsDied);
  Play(1);
  manager->WaveEnding = true;
  manager->EndWave(true);
  EXPECT_TRUE(spawn->enemies.empty());
  EXPECT_FALSE(enemy) << "it is back in its pool";
  EXPECT_FALSE(summoned);
  // The return falls between 0.9 and 1.1 seconds after the end; until then the dead unit stays
  // hidden.
  Play(0.9f);
  EXPECT_FALSE(spawn->Applied || dead->object->IsActive());
  Play(0.2f);
  EXPECT_TRUE(spawn->Applied);
  for (UBase* unit : {walker, dead}) {
    EXPECT_TRUE(unit->object->IsActive());
    EXPECT_FALSE(unit->IsDied);
    EXPECT_FALSE(unit->IsActivated);
  }
  EXPECT_EQ(Cell(3, 2)->GetU(), walker);
  EXPECT_EQ(Cell(2, 1)->GetU(), dead);
  EXPECT_EQ(spawn->UnitUsingCount(), 2);
}

TEST_F(WaveTest, ALostWaveLaysItsBlocksAgainOnFreeCells) {
  struct Rocks : EnemySpawnMechanic {
    // One block is meant for the cell where the unit stands and one for a free cell, so of the two
    // just the second can be laid.
    std::vector<TerrainWaveInfo> tiles{{TerrainType::Block, 3, 2}, {TerrainType::Block, 5, 0}};
    const std::vector<TerrainWaveInfo>& GetTerrain() override { return tiles; }
  };
  manager->ESM = manager->object->Add<Rocks>();
  manager->ESM->Active();
  UBase* unit = PutUnit(3, 2);
  manager->ESM->Spawn(true);
  EXPECT_TRUE(Cell(5, 0)->Locked && Cell(5, 0)->IsBlock());
  StartFight();
  manager->EndWave(false);
  // The old block goes at once and is laid anew after the units are home. In the other order the
  // block for (3, 2) could take the unit's cell.
  EXPECT_TRUE(Cell(5, 0)->Empty() && spawn->trs.empty());
  Play(2);
  EXPECT_TRUE(Cell(5, 0)->Locked && Cell(5, 0)->IsBlock());
  EXPECT_EQ(Cell(3, 2)->GetU(), unit) << "it was home first";
  EXPECT_EQ(spawn->trs.size(), 1u);
}

TEST_F(WaveTest, NothingIsSpawnedAfterTheEnd) {
  UBase* prefab = Assets::Template<UBase>("Prefabs/Unit/Test");
  PutUnit(3, 2);
  PutEnemy(6, 2);
  StartFight();
  manager->EndSession();
  // After the session's end SpawnUnit gives null, so whoever spawns late has to be ready for that.
  EXPECT_EQ(spawn->SpawnUnit(prefab, {}), nullptr);
  EXPECT_EQ(spawn->UnitCount(), 0);
  manager->EndWave(false);  // the lost wave's own end comes later
  Play(5);
  EXPECT_EQ(spawn->UnitCount(), 0);
}

TEST_F(WaveTest, AFightIsFoughtToItsEnd) {
  for (int lane = 0; lane < 3; lane++) PutUnit(3, lane);
  PutEnemy(7, 1);
  StartFight();
  // The 60 seconds are an upper limit of play, there so that a fight that never ends fails instead
  // of hanging.
  EXPECT_TRUE(game->PlayUntil([&] { return spawn->EnemyUsingCount() == 0; }, 60));
  EXPECT_GT(spawn->UnitUsingCount(), 0);
}

TEST_F(WaveTest, TheWeakestIsChosen) {
  UBase *first = PutUnit(3, 0), *second = PutUnit(3, 1);
  EXPECT_EQ(spawn->GetUnitUsingHpLeast(), first) << "the first of equals";
  EXPECT_EQ(spawn->GetUnitUsingConnectable(first, false), second);
  // A unit that is already connecting is passed over, and the asking unit doesn't count, so nobody
  // is left.
  second->hitboxBase->connecting = true;
  EXPECT_EQ(spawn->GetUnitUsingConnectable(first, false), nullptr);
  second->healthBase->currentHp /= 2;
  EXPECT_EQ(spawn->GetUnitUsingHpLeast(), second);
  EXPECT_EQ(spawn->GetUnitUsingHpLeastNotMe(second), first);
  EBase* enemy = PutEnemy(6, 0);
  enemy->IsDied = true;
  EXPECT_EQ(spawn->GetEnemyHpLeast(), enemy) << "the only one, dead or not";
  // With a single enemy the search returns it without asking whether it is dead. With two it does
  // ask, and as both are dead it finds none.
  PutEnemy(7, 0)->IsDied = true;
  EXPECT_EQ(spawn->GetEnemyHpLeast(), nullptr);
}
