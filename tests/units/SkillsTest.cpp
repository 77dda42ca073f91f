/*
 * Plays single skills in a running battle and checks effects beyond plain damage: mana given back,
 * stuns, healing, barriers, summoned helpers, and what is left when a skill is cut short. SetUp
 * starts the fight, so whatever a test puts down joins a battle already under way. A test
 * typically puts down a card at some ability level, sets round stats, casts through BeginSkill or
 * Cast, and reads Lost or a status flag. The board outlives a loop pass, so loops that reuse the
 * same cells call Clear before the next case. Where chance matters, the roll is queued in
 * random->next.
 */
#include "Units.h"
#include "cards/collection/CollectionData.h"
#include "combat/fighter/ShieldManager.h"
#include "combat/fighter/StatusEffects.h"
#include "units/types/U14.h"
#include "units/types/U15.h"
#include "units/types/U16.h"
#include "units/types/U19.h"
#include "units/types/U22.h"
#include "units/types/U24.h"
#include "units/types/U30.h"
#include "units/types/U33.h"

namespace Vastel {
namespace {

// The rules that single skills have beside whom they strike.
class SkillsTest : public UnitsTest {
 protected:
  void SetUp() override {
    UnitsTest::SetUp();
    StartFight();
  }
  // The cast is unchecked: T has to be the skill class of the card that was put down, or reading
  // its fields is undefined behaviour.
  template <class T>
  static T* SkillOf(UBase* unit) {
    return static_cast<T*>(unit->Attack->Ultimate());
  }
  static int HitsBlocked(UBase* unit) { return unit->Shield->turn->turnCount; }
};

TEST_F(SkillsTest, ABeamThatKillsGivesManaBackAndAStunCutsItOff) {
  UBase* bulb = PutCard(13, 4, 2);
  EBase *near = PutFoe(5, 2), *far = PutFoe(8, 2);
  Cast(bulb, 0);
  EXPECT_EQ(bulb->Attack->curMp, 0);
  // With 1 health left the far foe dies from the second beam, which brings 30 mana back, while the
  // near one survives both casts.
  far->Health->currentHp = 1;
  Cast(bulb, 0);
  EXPECT_EQ(bulb->Attack->curMp, 30);
  BeginSkill(bulb);
  // BeginSkill stops once the mana is spent, so this baseline holds what the earlier casts did.
  // Any further loss would come from a beam that the stun failed to stop.
  const int lost = Lost(near);
  bulb->AddStatusEffect(StatusEffectType::Stun1, 3, 1, 1);
  Play(2);
  EXPECT_EQ(Lost(near), lost);
}

TEST_F(SkillsTest, AThunderboltStunsOneAndRoundsItsSparksOnce) {
  UBase* dish = PutCard(14, 4, 2);
  EBase *one = PutFoe(5, 2), *other = PutFoe(5, 3);
  // 145 % of 33 is 47.85 and 99 % of that is 47.37, so both foes lose 47. Rounding the bolt first
  // would give 99 % of 47 = 46.53 and cost the neighbour only 46.
  dish->Stat->ap.SetBaseValue(33, true);
  SkillOf<U14Skill>(dish)->damageLevel[0] = 145;
  SkillOf<U14Skill>(dish)->percentDamageAround = 99;
  BeginSkill(dish);
  EXPECT_EQ(Lost(one), 47);
  EXPECT_EQ(Lost(other), 47);
  // Either foe may be the one struck directly, so the check asks for exactly one stun and not for
  // a particular victim.
  EXPECT_NE(one->attackBase->isStunBase, other->attackBase->isStunBase);
}

TEST_F(SkillsTest, ChicksAreHealedOrReplacedAndLeaveWithTheirOwnHen) {
  UBase *otherHen = PutCard(15, 1, 2), *hen = PutCard(15, 4, 2, 4);
  PutFoe(9, 2);
  // Bound before the cast, so it has to be a reference: a copy would still show the list as it was
  // before the chicks came.
  auto& chicks = SkillOf<U15Skill>(hen)->u16s;
  Cast(hen, 0);
  ASSERT_TRUE(chicks.size() == 2 && chicks[0] && chicks[1]);
  EXPECT_EQ(chicks[0]->GetDamage(), hen->GetDamage() / 2 + Promised(hen));
  EXPECT_EQ(chicks[0]->Health->currentHp, kHp / 2 + Promised(hen));
  const LifeRef<UBase> wounded = chicks[0].get();
  // One chick is wounded and the other dies, so the next cast has to heal the first and replace
  // the second.
  wounded->Health->currentHp = 1;
  chicks[1]->Died();
  Cast(otherHen, 0);  // gets the dead one's body from the pool
  Cast(hen, 0);
  EXPECT_EQ(wounded->Health->Ratio(), 1);
  // Two hens, two chicks of this hen and one of the other make five. Unbinding takes away this
  // hen's two, which leaves three; if she still held the body that went to the other hen, that
  // chick would vanish as well.
  EXPECT_EQ(spawn->units.size(), 5u);
  hen->Unbinding();
  EXPECT_EQ(spawn->units.size(), 3u);
  EXPECT_TRUE(SkillOf<U15Skill>(otherHen)->u16s[0]);
}

TEST_F(SkillsTest, AHopStunsThoseAroundAndNobodyElse) {
  UBase* peep = PutCard(16, 4, 2);
  EBase *near = PutFoe(5, 3), *far = PutFoe(7, 2);
  BeginSkill(peep);
  // The mana is gone before the hop lands, so the test waits for the first damage and reads the
  // stuns at that moment, before they can run out.
  ASSERT_TRUE(game->PlayUntil([=] { return Lost(near) > 0; }));
  EXPECT_TRUE(near->attackBase->isStunBase);
  EXPECT_FALSE(far->attackBase->isStunBase);
}

TEST_F(SkillsTest, BallLightningLosesLessWithABetterAbility) {
  // At level 0 the second foe takes 70 % of the first hit, 210 of 300; at level 2 it takes 80 %,
  // 320 of 400.
  for (auto [level, first, second] : {std::array{0, 300, 210}, {2, 400, 320}}) {
    UBase* plug = PutCard(17, 4, 2, level);
    plug->Stat->ap.SetBaseValue(200, true);
    EBase *near = PutFoe(5, 2), *far = PutFoe(8, 2);
    Cast(plug);
    EXPECT_EQ(Lost(near), first);
    EXPECT_EQ(Lost(far), second);
    Clear(plug);
  }
}

TEST_F(SkillsTest, AChordHasThreeNotesAndAtLastComesExactlyTwice) {
  for (auto [level, notes] : {std::pair{2, 3}, {4, 6}}) {
    UBase* riff = PutCard(18, 4, 2, level);
    riff->Stat->ap.SetBaseValue(100, true);
    // BeginSkill leaves the unit unpaused for the ten seconds that follow, so its plain attacks
    // must weigh nothing in the sum.
    riff->Stat->atk.SetBaseValue(0, true);
    EBase* foe = PutFoe(5, 2);
    BeginSkill(riff);
    Play(10);
    // The promise is divided before it is multiplied, because each note is rounded by itself: a
    // promise of 100 gives 3 * 33 = 99.
    EXPECT_EQ(Lost(foe), notes * (Promised(riff) / 3));
    Clear(riff);
  }
}

TEST_F(SkillsTest, ArrowsGetFasterThenHarderAndAtLastHeal) {
  struct Case {
    int level, arrows, lastDamage, healed;
  };
  // lastDamage belongs to the last of the arrows alone: at 100 attack the sixth deals 160 at level
  // 2, and the seventh 170 at level 4, where it heals the shooter by the same 170.
  for (auto [level, arrows, lastDamage, healed] : {Case{0, 5, 100, 0}, Case{2, 6, 160, 0}, Case{4, 7, 170, 170}}) {
    SCOPED_TRACE(level);
    UBase* arc = PutCard(19, 4, 2, level);
    EBase* foe = PutFoe(5, 2);
    arc->Stat->atk.SetBaseValue(100, true);
    arc->Health->currentHp -= 1000;
    arc->Target = foe;
    EXPECT_FLOAT_EQ(arc->GetAspd(), 0.9434f);  // 58 - 5: slower than its card
    for (int i = 0; i < arrows; i++) {
      // Refilled before each arrow, so that Lost shows the last arrow and not the sum.
      foe->Health->currentHp = kHp;
      arc->Attack->Normal()->Shot();
      Play(0.5f);
    }
    EXPECT_EQ(Lost(foe), lastDamage);
    EXPECT_EQ(Lost(arc), 1000 - healed);
    EXPECT_LT(arc->GetAspd(), 0.62f);
    // The arrows brought the time for an attack from 0.9434 seconds to under 0.62, and unbinding
    // has to undo that completely.
    arc->Unbinding();
    EXPECT_FLOAT_EQ(arc->GetAspd(), 0.9434f);
    Clear(arc);
  }
}

TEST_F(SkillsTest, BarriersAndShieldsFollowTheAbilityLevelAndEndWithTheWave) {
  struct Case {
    int card, level, barrier, blocks, friendBlocks;
  };
  for (const Case& c : {Case{20, 0, 150, 0, 0}, Case{20, 4, 150, 1, 0}, Case{28, 0, 0, 2, 0}, Case{28, 4, 0, 4, 4},
                        Case{34, 0, 150, 0, 0}, Case{34, 3, 215, 0, 0}, Case{34, 4, 0, 1, 0}}) {
    SCOPED_TRACE(Fmt("U{0} at ability level {1}", c.card, c.level));
    UBase *unit = PutCard(c.card, 4, 2, c.level), *friendly = PutCard(2, 1, 1);
    unit->Stat->ap.SetBaseValue(100, true);
    PutFoe(5, 2);
    Cast(unit);
    EXPECT_EQ(unit->Health->currentBarrier, c.barrier);
    EXPECT_EQ(HitsBlocked(unit), c.blocks);
    EXPECT_EQ(HitsBlocked(friendly), c.friendBlocks);
    unit->Unbinding();
    EXPECT_EQ(unit->Health->currentBarrier + HitsBlocked(unit), 0);
    // Clear removes the enemies and the one unit handed to it, so the friend has to go separately
    // or it would still hold its cell in the next case.
    spawn->RemoveUnit(friendly, true);
    Clear(unit);
  }
}

TEST_F(SkillsTest, TheWideFieldReachesTwoCells) {
  for (int level : {3, 4}) {
    UBase* fizz = PutCard(21, 4, 2, level);
    // The foes stand one and two rows ahead of the caster, so the field of level 3 ends between
    // them and that of level 4 covers both.
    EBase *near = PutFoe(5, 2), *far = PutFoe(6, 2);
    Cast(fizz, 0);
    EXPECT_GT(Lost(near), 0);
    EXPECT_EQ(Lost(far) > 0, level == 4);
    Clear(fizz);
  }
}

TEST_F(SkillsTest, TheBurglarCutsAtTheLatestAfterFourAttacksWhateverItsMana) {
  UBase* nick = PutCard(22, 4, 2);
  PutFoe(5, 2);
  nick->Attack->ForceAddMp(100);
  // The check at the top sees what the round before left behind, so the first four rounds must not
  // bring the skill and the fifth must.
  for (int draw = 1; draw <= 5; draw++) {
    EXPECT_FALSE(nick->Attack->isSkill) << draw;
    random->next = {99};  // never sooner than it must
    nick->Attack->EndAttack();
    nick->Attack->CheckApplySkill();  // draws only once between two attacks
  }
  EXPECT_TRUE(nick->Attack->isSkill);
}

TEST_F(SkillsTest, AFullBarFiresFourShotsAndTheSnipersPaceOutlastsAMerge) {
  for (auto [talent, damage] : {std::pair{false, 253}, {true, 506}}) {
    GameRS::Ins()->Collection->sniper.IsSniperAbilityMoreDamage = talent;
    UBase* pixel = PutCard(23, 0, 2);
    pixel->Stat->ap.SetBaseValue(101, true);
    pixel->Stat->atk.SetBaseValue(99, true);
    EBase *far = PutFoe(8, 2), *behind = PutFoe(9, 2);
    BeginSkill(pixel);
    Play(5);
    EXPECT_EQ(Lost(behind), 4 * damage);
    // The unit fights on for five seconds and plain shots may land on the nearer foe too, so for
    // that one the four skill shots are a lower bound.
    EXPECT_GE(Lost(far), 4 * damage);
    Clear(pixel);
  }
  for (auto [level, seconds] : {std::pair{2, 0.25f}, {3, 0.05f}}) {
    // The level serves as the lane too, so the second unit finds a free cell without a Clear in
    // between.
    UBase* pixel = PutCard(23, 0, level, level);
    pixel->Upgrade();
    EXPECT_FLOAT_EQ(pixel->GetAspd(), seconds);
  }
}

TEST_F(SkillsTest, BombsLandOnTimeAndTheWideOneSparesTheLastRow) {
  // The steps below look shortly before and after the second bomb: 1.9 + 4.2 = 6.1 and then 6.4
  // seconds at level 2, 5.9 and then 6.2 at level 4.
  for (auto [level, second] : {std::pair{2, 6.2f}, {4, 6.0f}}) {
    SCOPED_TRACE(level);
    UBase* whisk = PutCard(24, 8, 3, level);
    EBase* aimedAt = PutFoe(10, 0);
    BeginSkill(whisk);
    whisk->isPause = true;
    // Put down after the skill has begun, so that the first foe was the only one to aim at.
    EBase* twoAway = PutFoe(8, 2);
    Play(1.9f);
    EXPECT_EQ(Lost(aimedAt), 0);
    Play(second - 2);
    EXPECT_EQ(Lost(aimedAt) + Lost(twoAway), Promised(whisk));
    Play(0.3f);
    EXPECT_EQ(Lost(aimedAt), Promised(whisk) + (level == 4 ? 0 : 3 * whisk->GetAp()));
    EXPECT_EQ(Lost(twoAway), level == 4 ? 3 * whisk->GetAp() : 0);
    Clear(whisk);
  }
}

TEST_F(SkillsTest, SporesCoverFriendsAndBlindFoesWhileTheyAreInThem) {
  for (auto [level, evasion, hit] : {std::array{1, 20, 50}, {2, 25, 50}, {4, 25, 25}}) {
    SCOPED_TRACE(level);
    UBase* spore = PutCard(25, 4, 2, level);
    EBase *stays = PutFoe(5, 2), *leaves = PutFoe(5, 3);
    spore->Stat->evasion.SetBaseValue(10, true);
    for (EBase* foe : {stays, leaves}) foe->Stat->hit.SetBaseValue(100, true);
    Cast(spore, 0);
    // Another cell takes the foe out of the cloud without a walk. Half a second later its hit
    // value must be back at 100, while the one who stayed is still blinded.
    Cell(9, 3)->SetOwner(leaves->object, /*force=*/true);
    Play(0.5f);
    EXPECT_EQ(spore->Stat->GetEvasion(), evasion);
    EXPECT_EQ(stays->Stat->GetHit(), hit);
    EXPECT_EQ(leaves->Stat->GetHit(), 100);
    Play(2);
    EXPECT_EQ(spore->Stat->GetEvasion(), 10);
    EXPECT_EQ(stays->Stat->GetHit(), 100);
    Clear(spore);
  }
}

TEST_F(SkillsTest, StealthUnitsSilenceWithTheirFirstAttackOnly) {
  GameRS::Ins()->Collection->stealth.IsStealthSilent = true;
  for (int card : {22, 25, 27}) {
    UBase* unit = PutCard(card, 4, 2);
    for (int attack : {1, 2}) {
      // Each attack gets a fresh foe, because a silence left over from the first would look like
      // one from the second.
      unit->Target = PutFoe(5, attack);
      unit->OnNormalAttack();
      EXPECT_EQ(unit->Target->attackBase->isSilent, attack == 1) << card;
    }
    Clear(unit);
  }
}

TEST_F(SkillsTest, DoubleStrikersHitTwice) {
  for (int card : {28, 29}) {
    UBase* unit = PutCard(card, 4, 2);
    unit->Target = PutFoe(5, 2);
    unit->Attack->Normal()->Shot();
    Play(0.3f);
    // Each strike deals half the damage rounded down, so 101 would give 50 + 50 = 100.
    EXPECT_EQ(Lost(unit->Target), 2 * (unit->GetDamage() / 2));
    Clear(unit);
  }
}

TEST_F(SkillsTest, TheSecondStrikeOfATacticLeavesTheBlowsOfTheFirst) {
  TacticSystem::Instance()->ActiveDoubleNormalAttack(100);
  for (int card : {2, 28, 29}) {
    SCOPED_TRACE(card);
    // Indexed by the flag: lost[false] is the loss from one plain attack and the measure for
    // lost[true].
    int lost[2];
    for (bool twice : {false, true}) {
      TacticSystem::Instance()->doubleNormalAttack = twice;
      UBase* unit = PutCard(card, 4, 2);
      EBase* foe = PutFoe(5, 2);
      // Without mana gain no skill can come between and spoil the comparison.
      unit->Attack->mpGain = 0;
      unit->isPause = false;
      EXPECT_TRUE(game->PlayUntil([&] { return unit->state == UnitState::EndAttack; }));
      lost[twice] = Lost(foe);
      Clear(unit);
    }
    EXPECT_EQ(lost[true], 2 * lost[false]);
  }
}

TEST_F(SkillsTest, AFieldThatIsDueWithoutManaGivesWayToANormalAttack) {
  UBase* unit = PutCard(21, 4, 2);
  EBase* foe = PutFoe(5, 2);
  // Unlike BeginSkill this adds no mana, so the skill is due but cannot be paid for. A unit that
  // waited for it would leave the foe unhurt.
  unit->Attack->ChangeAttackType(/*skill=*/true);
  unit->isPause = false;
  EXPECT_TRUE(game->PlayUntil([&] { return Lost(foe) > 0; }));
}

TEST_F(SkillsTest, TheAnchorDisarmsAndTearsWhileAnEnemyIsNear) {
  for (auto [level, ticks] : {std::pair{0, 4}, {4, 6}}) {
    UBase* hook = PutCard(29, 4, 2, level);
    EBase* foe = PutFoe(5, 2);
    BeginSkill(hook);
    EXPECT_TRUE(foe->attackBase->isDisarm);
    EXPECT_TRUE(game->PlayUntil([&] { return hook->state == UnitState::EndAttack; }));
    EXPECT_EQ(Lost(foe), hook->GetDamage() + ticks * Promised(hook));
    EXPECT_TRUE(spawn->bullets.empty());

    BeginSkill(hook);
    // The only enemy vanishes while the anchor is out, so the skill has to end early, without
    // leaving the unit paused or the anchor among the bullets.
    spawn->DespawnEnemy(foe, false);
    Play(0.6f);
    EXPECT_FALSE(hook->isPause);
    EXPECT_TRUE(spawn->bullets.empty());
    Clear(hook);
  }
}

TEST_F(SkillsTest, DronesStingComeBackAndAtLastHeal) {
  for (auto [level, drones, healed] : {std::array{0, 2, 0}, {4, 4, kHp / 5}}) {
    SCOPED_TRACE(level);
    UBase *regina = PutCard(30, 4, 2, level), *corner = PutCard(2, 0, 0);
    regina->Health->currentHp = kHp / 2;
    EBase* foe = PutFoe(6, 2);
    Cast(regina, 2.5f);
    // Drones are in the list of units but do not count as units in use, so the two numbers differ.
    EXPECT_EQ(std::ssize(spawn->units), 2 + drones);
    EXPECT_EQ(spawn->UnitUsingCount(), 2);
    // Rounding may cost or add a point for each drone, hence the tolerance.
    EXPECT_NEAR(Lost(foe), drones * Promised(regina), drones);
    Play(7);
    EXPECT_GT(Lost(foe), drones * Promised(regina));
    EXPECT_EQ(spawn->units.size(), 2u);
    // Half a million is missing at first; at level 4 a fifth of the full health, 200000, comes
    // back and 300000 stay missing.
    EXPECT_EQ(Lost(regina), kHp / 2 - healed);
    EXPECT_EQ(Cell(0, 0)->GetU(), corner);
    spawn->RemoveUnit(corner, true);
    Clear(regina);
  }
}

TEST_F(SkillsTest, AnAuraHealsThoseNearAndItsEndFreesNobodyFromAStun) {
  UBase *gloria = PutCard(31, 4, 2), *near = PutCard(2, 3, 2), *far = PutCard(2, 0, 2);
  PutFoe(5, 2);
  near->Health->currentHp = far->Health->currentHp = kHp / 2;
  BeginSkill(gloria);
  // The stun of 4 seconds outlasts the 3.5 that are played, so the aura ends while it still holds
  // and must not unpause her.
  gloria->AddStatusEffect(StatusEffectType::Stun1, 4, 1, 1);
  Play(3.5f);
  EXPECT_EQ(Lost(near), kHp / 2 - 30 * kHp / 100);
  EXPECT_EQ(Lost(far), kHp / 2);
  EXPECT_TRUE(gloria->isPause);
  EXPECT_TRUE(game->PlayUntil([&] { return gloria->Attack->curMp > 0; })) << "she fights on";
}

TEST_F(SkillsTest, SpecialStrikesHitThoseBesideTheTargetForAWhile) {
  // The target takes a special blow for each foe beside it: two at 150 % make 3 blows, and with
  // nobody beside it U33 deals nothing.
  struct Case {
    int card, level, draw, beside;
    float onTarget, onEachOther;  // blows
  };
  // The draws mark the limit for U34: at level 0 a 50 still brings the special strike and a 51 a
  // plain blow, while at level 4 a 75 is enough.
  for (const Case& c : {Case{33, 0, 0, 3, 3, 1}, Case{33, 0, 0, 0, 0, 0}, Case{33, 4, 0, 2, 3, 1.5f},
                        Case{34, 0, 50, 2, 2, 1}, Case{34, 0, 51, 2, 1, 0}, Case{34, 4, 75, 2, 3, 1.5f}}) {
    SCOPED_TRACE(Fmt("U{0} at ability level {1} with {2} beside, drawing {3}", c.card, c.level, c.beside, c.draw));
    UBase* unit = PutCard(c.card, 4, 2, c.level);
    auto* attack = static_cast<U33Attack*>(unit->Attack->Normal());
    attack->specialLevel = {100, 100, 100, 100, 150};
    unit->Stat->atk.SetBaseValue(100, true);
    EBase* target = PutFoe(5, 2);
    Cast(unit, 0);
    std::vector<EBase*> others;
    // Put down after the cast, so that their loss comes from the one shot below.
    for (int i = 0; i < c.beside; i++) others.push_back(PutFoe(6, 1 + i));
    if (c.draw) random->next = {static_cast<double>(c.draw)};
    attack->Shot();
    EXPECT_EQ(Lost(target), c.onTarget * 100);
    for (EBase* other : others) EXPECT_EQ(Lost(other), c.onEachOther * 100);
    EXPECT_TRUE(game->PlayUntil([attack] { return !attack->isSpecialAttack; }));
    Clear(unit);
  }
}

TEST_F(SkillsTest, AnAbilityIsToldWithTheNumbersOfItsUnitsRank) {
  UBase* moose = PutCard(20, 4, 2);
  moose->SetRank(3);
  PutFoe(5, 2);
  Cast(moose);
  const std::string text = moose->data->ability->GetDesFor({.ap = moose->GetAp()});
  // The barrier from the cast is the expected number, so text and effect are checked against each
  // other. The brackets match the ends of the tags around it, which keeps 15 from being found
  // within 150.
  EXPECT_NE(text.find(Fmt(">{0}<", moose->Health->currentBarrier)), text.npos) << text;
  EXPECT_NE(text, moose->data->ability->GetDes());
}

}  // namespace
}  // namespace Vastel
