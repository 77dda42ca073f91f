/*
 * Checks the game's data tables for fighters: the power and ability texts worked out from a
 * record, lookups with an index outside a table, and the order of the records. The order matters
 * because other code reaches records, rank factors and status effects by their position.
 */
#include "combat/fighter/CharacterData.h"

#include "Support.h"
#include "combat/fighter/StatusEffects.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"

namespace Vastel {
namespace {

using CharacterDataTest = EngineTest;

// Health growth is the only growth set here. One more zone brings 500 health and 100 power, so
// health counts for a fifth.
TEST_F(CharacterDataTest, PowerOfAnEnemyGrowsWithItsZone) {
  EnemyInfoData info;
  info.atk = 100, info.hp = 1000, info.ap = 50, info.aspd = 50, info.hit = 10, info.evasion = 5;
  info.hpUp = 500;
  EXPECT_EQ(info.GetPower(1), 315);
  EXPECT_EQ(info.GetPower(2), 415);
}

// The value is a percentage of the damage: 50 percent of 201 is 100.5, shown as 100. A text
// without the placeholder comes back unchanged, even with a stray brace or percent sign.
TEST_F(CharacterDataTest, AbilitiesNameTheirValue) {
  EnemyAbilityData ability{"Bite", "Bites for {0}.", 50};
  EXPECT_EQ(ability.GetDes(201), "Bites for <color=#FF8C21>100</color>.");
  ability.abilityDes = "100 % {pure";
  EXPECT_EQ(ability.GetDes(1), "100 % {pure");
}

// An index below the table gives its first entry and one above gives the last. An icon number that
// has no picture falls back to the enemy's plain one.
TEST_F(CharacterDataTest, LookUpsOutsideATableAnswerTheNearest) {
  const CharacterData& tables = *GameRS::Ins()->CharacterData;
  EXPECT_EQ(tables.enemies->Get(-1).enemyName, "Snarl");
  EXPECT_EQ(tables.enemies->Get(99).enemyName, tables.enemies->eInfo.back().enemyName);
  EXPECT_EQ(tables.enemies->GetEDifficult(99), tables.enemies->GetEDifficult(6));
  EXPECT_EQ(tables.units->GetFaction(99), Faction::Modern);
  EXPECT_EQ(tables.coinDummy->GetE(-3).Hp, tables.coinDummy->GetE(0).Hp);
  EXPECT_EQ(tables.enemies->Get(1).GetIcon(3), Sprite("foe_runner_eye"));
  EXPECT_EQ(tables.enemies->Get(1).GetIcon(9), Sprite("foe_runner"));
}

TEST_F(CharacterDataTest, EveryFighterHasARecordAndEveryRankAFactor) {
  const CharacterData& tables = *GameRS::Ins()->CharacterData;
  EXPECT_GE(tables.units->units.size(), 35u);
  EXPECT_GE(tables.enemies->eInfo.size(), 12u);
  EXPECT_GE(tables.bosses->bosses.size(), 10u);
  // An id must equal its position, or a lookup by id would return another fighter's record.
  for (size_t i = 0; i < tables.enemies->eInfo.size(); i++)
    EXPECT_EQ(tables.enemies->eInfo[i].eId, static_cast<int>(i));
  for (size_t i = 0; i < tables.bosses->bosses.size(); i++)
    EXPECT_EQ(tables.bosses->bosses[i].uId, static_cast<int>(i));
  for (auto* ranks : {&tables.units->rankStats, &tables.enemies->rankStats, &tables.tower->rankStats,
                      &tables.bosses->rankStats, &tables.unitFake->rankStats})
    EXPECT_EQ(ranks->size(), 7u);
}

// An effect is found by using its kind as an index, so the list must follow the enum without gaps.
// BuffBarrier is the one kind that has no effect object to show.
TEST_F(CharacterDataTest, StatusEffectsStandInTheOrderOfTheirKinds) {
  auto* holder = Assets::Template<CharacterStatusEffect>("Prefabs/Effect/StatusEffect");
  ASSERT_TRUE(holder);
  ASSERT_EQ(holder->effects.size(), 15u);
  for (size_t i = 0; i < holder->effects.size(); i++) {
    EXPECT_EQ(holder->effects[i]->Type, static_cast<StatusEffectType>(i));
    EXPECT_EQ(static_cast<bool>(holder->effects[i]->effect), holder->effects[i]->Type != StatusEffectType::BuffBarrier);
  }
}

}  // namespace
}  // namespace Vastel
