/*
 * Checks the synergies of the five factions and the tactics that build on them. Team() equips
 * cards, from which the synergies work out their tiers and the catalogue opens the matching
 * tactics; Learn() then takes some of these. The fighters are paused and have 100000 health, so
 * what happens to them comes from the effects under test and one percent is 1000. SetUp() replaces
 * the game's tuning by fixed values, from which the expected numbers follow.
 */
#include "Tactics.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "tactics/items/FactionTactics.h"
#include "tactics/synergy/Factions.h"
#include "units/DroneCarrier.h"
#include "units/UAttack.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {
namespace {

// Teams of one faction among fighters that stand still.
class SynergyTest : public TacticsTest {
 protected:
  static constexpr int kHp = 100000;

  // With numbers of their own, whatever the game is tuned to.
  void SetUp() override {
    // Must come first, as the values below are written into the catalogue and the synergies of the
    // running game.
    TacticsTest::SetUp();
    Synergy().Modern.bulletCount = {2, 4, 6};
    Synergy().Future.stunTime = {2, 3, 4};
    Synergy().Future.waitTime = 5;
    Synergy().Raider.damageExplosion = {15, 40, 80};
    Synergy().Imperial.droneCount = {1, 2, 3};
    Synergy().Beast.duration = {4, 8, 12};
    for (auto [id, value] : {std::pair{19, 20},
                             {23, 20},
                             {24, 10},
                             {25, 1},
                             {26, 2},
                             {28, -5},
                             {29, 1},
                             {32, 20},
                             {33, 5},
                             {35, 1},
                             {36, 20}})
      Tactic(id)->Value = {value};
    // The class names count from 1 and the ids from 0, so Tactic_30 is id 29. The casts aren't
    // checked and must keep this offset.
    static_cast<Tactic_30*>(Tactic(29))->apValue = {2};
    static_cast<Tactic_36*>(Tactic(35))->aspdValue = {10};
  }
  SynergyData& Synergy() { return *GameRS::Ins()->Synergy.GetRef(); }
  // By the numbers of its units; the rest are of factions without a synergy.
  void Team(std::vector<int> numbers) {
    // Fills up a short team; whatever goes beyond the slots is ignored.
    numbers.insert(numbers.end(), {8, 9, 14, 18, 23, 25});
    CardCollectionData* cards = GameRS::Ins()->Cards;
    // Card ids begin at 100 for unit 1, hence the 99.
    for (int slot = 0; slot < CardCollectionData::kSlots; slot++)
      cards->EquipByTeam(cards->GetCard(99 + numbers[slot]), cards->equipTeam, slot);
    // The tiers must be worked out before the catalogue is asked to choose, as it opens the
    // tactics of active factions.
    manager->Synergy->InitData();
    catalogue->AssignUsable();
  }
  void Learn(std::initializer_list<int> ids) {
    for (int id : ids) Take(id);
    // Some tactics take effect a moment after they are taken.
    Play(0.5f);
  }
  // The current health is set by hand, so the fighter is full whatever it had before.
  template <class T>
  T* Still(T* fighter) {
    fighter->isPause = true;
    fighter->statBase->maxHp.SetBaseValue(kHp, /*reset=*/true);
    fighter->healthBase->currentHp = kHp;
    return fighter;
  }
  // The number is padded to two digits: unit 1 is U01.
  UBase* Unit(int number, int row, int lane) { return Still(PutUnit(row, lane, Fmt("Prefabs/Unit/U{0:D2}", number))); }
  EBase* Foe(int row, int lane) { return Still(PutEnemy(row, lane)); }
  static int Lost(CharacterBase* fighter) { return kHp - fighter->healthBase->currentHp; }
  static bool IsStopped(CharacterBase* fighter) {
    // A fighter may have no status effects yet, which counts as not stopped.
    return fighter->StatusEffect &&
           fighter->StatusEffect->effects[static_cast<size_t>(StatusEffectType::StunFuture)]->active;
  }
};

TEST_F(SynergyTest, TiersFollowTheBattleTeamAndOpenItsTactics) {
  Team({1, 3, 17, 2, 20, 5});
  // Tiers count from 0, so this is the second one, reached with units 1, 3 and 17.
  EXPECT_EQ(Synergy().Modern.currentStack, 1);
  EXPECT_EQ(Synergy().Beast.currentStack, 0);
  EXPECT_EQ(Synergy().Raider.GetPercentDamage(), 0);
  // Tiers are added up, not factions: two for Modern and one for Beast. The single Raider gives
  // nothing, so five of the six cards are active.
  EXPECT_EQ(Synergy().GetActiveCount(), 3);
  EXPECT_EQ(Synergy().activeCard.size(), 5u);
  EXPECT_TRUE(catalogue->GetTactic(19) && catalogue->GetTactic(35));
  EXPECT_FALSE(catalogue->GetTactic(28));

  Team({4, 7, 12, 30});
  EXPECT_EQ(Synergy().GetActiveCount(), 3);
  EXPECT_TRUE(catalogue->GetTactic(34));
  // The tactics that the former team had opened must be closed again.
  EXPECT_FALSE(catalogue->GetTactic(35) || catalogue->GetTactic(19));
}

TEST_F(SynergyTest, EveryTierCanBeReachedAndEveryFactionTacticShowsItsNumbers) {
  for (Faction faction : {Faction::Modern, Faction::Future, Faction::Raider, Faction::Imperial, Faction::Beast})
    EXPECT_GE(std::ranges::count(GameRS::Ins()->Cards->cards, faction, [](CardData* card) { return card->Faction(); }),
              Synergy().GetRecord(faction)->stack.back());
  for (const auto& tactic : catalogue->all)
    EXPECT_EQ((tactic->GetDes() + tactic->GetDesAtPause()).find('{'), std::string::npos) << tactic->Name;
}

TEST_F(SynergyTest, AFactionWhoseTableIsBrokenIsFoundAndGivesNothing) {
  // A table without any loaded data: the records must exist, so that callers can ask them, but
  // stay inactive.
  SynergyData broken;
  for (Faction faction : {Faction::Modern, Faction::Future, Faction::Raider, Faction::Imperial, Faction::Beast}) {
    ASSERT_TRUE(broken.GetRecord(faction));
    EXPECT_FALSE(broken.GetRecord(faction)->IsActive());
  }
}

TEST_F(SynergyTest, ASwitchGetsTheValueOfTheLevelThatWasReached) {
  using T = TacticSystem;
  // Member pointers let one loop check a switch of the system together with the value that belongs
  // to it.
  struct Case {
    int id;
    bool T::*isOn;
    int T::*value;
  };
  for (Case each : {Case{17, &T::doubleNormalAttack, &T::doubleNormalAttackStep},
                    {18, &T::isRangedUnitBulletBounce, &T::rangedUnitBulletBounceStep},
                    {22, &T::modernRocketAtNormal, &T::modernRocketAtNormalStep},
                    {30, &T::isRaiderBuffBarrierOnDied, &T::raiderBuffBarrierOnDiedValue},
                    {31, &T::isDroneCorp, &T::imperialDroneCorpBarrierValue}}) {
    // Taken twice, a tactic stands at level 2, whose value is at index 1.
    Learn({each.id, each.id});
    EXPECT_TRUE(system.get()->*each.isOn) << each.id;
    EXPECT_EQ(system.get()->*each.value, Tactic(each.id)->Value.at(1)) << each.id;
  }
}

TEST_F(SynergyTest, TextsWithNumbersOfTheirOwnTellWhatTheFightUses) {
  for (auto [id, percent] :
       {std::pair{21, &TacticSystem::modernExplosionPercent}, {34, &TacticSystem::imperialMoreAtkPerDrone}})
    for (int level = 1; level <= 5; level++) {
      // Each round adds one level. The number is looked for between the brackets of its color
      // tags, so the same digits elsewhere in the text don't count.
      Learn({id});
      const std::string number = Fmt(">{0}%<", system.get()->*percent), text = Tactic(id)->GetDesAtPause();
      EXPECT_NE(text.find(number), std::string::npos) << number << " in " << text;
    }
}

TEST_F(SynergyTest, AllTacticsAtTheirTopHoldThroughOneFightWithoutAnError) {
  // Two units each of Modern, Imperial and Future, placed in rows 2 and 3.
  const std::vector<int> numbers = {1, 3, 4, 7, 10, 13};
  Team(numbers);
  for (int i = 0; i < std::ssize(numbers); i++) PutUnit(2 + i / 3, i % 3, Fmt("Prefabs/Unit/U{0:D2}", numbers[i]));
  for (const auto& tactic : catalogue->all) {
    tactic->Init();
    // Taken whether or not the team has the faction, so tactics must also bear having no unit to
    // act on.
    Take(tactic->Id, /*times=*/5);
  }
  Play(2);
  EXPECT_EQ(system->tacticUsing.size(), catalogue->all.size());
  EBase* foe = Foe(5, 2);
  foe->statBase->maxHp.SetBaseValue(10, /*reset=*/true);  // shares of it hardly hurt: the fight outlasts every clock
  StartFight();
  Play(12);
  EXPECT_GT(Lost(foe), 0);
}

TEST_F(SynergyTest, SomeTacticsHelpOnlyARarityOrAFaction) {
  Team({1, 2});
  UBase *common = Unit(1, 0, 0), *beast = Unit(2, 0, 2);
  // The way back from a card id to the number of its unit.
  UBase* rarest = Unit(ConstantRS::Instance()->Cards->cardSSR.at(0)->uId - 99, 0, 4);
  Take(11);
  BoardChanged();
  // Tactic 11 strengthens the common unit and leaves the rarest one as it was.
  EXPECT_NEAR(common->Stat->GetMaxHp(), PercentOf(kHp, 100 + Tactic(11)->GetValue()), 1);
  EXPECT_EQ(rarest->Stat->GetMaxHp(), kHp);

  const int before = beast->Stat->GetMaxHp();
  Take(37);
  system->StartWave();
  // The share is taken from the base health and added to what tactic 11 gave, not multiplied with
  // it. The common unit must not change this time.
  EXPECT_NEAR(beast->Stat->GetMaxHp(), before + PercentOf(kHp, Tactic(37)->GetValue()), 1);
  EXPECT_NEAR(common->Stat->GetMaxHp(), PercentOf(kHp, 100 + Tactic(11)->GetValue()), 1);
}

TEST_F(SynergyTest, RocketsHitExplodeAndPay) {
  Team({1, 3, 17});  // four rockets
  // Leaves 30 % of a hit for the explosion.
  Tactic(21)->Value = {-70};
  Learn({19, 20, 21});
  system->MordenSetRocketMoreDamage(25);
  Synergy().Modern.ApValue = 35;
  StartFight();
  UBase* unit = Unit(1, 0, 0);
  unit->Stat->ap.SetBaseValue(133, /*reset=*/true);
  EBase *first = Foe(6, 0), *second = Foe(6, 1);
  unit->ApplySynergy();
  Play(1);
  EXPECT_EQ(Lost(first), 0) << "without a target";

  unit->Target = first;
  unit->ApplySynergy();
  Play(1);
  // A rocket deals 35 % of 133, cut to 46, and 25 % more, cut to 57; its explosion deals 30 % of
  // that, cut to 17. One of the four rockets hits the target and three its neighbour, and each
  // blast reaches the other one.
  EXPECT_EQ(Lost(first), 57 + 3 * 17);  // the explosions deal 30 %
  EXPECT_EQ(Lost(second), 3 * 57 + 17);
  system->ActiveModernCrystal(3);
  EXPECT_EQ(manager->Synergy->GetCrystal(), 1);
  EXPECT_EQ(manager->Synergy->morden->crytalCount, 1);

  unit->ApplySynergy();
  // The target disappears while the rockets are in the air. The next enemy may be the same object
  // used again, and must not be hit for that.
  spawn->RemoveEnemy(first, /*deploy=*/true);
  EBase* successor = Foe(9, 4);
  Play(1);
  EXPECT_EQ(Lost(successor), 0) << "a rocket was meant for its former life";

  // The mode decides at the moment of firing: in this one no rocket may do harm.
  RM::Instance()->mode = GameMode::Trial;
  unit->ApplySynergy();
  Play(1);
  EXPECT_EQ(Lost(successor), 0);
}

TEST_F(SynergyTest, TimeStopsForAllButTheFuture) {
  Team({10, 13, 19});  // three seconds
  Learn({23, 24, 25, 26});
  StartFight();
  UBase *future = Unit(10, 0, 0), *beast = Unit(2, 0, 4);
  EBase* foe = Foe(9, 2);
  const float speed = future->Stat->aspd.Value();
  const int power = future->GetAp();
  // Takes 10 % away, so that the healing of tactic 26 can be seen.
  beast->Health->currentHp -= kHp / 10;
  // The stop comes within 4.5 seconds although the waiting time is set to 5.
  ASSERT_TRUE(game->PlayUntil([&] { return IsStopped(foe); }, 4.5f));
  EXPECT_TRUE(IsStopped(beast));
  EXPECT_FALSE(IsStopped(future));
  // Tactic 23 speeds the Future up by 20 % while the time stands still.
  EXPECT_NEAR(future->Stat->aspd.Value(), speed * 1.2f, 0.01f);
  // A little more than the three seconds of the second tier.
  Play(3.3f);
  EXPECT_FALSE(IsStopped(foe));
  EXPECT_EQ(future->Stat->aspd.Value(), speed);
  // Unlike the speed, the 10 % of ability from tactic 24 remain after the stop.
  EXPECT_NEAR(future->GetAp(), power * 1.1, 1);
  // Foes lose 1 % for each of the three seconds. The beast was healed once by 2 %, so 8 of its 10
  // % are still missing.
  EXPECT_EQ(Lost(foe), 3 * kHp / 100);
  EXPECT_EQ(Lost(beast), 8 * kHp / 100);
}

TEST_F(SynergyTest, AFallenRaiderBlastsAndWeakensItsNeighbours) {
  Team({5, 6});
  Learn({28});
  StartFight();
  UBase *first = Unit(5, 3, 1), *second = Unit(6, 3, 2);
  // Stays on its feet when both raiders have fallen.
  Unit(1, 0, 0);
  EBase *near = Foe(4, 1), *far = Foe(5, 1);
  near->statBase->atk.SetBaseValue(1000, /*reset=*/true);
  // Takes the whole health at once, so both die and both blasts go off.
  for (UBase* raider : {first, second}) raider->Health->ChangeHp(-kHp, HitType::BaseEnemy);
  // At the first tier a blast deals 15 % of 100000, and the enemy in the next row gets both,
  // 30000. The one a row further away is out of reach.
  EXPECT_EQ(Lost(near), 2 * 15 * kHp / 100);
  EXPECT_EQ(Lost(far), 0);
  // Each fallen raider takes 5 % of the attack, so two leave 900 of 1000 until ten seconds have
  // passed.
  EXPECT_NEAR(near->GetDamage(), 900, 1);
  Play(10.2f);
  EXPECT_EQ(near->GetDamage(), 1000);
}

TEST_F(SynergyTest, RaidersGrowWithTheirKillsAlsoInAResumedRun) {
  Team({5, 6});
  UBase* raider = PutUnit(0, 0, "Prefabs/Unit/U05");
  const int hp = raider->Stat->GetMaxHp(), power = raider->GetAp();
  // A kill from before the tactic must not count towards the growth.
  system->InvokeLastHit(raider);  // before the tactic
  // Brings the tactic back as a resumed run does; the 25 kills after it must count like those of a
  // new run.
  Tactic(29)->ReApply(1);
  for (int kills = 0; kills < 25; kills++) system->InvokeLastHit(raider);
  Take(29);
  StartFight();
  // Each of the 25 kills is worth 1 % of health and 2 % of ability: 25 % and 50 %.
  EXPECT_NEAR(raider->Health->currentHp, hp * 1.25, 1);
  EXPECT_NEAR(raider->GetAp(), power * 1.5, 1);
}

TEST_F(SynergyTest, DronesComeWithTheWaveAndStrikeWithTheirCarrier) {
  Team({4, 7, 12});  // two drones
  Learn({32, 33});
  // The cast needs unit 7 to be a carrier of drones.
  auto* carrier = static_cast<DroneCarrier*>(Unit(7, 3, 2));
  StartFight();
  // The drones appear with the start of the fight, two for the second tier.
  ASSERT_EQ(carrier->drones.size(), 2u);
  EBase* foe = Foe(4, 2);
  carrier->Target = foe;
  carrier->OnNormalAttack();
  Play(0.5f);
  // Both drones strike with the carrier's attack, for 100 % of its ability and 20 % more from
  // tactic 32.
  EXPECT_EQ(Lost(foe), 2 * PercentOf(carrier->GetAp(), 120));
  // Becomes empty when the drone is destroyed, so it can still be asked after the wave.
  const LifeRef<ImperialDrone> drone = carrier->drones[0].get();
  manager->EndWave(/*isWin=*/true);
  EXPECT_FALSE(drone);
}

TEST_F(SynergyTest, AWoundedBeastRagesOnce) {
  Team({2, 20});  // four seconds
  Learn({35, 36});
  StartFight();
  UBase* beast = Unit(2, 0, 0);
  const float speed = beast->Stat->aspd.Value();
  beast->Stat->atk.SetBaseValue(1000, /*reset=*/true);
  // Losing half of its health sets off the rage: 60 % more speed, and 20 % more damage from tactic
  // 36.
  beast->Health->ChangeHp(-kHp / 2, HitType::BaseEnemy);
  EXPECT_NEAR(beast->Stat->aspd.Value(), speed * 1.6f, 0.01f);
  EXPECT_NEAR(beast->GetDamage(), 1200, 1);
  Play(5);
  // Tactic 35 makes the four seconds five, and in each of them 6 % of the health comes back: 50 -
  // 30 leaves 20 % lost.
  EXPECT_NEAR(Lost(beast), kHp / 2 - 5 * 6 * kHp / 100, 5);
  // The beast falls to 30 % and survives, but the rage has been used up, so speed and damage stay
  // normal.
  beast->Health->ChangeHp(-kHp / 2, HitType::BaseEnemy);
  EXPECT_EQ(beast->Stat->aspd.Value(), speed);
  EXPECT_EQ(beast->GetDamage(), 1000);
}

TEST_F(SynergyTest, WarmSynergiesAskForNoMemory) {
  Team({1, 3, 10, 13, 4, 7});
  Learn({21, 23, 25, 26, 33});
  UBase *modern = Unit(1, 0, 0), *future = Unit(10, 0, 4), *imperial = Unit(7, 3, 2);
  EBase* foe = Foe(4, 2);
  Foe(5, 2);
  StartFight();
  long asked = 0;
  // The first rounds may still ask for memory while pools and lists grow. Each round overwrites
  // the count, so the last one decides.
  for (int round = 0; round < 6; round++) {
    Allocations allocations;
    modern->Target = imperial->Target = foe;
    modern->ApplySynergy();
    future->ApplySynergy();
    imperial->OnNormalAttack();
    // Long enough for the time to stop once in the round, which comes about every five seconds.
    Play(9);
    asked = allocations.Count();
  }
  EXPECT_EQ(asked, 0);
}

}  // namespace
}  // namespace Vastel
