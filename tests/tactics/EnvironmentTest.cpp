/*
 * Checks how the weather of a zone and the tiles on the ground change a unit and an enemy. Both
 * get stats of 100 and 1000 health, so changes can be read as percents. A test places them first,
 * then lays a tile under both or enters a zone, and lets a fight run for a chosen time. What a
 * tile or the weather changed must be gone once a fighter steps off or the weather is removed.
 */
#include "battle/Battle.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/UnitInfoData.h"
#include "data/zones/ConquerorData.h"
#include "tactics/environment/TerrainBase.h"
#include "tactics/environment/TerrainData.h"
#include "tactics/environment/WeatherData.h"

namespace Vastel {
namespace {

// A unit and an enemy with round numbers, which stand still and do nothing.
class EnvironmentTest : public BattleTest {
 protected:
  static constexpr int kFull = 1000;

  // Hands the test's own tiles to the spawning code in place of those of a wave.
  struct Ground : EnemySpawnMechanic {
    std::vector<TerrainWaveInfo> tiles;
    const std::vector<TerrainWaveInfo>& GetTerrain() override { return tiles; }
  };

  // Initialize must follow the new maximum, as it sets the current health from it.
  template <class T>
  T* Round(T* fighter) {
    CharacterStats& stats = *fighter->statBase;
    for (FloatStat* stat : {&stats.aspd, &stats.hit, &stats.evasion, &stats.moveSpeed}) stat->SetBaseValue(100);
    stats.atk.SetBaseValue(100);
    stats.maxHp.SetBaseValue(kFull);
    fighter->healthBase->Initialize();
    fighter->isDummy = true;
    return fighter;
  }
  // Comes before LayUnderBoth and ComeTo, since the effects depend on the faction and on who
  // stands where.
  void Stand(Faction faction) {
    unit = Round(PutUnit(1, 1));
    unit->data->unitData->faction = faction;
    foe = Round(PutEnemy(8, 3));
  }
  // The two places are those of Stand(); change them together.
  void LayUnderBoth(TerrainType type) {
    auto* ground = (new SceneObject("ground"))->Add<Ground>();
    ground->Active();
    ground->tiles = {{type, 1, 1}, {type, 8, 3}};
    ground->SpawnObstacle();
  }
  // The mode and the zone must be set before Apply, which chooses the weather by them.
  void ComeTo(int zone) {
    RM::Instance()->mode = GameMode::Story;
    GameRS::Ins()->Conqueror->CZ = zone;
    manager->Enviroment->Apply();
  }
  // A place away from both tiles.
  static void StepOff(CharacterBase* fighter) { fighter->object->SetPosition({0, 7}); }
  static int Hp(const CharacterBase* fighter) { return fighter->healthBase->currentHp; }

  UBase* unit = nullptr;
  EBase* foe = nullptr;
};

// The zone, the unit's faction and the values expected afterwards, where 100 means unchanged.
struct WeatherCase {
  int zone;
  Faction faction;
  float unitAspd, unitHit, foeAspd, foeSpeed;
  int foeAtk;
};
class WeatherTest : public EnvironmentTest, public testing::WithParamInterface<WeatherCase> {};

TEST_P(WeatherTest, ChangesItsNumbersOnceAndIsSeenUntilTheEnd) {
  const WeatherCase& c = GetParam();
  Stand(c.faction);
  ComeTo(c.zone);
  manager->Enviroment->InvokeAfterSpawn();
  EXPECT_NEAR(foe->statBase->aspd.Value(), c.foeAspd, 0.01f);
  EXPECT_NEAR(foe->statBase->moveSpeed.Value(), c.foeSpeed, 0.01f);
  EXPECT_NEAR(foe->GetDamage(), c.foeAtk, 1);
  // The unit is checked after this second call: in zone 3 its speed must stay at 85 and not drop
  // by another 15 %.
  manager->Enviroment->InvokeAfterSpawn();  // a unit on the tray meets the next wave as it is
  EXPECT_NEAR(unit->statBase->aspd.Value(), c.unitAspd, 0.01f);
  EXPECT_NEAR(unit->statBase->hit.Value(), c.unitHit, 0.01f);
  const WeatherItemData& weather = *manager->Enviroment->Weather->GetItem(c.zone);
  // Normal weather has no effect to be seen; the others must have one that is playing, and Remove
  // must clear it.
  EXPECT_EQ(weather.e && weather.e->IsPlaying(), weather.Type != WeatherType::Normal);
  manager->Enviroment->Remove();
  EXPECT_FALSE(weather.e);
}

// Zones 5 and 7 come twice, because there the unit's faction decides whether its hit chance falls
// or rises, while the enemy's values are the same for both.
INSTANTIATE_TEST_SUITE_P(Zones, WeatherTest,
                         testing::Values(WeatherCase{0, Faction::Modern, 100, 100, 100, 100, 100},
                                         WeatherCase{3, Faction::Modern, 85, 100, 85, 100, 100},
                                         WeatherCase{5, Faction::Modern, 100, 90, 100, 100, 110},
                                         WeatherCase{5, Faction::Beast, 100, 110, 100, 100, 110},
                                         WeatherCase{6, Faction::Modern, 115, 100, 100, 100, 115},
                                         WeatherCase{7, Faction::Beast, 100, 85, 100, 115, 100},
                                         WeatherCase{7, Faction::Raider, 100, 115, 100, 115, 100},
                                         WeatherCase{8, Faction::Modern, 100, 100, 100, 140, 100}),
                         [](const auto& info) { return std::to_string(info.index); });

TEST_F(EnvironmentTest, LightningStrikesByTheClockOfTheCampaignOnly) {
  Stand(Faction::Modern);
  ComeTo(4);
  StartFight();
  // Scripted random numbers lead the strike to the unit.
  random->next = {1, 1};
  // The strike falls between 1.8 and 2.3 seconds, takes 10 of 1000 health and stuns the unit.
  Play(1.8f);
  EXPECT_EQ(Hp(unit), kFull);
  Play(0.5f);
  EXPECT_EQ(Hp(unit), kFull - 10);
  EXPECT_TRUE(unit->isPause);
  RM::Instance()->mode = GameMode::Trial;
  // Given again, so that a strike would find the unit as before; in this mode none may come.
  random->next = {1, 1};
  Play(4);
  EXPECT_EQ(Hp(unit), kFull - 10);
}

TEST_F(EnvironmentTest, ADarkAuraChangesHealingUntilTheEnd) {
  Stand(Faction::Modern);
  ComeTo(9);
  auto healed = [](CharacterBase* fighter) {
    // Starting from 1 leaves room for the whole healing, which the maximum would otherwise cut.
    fighter->healthBase->currentHp = 1;
    fighter->healthBase->ChangeHp(101, HitType::Heal);
    return Hp(fighter) - 1;
  };
  // Of 101 points the unit gets half, 50.5 cut to 50, and the enemy one and a half times as much,
  // 151.5 cut to 151.
  EXPECT_EQ(healed(unit), 50);
  EXPECT_EQ(healed(foe), 151);
  manager->Enviroment->Remove();
  EXPECT_EQ(healed(unit), 101);
}

TEST_F(EnvironmentTest, ATileActsByTouchAndAgainOnWhoIsPutOnIt) {
  struct {
    TerrainType type;
    Faction faction;
    FloatStat CharacterStats::*stat;
    // "put" is the value once the unit was placed on the tile, "fighting" adds the touch during
    // the fight, and "enemy" has the touch alone. On mud, placing takes 25 and touching 35, so the
    // unit goes from 75 to 40 and the enemy to 65.
    float put, fighting, enemy;
  } cases[] = {{TerrainType::WindTile, Faction::Modern, &CharacterStats::aspd, 115, 130, 115},
               {TerrainType::SandTile, Faction::Modern, &CharacterStats::evasion, 60, 20, 140},
               {TerrainType::SandTile, Faction::Raider, &CharacterStats::evasion, 140, 180, 140},
               {TerrainType::MudTile, Faction::Modern, &CharacterStats::moveSpeed, 75, 40, 65}};
  for (const auto& c : cases) {
    SCOPED_TRACE(static_cast<int>(c.type));
    Stand(c.faction);
    LayUnderBoth(c.type);
    auto value = [&c](CharacterBase* fighter) { return (fighter->statBase->*c.stat).Value(); };
    // Lifting the unit and putting it back twice must leave the bonus of a single placing.
    for (int times = 0; times < 2; times++) {
      Cell(1, 1)->SetOwner(nullptr);
      Cell(1, 1)->SetOwner(unit->object);
    }
    EXPECT_NEAR(value(unit), c.put, 0.01f);
    StartFight();
    EXPECT_NEAR(value(unit), c.fighting, 0.01f);
    EXPECT_NEAR(value(foe), c.enemy, 0.01f);
    StepOff(foe);
    Play(0.1f);
    EXPECT_NEAR(value(foe), 100, 0.01f);
    // All cases share one battle, so the board, the units and the enemies are cleared for the next
    // one.
    manager->IsCombating = false;
    board->UnEquipAll();
    spawn->DespawnAllMonster();
    spawn->DespawnAllUnit();
  }
}

TEST_F(EnvironmentTest, AMineGoesOffOnce) {
  Stand(Faction::Modern);
  LayUnderBoth(TerrainType::LandMine);
  StartFight();
  Play(1);
  // The mine takes 30 % from both sides. It then leaves the list of the spawner, and the cell has
  // no terrain to give any more.
  EXPECT_EQ(Hp(unit), 700);
  EXPECT_EQ(Hp(foe), 700);
  EXPECT_TRUE(spawn->trs.empty());
  EXPECT_FALSE(Cell(1, 1)->CanGetTerrain());
}

TEST_F(EnvironmentTest, SpikesHurtOnlyUnitsEveryFiveSeconds) {
  Stand(Faction::Modern);
  LayUnderBoth(TerrainType::SpikeTrap);
  // Without a fight the spikes do nothing, however long a unit stands there.
  Play(1);
  EXPECT_EQ(Hp(unit), kFull);
  StartFight();
  Play(5);
  EXPECT_EQ(Hp(unit), 900);
  EXPECT_EQ(Hp(foe), kFull);
}

TEST_F(EnvironmentTest, ACurseDrainsUnitsAndFeedsEnemies) {
  Stand(Faction::Modern);
  LayUnderBoth(TerrainType::CurseTile);
  // Half of the health is gone, so that there is room for the healing.
  foe->healthBase->currentHp = 500;
  StartFight();
  // Time for three ticks of 10 each, with a margin before the fourth.
  Play(3.3f);
  EXPECT_EQ(Hp(unit), 970);
  EXPECT_EQ(Hp(foe), 530);
}

TEST_F(EnvironmentTest, IceGivesManaWhileOneStandsOnIt) {
  Stand(Faction::Modern);
  LayUnderBoth(TerrainType::IceTile);
  foe->attackBase->mpGain = 20;
  StartFight();
  // The bonus lasts as long as the contact and falls back to 0, not to an earlier value.
  EXPECT_EQ(foe->attackBase->mpGainBonus, 30);
  StepOff(foe);
  Play(0.1f);
  EXPECT_EQ(foe->attackBase->mpGainBonus, 0);
}

TEST_F(EnvironmentTest, ALivePlateActsInTheFifthSecondWhileItLies) {
  Stand(Faction::Modern);
  // The weather of zone 0 changes nothing, so what happens here comes from the plate.
  ComeTo(0);
  LayUnderBoth(TerrainType::ElectricTile);
  Cell(1, 1)->SetOwner(unit->object);
  Cell(8, 3)->SetOwner(foe->object);
  foe->healthBase->currentHp = 500;
  StartFight();
  // The plate acts between 3.8 and 4.4 seconds. It stuns the unit and heals the enemy by 300, from
  // 500 to 800.
  Play(3.8f);
  EXPECT_FALSE(unit->isPause);
  Play(0.6f);
  EXPECT_TRUE(unit->isPause);
  EXPECT_EQ(Hp(foe), 800);

  manager->Enviroment->EndWave();
  // The plate is taken from the unit's cell between two waves. The clock then starts again and
  // passes the same moment without a stun.
  Cell(1, 1)->terrainType = TerrainType::None;
  unit->UnPause();
  manager->Enviroment->StartWave();
  Play(6);
  EXPECT_FALSE(unit->isPause);
  EXPECT_EQ(Hp(foe), 800);
}

}  // namespace
}  // namespace Vastel
