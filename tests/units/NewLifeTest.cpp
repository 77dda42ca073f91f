/*
 * Cuts skills short, by the unit's death or by the end of the wave, and checks that nothing of
 * them stays behind; it also counts allocations in a long fight. FirstSeconds turns a unit's
 * values, visible parts and first blows into one text, so a reused body is compared with a fresh
 * one in a single step, and a difference shows in words what was left over. Leave empties the
 * board between two lives, which sends the bodies back to their pools.
 */
#include "Units.h"
#include "cards/collection/CollectionData.h"
#include "combat/fighter/ShieldManager.h"
#include "engine/draw/Visuals.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {
namespace {

// A unit that died in the middle of its skill must come back from its pool like one that was never used.
class NewLifeTest : public UnitsTest {
 protected:
  // What a unit is and shows at its arrival, and what it does in its first seconds.
  std::string FirstSeconds(int card, UBase** body = nullptr) {
    // The same seed for each story, or two equal units could differ by chance.
    random->seed = 1;
    UBase* unit = PutUnit(4, 2, Fmt("Prefabs/Unit/U{0:D2}", card));
    if (body) *body = unit;
    std::string story = Fmt("range {0}, attack {1}, pace {2}, evasion {3}, mana {4}, barrier {5}, blocks {6}",
                            unit->GetAttackRange(), unit->GetDamage(), unit->GetAspd(), unit->Stat->GetEvasion(),
                            unit->Attack->curMp, unit->Health->currentBarrier, unit->Shield->turn->turnCount);
    // Only a flag that is set adds its word, so a leftover state stands out in the text.
    for (auto [name, holds] : {std::pair{" paused", unit->isPause},
                               {" hidden", unit->hidden},
                               {" linked", unit->Hit->connecting},
                               {" casting", unit->Attack->isSkill}})
      if (holds) story += name;
    // An effect that outlived its skill appears here as an additional name.
    std::vector<Visual*> parts;
    unit->object->CollectInChildren(parts);
    for (Visual* part : parts)
      if (part->IsLive()) story += " " + part->object->name.str();

    EBase *near = PutFoe(5, 2), *beside = PutFoe(5, 3);
    // The unit is held still, so any health the foes lose in these four seconds comes from its
    // earlier life, and a leftover that ends its pause is told as "woken".
    Still(unit);
    Play(4);  // whatever it still had in mind would happen now
    story += Fmt("; at rest {0} {1}", Lost(near) + Lost(beside), unit->isPause ? "paused" : "woken");
    unit->isPause = false;
    // Waits for the nearer foe alone; what the other has lost by then is recorded, be it 0. The
    // number of units also tells of one that a skill has added.
    EXPECT_TRUE(game->PlayUntil([&] { return Lost(near) > 0; }));
    story += Fmt("; first blow {0} {1}, units {2}", Lost(near), Lost(beside), spawn->units.size());
    Leave(unit);
    return story;
  }

  static int Cards() { return static_cast<int>(GameRS::Ins()->Cards->cards.size()); }

  void Leave(UBase* unit) {
    spawn->RemoveUnit(unit, true);
    spawn->DespawnAllMonster();
    spawn->DespawnAllBullet();
    Play(3);  // what it left on the board fades
  }
};

TEST_F(NewLifeTest, EveryUnitComesBackAsNewAfterADeathInItsSkill) {
  GameRS::Ins()->Collection->energize.IsEnergizeDoubleAbility = true;
  StartFight();
  for (int card = 1; card <= Cards(); card++) {
    // Set before the fresh story, so that both lives are told at the same level. Card 1 has the id
    // 100.
    GameRS::Ins()->Cards->GetCard(99 + card)->ability->cLevel = 4;
    const std::string fresh = FirstSeconds(card);
    // Once right after the skill begins and once a little later, when other parts of it may be
    // under way.
    for (float into : {0.0f, 0.35f}) {
      SCOPED_TRACE(Fmt("U{0:D2}, {1} seconds into its skill", card, into));
      UBase *unit = PutCard(card, 4, 2, 4), *friendly = PutCard(2, 2, 2, 4);
      PutFoe(5, 2);
      BeginSkill(unit);
      Play(into);
      unit->Died();
      // Leave removes a single unit, so the friend goes separately; it would otherwise be counted
      // among the units of the next story.
      spawn->RemoveUnit(friendly, true);
      Leave(unit);
      UBase* again = nullptr;
      EXPECT_EQ(FirstSeconds(card, &again), fresh);
      // Without the same body the comparison would prove nothing, since a newly made unit matches
      // in any case.
      EXPECT_TRUE(again == unit || card == 2);  // the friend's body is of that type too
    }
  }
}

TEST_F(NewLifeTest, NoUnitAsksForMemoryOnceThePoolsAreWarm) {
  StartFight();
  for (int card = 1; card <= Cards(); card++) {
    UBase *unit = PutCard(card, 4, 2, 4), *friendly = PutCard(2, 2, 2, 4);
    EBase* foes[] = {PutFoe(5, 2), PutFoe(5, 3)};
    auto fight = [&](int seconds) {  // fire takes a share of their health, however large it is
      for (; seconds > 0; seconds--) {
        for (EBase* foe : foes) foe->Health->currentHp = kHp;
        Play(1);
      }
    };
    unit->isPause = false;
    // The first 150 seconds let pools and containers grow to the size that the fight needs. Only
    // the 30 seconds after them are counted, and there a single allocation is a failure.
    fight(150);
    Allocations allocations;
    fight(30);
    EXPECT_EQ(allocations.Count(), 0) << card;
    // A dead foe would end the fight early and make a count of 0 worthless.
    EXPECT_FALSE(foes[0]->IsDied || foes[1]->IsDied) << card;
    spawn->RemoveUnit(friendly, true);
    unit->Unbinding();
    Leave(unit);
  }
}

TEST_F(NewLifeTest, NoSkillBeginsOrGoesOnAfterItsWave) {
  for (int card = 1; card <= Cards(); card++)
    for (bool begun : {false, true}) {
      SCOPED_TRACE(Fmt("U{0:D2}, {1}", card, begun ? "in its skill" : "about to cast"));
      // Inside the loop, because each pass ends its wave.
      StartFight();
      UBase* unit = PutCard(card, 4, 2, 4);
      PutFoe(5, 2);
      if (begun) {
        BeginSkill(unit);
      } else {
        unit->Attack->ForceAddMp(100);
        unit->Attack->ChangeAttackType(/*skill=*/true);
        unit->isPause = false;
        // Stops when the attack has only just begun, so the wave ends between the start of the
        // clip and the cast.
        ASSERT_TRUE(game->PlayUntil([&] { return unit->Attack->Ultimate()->isAttacking; }));
      }
      manager->IsCombating = false;
      spawn->EndWave(/*isWin=*/true);
      Play(1);
      spawn->ReturnUnits(/*isWin=*/true);
      Play(0.6f);
      // The unit itself must be the only one left, without anything its skill put on the board.
      EXPECT_EQ(spawn->units.size(), 1u);
      EXPECT_TRUE(spawn->bullets.empty());
      EXPECT_FALSE(unit->isPause || unit->hidden || unit->Health->HasBarrier() || unit->Shield->turn->IsShield());
      // A clip that was cut off must not go on: the unit has to be back in its idle state.
      EXPECT_EQ(unit->Anim->anim->Current(), unit->Anim->idleState);
      spawn->RemoveUnit(unit, true);
    }
}

}  // namespace
}  // namespace Vastel
