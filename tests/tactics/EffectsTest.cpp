/*
 * Checks what single tactics do to units, enemies and the run. A test gives a tactic round values,
 * takes it as often as the wanted level, lets the board change or the time pass and compares the
 * stats with numbers worked out by hand. Bonuses are applied again whenever the board changes, so
 * many of the checks are about a bonus that must not add up. The later tests go through the clock
 * of a wave, kills and a run that is resumed.
 */
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/MergeManager.h"
#include "combat/fighter/CharacterAttack.h"
#include "data/CardData.h"
#include "enemies/EBase.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "tactics/Tactics.h"
#include "tactics/items/FightTactics.h"
#include "tactics/items/HelperTactics.h"
#include "units/DummyBase.h"

using namespace Vastel;

class EffectsTest : public TacticsTest {
 protected:
  // Attack and ability of 100 make a bonus in percent readable as it is, while 1234 health shows
  // how shares are rounded. ForceInit comes last, as it fills the health up to the new maximum.
  UBase* Unit(int row, int lane) {
    UBase* unit = PutUnit(row, lane);
    for (IntStat* stat : {&unit->Stat->atk, &unit->Stat->ap}) stat->SetBaseValue(100, true);
    unit->Stat->maxHp.SetBaseValue(1234, true);
    unit->Health->ForceInit();
    return unit;
  }
};

TEST_F(EffectsTest, EachStrengthensOnePartOfTheBoardOnce) {
  UBase* rows[] = {Unit(0, 0), Unit(1, 2), Unit(2, 4), Unit(3, 1)};
  const float speed = rows[0]->Stat->aspd.Value();
  Tactic(7)->Value = {10, 15, 20};           // attack in front
  Tactic(8)->Value = {10, 15};               // ability in the two rows behind
  Tactic(9)->Value = {10, 15, 20};           // speed in the middle
  Tactic(10)->Value = {10, 15, 20, 25, 30};  // health in the two rows in front
  // The level chooses the entry of Value: level 3 of tactic 7 gives 20, level 5 of tactic 10 gives
  // 30. For health that is 1234 * 1.3 = 1604.2, which is rounded up to 1605.
  for (auto [id, level] : {std::pair{7, 3}, {8, 1}, {9, 2}, {10, 5}}) Take(id, level);
  BoardChanged();
  // The second change must replace the bonuses of the first one and not add to them.
  BoardChanged();
  const int atk[] = {100, 100, 100, 121}, ap[] = {110, 110, 100, 100}, hp[] = {1234, 1234, 1605, 1605};
  for (int row = 0; row < 4; row++) {
    EXPECT_EQ(rows[row]->Stat->atk.Value(), atk[row]) << row;
    EXPECT_EQ(rows[row]->Stat->ap.Value(), ap[row]) << row;
    EXPECT_EQ(rows[row]->Stat->maxHp.Value(), hp[row]) << row;
    EXPECT_EQ(rows[row]->Health->currentHp, hp[row]) << row;
    EXPECT_NEAR(rows[row]->Stat->aspd.Value(), speed * (row == 1 || row == 2 ? 1.15f : 1), 0.01f) << row;
  }
}

TEST_F(EffectsTest, AUnitThatRisesOnTheBoardKeepsItsTactics) {
  UBase* front = PutUnit(3, 1);
  MergeManager::Instance()->AddOldUnit(front);
  Tactic(7)->Value = {20};  // attack in front
  Take(7);
  auto expectStronger = [&](int rank) {
    EXPECT_EQ(front->Rank, rank);
    // The base value grows with the rank, so the bonus is measured against the base of the moment
    // and not against a fixed number.
    EXPECT_NEAR(front->Stat->atk.Value(), 1.2f * front->Stat->atk.GetBaseValue(), 1) << rank;
  };
  // Both units must be known to the MergeManager before TryMerge can join them.
  MergeManager::Instance()->AddOldUnit(PutUnit(0, 0));
  MergeManager::Instance()->TryMerge(front, /*isFullSlot=*/true);
  Play(1);
  expectStronger(1);
  // The other unit went into the merge, so the random choice falls on this one.
  Take(16);  // a random unit rises
  Play(2);
  expectStronger(2);
}

TEST_F(EffectsTest, GoodSpiritsNeverAddUp) {
  UBase* unit = Unit(0, 0);
  const int crit = unit->Stat->critChance.Value();
  Tactic(14)->Value = {5};
  Take(14);
  // Added up, three changes would give 15 points of critical chance instead of 5.
  for (int i = 0; i < 3; i++) BoardChanged();
  EXPECT_EQ(unit->Stat->critChance.Value(), crit + 5);
  EXPECT_EQ(unit->Stat->atk.Value(), 105);
}

TEST_F(EffectsTest, BarriersCountTheNeighbours) {
  Tactic(5)->Value = {20};
  Tactic(6)->Value = {4, 5};
  UBase* corner = Unit(0, 0);
  Take(5);
  // Alone, it gets 20 % of 1234, 246.8 cut to 246. The first neighbour takes that away.
  EXPECT_EQ(corner->Health->currentBarrier, 246);
  Unit(0, 1);
  BoardChanged();
  EXPECT_EQ(corner->Health->currentBarrier, 0);
  Unit(1, 0);
  Unit(1, 1);
  // Level 2 gives 5 % for each neighbour, and the diagonal one counts too: 15 % of 1234 is 185.
  Take(6, 2);
  EXPECT_EQ(corner->Health->currentBarrier, 185);
}

TEST_F(EffectsTest, TimedOnesActOnceInEachWaveThatLastsLongEnough) {
  UBase* unit = Unit(0, 0);
  Take(2);
  // Runs one wave of the given length, which must be at least 3 seconds. The pause lies in the
  // middle with the time scale at 0, so it must not bring the tactic any closer.
  auto fight = [&](float seconds, float pause = 0) {
    PutEnemy(8, 4);
    manager->IsCombating = true;
    system->Apply();
    Play(3);
    Time::scale = 0;
    Play(pause);
    Time::scale = 1;
    Play(seconds - 3);
    manager->IsCombating = false;
    system->EndWave();
    return unit->Stat->atk.StatModifiers().size();
  };
  unit->isPause = true;
  EXPECT_EQ(fight(4), 0u);
  EXPECT_EQ(fight(4, 20), 0u);
  // The tactic acts somewhere between the 4th and the 7th second. Its modifier outlasts the wave,
  // so the next long wave makes it two.
  EXPECT_EQ(fight(7), 1u);
  EXPECT_EQ(fight(7), 2u);
}

TEST_F(EffectsTest, TheClockAlsoActsAtEveryFifthSecondAndUpToASecond) {
  std::vector<int> fifth, upTo;
  system->ActiveFutureHealing([&] { fifth.push_back(system->time); });
  system->AddActionRuntime(3, [&] { upTo.push_back(system->time); });
  manager->IsCombating = true;
  system->Apply();
  Play(17);
  EXPECT_EQ(fifth, (std::vector{5, 10, 15}));
  EXPECT_EQ(upTo, (std::vector{1, 2, 3}));
}

TEST_F(EffectsTest, HealingComesWithTimeAndWithAKill) {
  UBase* unit = Unit(0, 0);
  Tactic(1)->Value = {10};
  Tactic(12)->Value = {3, 4, 5};
  Take(1);
  Take(12, 3);
  unit->Health->currentHp = 100;
  // Calls the waiting action directly instead of playing until it is due. It heals 10 % of 1234,
  // cut to 123; the kill below heals 5 %, cut to 61.
  system->actionWait.begin()->second();
  EXPECT_EQ(unit->Health->currentHp, 100 + 123);
  system->InvokeLastHit(unit);
  EXPECT_EQ(unit->Health->currentHp, 100 + 123 + 61);
}

TEST_F(EffectsTest, EnemiesStartOnFireAndOneWithoutItsWeapon) {
  EBase* enemies[] = {PutEnemy(8, 0), PutEnemy(8, 4)};
  for (EBase* enemy : enemies) {
    enemy->Stat->maxHp.SetBaseValue(1000, true);
    enemy->Health->ForceInit();
  }
  Tactic(13)->Value = {1, 2};
  Take(13, 2);
  Take(27);
  manager->IsCombating = true;
  system->StartWave();
  for (EBase* enemy : enemies) enemy->Active();
  // The flags are added as numbers: exactly one of the two has lost its weapon.
  EXPECT_EQ(enemies[0]->attackBase->isDisarm + enemies[1]->attackBase->isDisarm, 1);
  Play(7);
  // Level 2 burns 2 % of 1000, so 20 at a time; by now that has happened five times.
  for (EBase* enemy : enemies) EXPECT_EQ(enemy->Health->currentHp, 900);
  // The numbers in the class names are one higher than the ids, so Tactic_14 belongs to id 13. The
  // cast isn't checked and must fit.
  static_cast<Tactic_14*>(Tactic(13))->BurnAtOnce();
  for (EBase* enemy : enemies) EXPECT_EQ(enemy->Health->currentHp, 880);
}

TEST_F(EffectsTest, TheDummyStandsInFrontAndGrows) {
  Take(4);
  ASSERT_EQ(spawn->dummy.size(), 1u);
  DummyBase* dummy = spawn->dummy[0];
  EXPECT_EQ(Cell(3, 2)->GetU(), dummy);
  const int hp = dummy->Health->currentHp;
  EXPECT_GT(hp, 0);
  Take(4);
  // Taking it again raises the dummy that stands there, with full health for its new rank, instead
  // of adding a second one.
  EXPECT_EQ(spawn->dummy.size(), 1u);
  EXPECT_EQ(dummy->Rank, 1);
  EXPECT_GT(dummy->Health->currentHp, hp);
  EXPECT_EQ(dummy->Health->currentHp, static_cast<Tactic_05*>(Tactic(4))->GetHp());
}

TEST_F(EffectsTest, GiftsComeOnceAndNotWithASavedRun) {
  UBase* unit = Unit(0, 0);
  const int before = rules->crystal;
  Tactic(0)->Value = {5, 8};
  Take(0, 2);
  Take(16);
  Play(2.5f);
  EXPECT_EQ(rules->crystal, before + 2 * 8);  // both are counted at the new level
  EXPECT_EQ(unit->Rank, 1);
  const auto& saved = GameRS::Ins()->SaveSquad->unit;
  EXPECT_EQ(saved.crystal, rules->crystal);
  EXPECT_EQ(saved.usingTeam.at(0).Rank, 1);
  // From here on the run is resumed: everything is reset and the tactics are applied again from
  // their saved numbers. The crystals and the rank are part of the save, so a gift handed out now
  // would count twice.
  catalogue->AssignUsable();
  system->ResetAll();
  Tactic(0)->ReApply(2);
  Tactic(16)->ReApply(0);
  catalogue->ReApply();
  Play(2.5f);
  EXPECT_EQ(rules->crystal, before + 2 * 8);
  EXPECT_EQ(unit->Rank, 1);
  EXPECT_EQ(system->tacticUsing.size(), 2u);
  EXPECT_EQ(Tactic(0)->curStack, 2);
  // A saved number of 0 still leaves the tactic at its first level.
  EXPECT_EQ(Tactic(16)->curStack, 1);
}
