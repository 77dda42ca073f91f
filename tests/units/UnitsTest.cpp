/*
 * Casts skills of the game's cards on a battle board and compares what foes and friends lose or
 * gain with what the card promises at its level. The first tests run tables of cards through one
 * arrangement of foes, and the later ones pin down single rules such as talents, threads between
 * units and drones. The fixture does not start the fight, so each test calls StartFight itself and
 * can prepare cards, talents or units before that. Talents, tactics and ability levels are
 * switched in shared objects, not on the unit under test.
 */
#include "Units.h"
#include "cards/collection/CollectionData.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "data/UnitInfoData.h"
#include "tactics/synergy/SynergyData.h"
#include "units/DroneCarrier.h"
#include "units/types/U02.h"
#include "units/types/U08.h"
#include "units/types/U10.h"

namespace Vastel {
namespace {

TEST_F(UnitsTest, SkillsStrikeWhomTheyShouldAsHardAsTheirCardsSay) {
  // The caster stands on row 4, lane 2, between the near enemy and one beside that; two more stand far up the board.
  enum { kNear, kBeside, kBehind, kWeakest, kFoes };
  struct Case {
    int card, level;
    std::array<float, kFoes> struck;  // in promised blows
  };
  StartFight();
  // A row such as {2, 0, {6, 6, 0, 0}} reads: U02 at level 0 deals six promised blows to the near
  // foe and six to the one beside it, and leaves the two far ones alone.
  for (const Case& c : {Case{1, 0, {1, 0, 1, 0}},       Case{1, 4, {1, 0, 1, 0}},    Case{2, 0, {6, 6, 0, 0}},
                        Case{2, 4, {10, 10, 0, 0}},     Case{3, 0, {0, 0, 0, 1}},    Case{3, 4, {0, 0, 0, 1}},
                        Case{4, 0, {1, 0, 0, 0}},       Case{4, 4, {1, 0, 0, 0}},    Case{7, 0, {0, 0, 0, 0}},
                        Case{7, 4, {0.5f, 0.5f, 0, 0}}, Case{8, 0, {7, 7, 0, 0}},    Case{8, 4, {20, 10, 0, 0}},
                        Case{9, 0, {0, 0, 0, 0}},       Case{10, 0, {0, 0, 0, 0}},   Case{11, 0, {1, 1, 0, 0}},
                        Case{11, 4, {1, 1, 0, 0}},      Case{13, 0, {6, 6, 6, 0}},   Case{16, 0, {1, 1, 0, 0}},
                        Case{20, 0, {1, 0, 0, 0}},      Case{21, 0, {6, 6, 0, 0}},   Case{22, 0, {5, 0, 0, 0}},
                        Case{22, 4, {5, 0, 0, 0}},      Case{25, 0, {6, 6, 0, 0}},   Case{26, 0, {1, 0, 1, 0}},
                        Case{26, 2, {2, 1, 1, 0}},      Case{27, 0, {6, 6, 0, 0}},   Case{27, 4, {12, 12, 0, 0}},
                        Case{28, 4, {0, 0, 0, 0}},      Case{31, 0, {30, 30, 0, 0}}, Case{31, 3, {30, 30, 0, 0}},
                        Case{35, 0, {2, 2, 2, 2}},      Case{35, 3, {2, 2, 2, 2}}}) {
    SCOPED_TRACE(Fmt("U{0:D2} at ability level {1}", c.card, c.level));
    UBase* unit = PutCard(c.card, 4, 2, c.level);
    std::array<EBase*, kFoes> foes{PutFoe(5, 2), PutFoe(5, 3), PutFoe(8, 2), PutFoe(9, 0)};
    // This makes the foe on row 9 the choice of skills that look for the weakest. The 100 points
    // are given back before Lost is read, so they do not count as damage.
    foes[kWeakest]->Health->currentHp -= 100;
    Cast(unit, 3.5f);
    foes[kWeakest]->Health->currentHp += 100;
    // Half blows are cut to whole points: 0.5 of a promised 101 counts as 50.
    for (int i = 0; i < kFoes; i++)
      EXPECT_EQ(Lost(foes[i]), static_cast<int>(c.struck[i] * Promised(unit))) << "foe " << i;
    Clear(unit);
  }
}

TEST_F(UnitsTest, SkillsAtRandomEnemiesStrikeAsOftenAsTheyShould) {
  constexpr int kBurnTick = kHp / 100;  // what the fire of U06 adds
  struct Case {
    int card, level, blows;
  };
  StartFight();
  for (auto [card, level, blows] :
       {Case{5, 0, 2}, Case{5, 4, 4}, Case{6, 0, 1}, Case{6, 4, 2}, Case{12, 4, 3}, Case{14, 0, 1}, Case{24, 1, 1},
        Case{32, 0, 16}, Case{32, 3, 16}, Case{32, 4, 50}}) {
    SCOPED_TRACE(Fmt("U{0:D2} at ability level {1}", card, level));
    UBase* unit = PutCard(card, 4, 2, level);
    EBase *near = PutFoe(5, 2), *far = PutFoe(9, 0);
    Cast(unit, 7);
    // Chance decides which of the two is hit, so only their sum can be foretold.
    const int lost = Lost(near) + Lost(far);
    // The remainder strips whole ticks of fire: of 20340 lost, 340 belong to the blows. That works
    // as long as the blows together stay below one tick, 10000.
    EXPECT_EQ(lost % kBurnTick, blows * Promised(unit));
    EXPECT_EQ(lost > kBurnTick, card == 6);
    Clear(unit);
  }
}

TEST_F(UnitsTest, TheHighestAbilityWeakensItsVictimsForThreeRealSeconds) {
  struct Case {
    int card, level, attack;
    float evasion;
  };
  StartFight();
  // attack and evasion are what the foe keeps of its 100 and 10. At level 3 it loses nothing; at
  // level 4 U11 takes a fifth of the attack and U12 three points of evasion.
  for (auto [card, level, attack, evasion] :
       {Case{11, 3, 100, 10}, Case{11, 4, 80, 10}, Case{12, 3, 100, 10}, Case{12, 4, 100, 7}}) {
    SCOPED_TRACE(Fmt("U{0:D2} at ability level {1}", card, level));
    UBase* unit = PutCard(card, 4, 2, level);
    // The second foe stands beside the caster and not beside the target, and is needed for U11
    // alone.
    EBase *ahead = PutFoe(5, 2), *beside = card == 11 ? PutFoe(4, 3) : nullptr;
    ahead->Stat->atk.SetBaseValue(100, true);
    ahead->Stat->evasion.SetBaseValue(10, true);
    // No time may pass after the cast, or the weakening could wear off before it is read.
    Cast(unit, 0);
    EXPECT_EQ(ahead->GetDamage(), attack);
    EXPECT_FLOAT_EQ(ahead->Stat->evasion.Value(), evasion);
    EXPECT_TRUE(!beside || Lost(beside) == 0) << "the cleaver only reaches ahead";
    // With the game clock halted the three seconds pass in real time alone, so the weakening has
    // to end by that. The scale goes back to 1 before the next cast, which needs a running clock.
    Time::scale = 0;
    Play(3);
    Time::scale = 1;
    EXPECT_EQ(ahead->GetDamage(), 100);
    EXPECT_FLOAT_EQ(ahead->Stat->evasion.Value(), 10);
    Clear(unit);
  }
}

TEST_F(UnitsTest, ASpinRoundsItsDamageOnceAndEndsWhenNobodyIsLeft) {
  StartFight();
  UBase* bear = PutCard(2, 4, 2);
  EBase* foe = PutFoe(5, 2);
  // This foe is out of the spin's reach but keeps an enemy on the board, so the spin has to end
  // because nobody is near and not because nobody exists.
  PutFoe(9, 0);
  auto* spin = static_cast<U02Skill*>(bear->Attack->Ultimate());
  // 39.6 * 1.5 = 59.4 is cut to 59. Rounding before the factor would give 58 from 39 or 60 from
  // 40.
  spin->deltaDamage = 1.5f;
  spin->damageLevel[0] = 40;
  bear->Stat->ap.SetBaseValue(99, true);  // 39.6 for each tick before that factor
  bear->Attack->ForceAddMp(100);
  bear->Attack->CheckApplySkill();
  bear->isPause = false;
  ASSERT_TRUE(game->PlayUntil([&] { return Lost(foe) > 0; }));
  EXPECT_EQ(Lost(foe), 59);
  spawn->DespawnEnemy(foe, false);
  Play(0.4f);
  EXPECT_FALSE(spin->attackEffect->activeSelf());
}

TEST_F(UnitsTest, AWideFieldSparesTheLastRowAndEndsWithTheFight) {
  StartFight();
  // The corner is two rows and two lanes from the middle and still inside; the last one is three
  // rows away and outside.
  EBase *middle = PutFoe(10, 0), *lastRow = PutFoe(10, 1), *corner = PutFoe(8, 2), *outside = PutFoe(7, 0);
  HitInfor hit;
  hit.SetInfo(10, HitType::Skill);
  // Taken straight from the pool and applied without a caster, so the 10 points set in hit are the
  // whole damage.
  U08SkillAdapter* field = Pool::Spawn(Assets::Template<U08SkillAdapter>("Prefabs/Shot/Field"));
  field->Apply(4, 3, 0.3f, 10, 0, hit);
  Play(0.1f);
  EXPECT_EQ((std::array{Lost(middle), Lost(lastRow), Lost(corner), Lost(outside)}), (std::array{10, 0, 10, 0}));
  // The field has to notice the end of combat by itself, within a single frame.
  manager->IsCombating = false;
  game->Step();
  EXPECT_FALSE(field->object->IsActive());
}

TEST_F(UnitsTest, CuresGoToTheWeakestFriendAndAtLastToTheMedicToo) {
  StartFight();
  for (int level : {0, 4}) {
    UBase *medic = PutCard(9, 4, 2, level), *fresh = PutCard(2, 2, 1), *wounded = PutCard(2, 2, 3);
    PutFoe(5, 2);
    // All three are hurt, so a cure that went to the wrong unit would show. The 2000 missing
    // points make wounded the weakest.
    for (UBase* unit : {medic, fresh, wounded}) unit->Health->currentHp -= unit == wounded ? 2000 : 1000;
    Cast(medic);
    EXPECT_EQ(Lost(medic), 1000 - (level == 4 ? Promised(medic) : 0));
    EXPECT_EQ(Lost(fresh), 1000);
    EXPECT_EQ(Lost(wounded), 2000 - Promised(medic));
    spawn->DespawnAllMonster();
    for (UBase* unit : {medic, fresh, wounded}) spawn->RemoveUnit(unit, true);
  }
}

TEST_F(UnitsTest, ClassesHaveTheirTalents) {
  CollectionData& talents = *GameRS::Ins()->Collection;
  talents.striker.IsStrikerStun = true;
  talents.energize.IsEnergizeDoubleAbility = true;
  talents.medic.IsMedicIncreaseHpOnDied = true;
  StartFight();
  EBase* foe = PutFoe(5, 2);
  for (int striker : {2, 4, 11, 18, 20, 29}) {
    SCOPED_TRACE(striker);
    UBase* unit = PutCard(striker, 4, 2);
    unit->Target = foe;
    // One roll for each blow keeps chance out of it: no stun is found before any of the ten blows,
    // and the tenth brings it by count.
    random->next.assign(10, 99);  // never sooner than it must
    for (int blow = 1; blow <= 10; blow++) {
      EXPECT_FALSE(foe->attackBase->isStunBase) << "blow " << blow;
      unit->OnNormalAttack();
    }
    EXPECT_TRUE(foe->attackBase->isStunBase);
    // The same foe serves the next striker, so its stun has to run out first, and then it is made
    // to stand still again.
    Play(1);
    foe->isPause = true;
    spawn->RemoveUnit(unit, true);
  }
  talents.sniper.IsSniperAbilityMoreDamage = true;
  for (auto [sniper, shots] : {std::pair{3, 1}, {5, 2}}) {
    UBase* unit = PutCard(sniper, 4, 2);
    foe->Health->currentHp = kHp;
    Cast(unit);
    // The 2 is the talent. The lone foe takes both shots of U05, so it loses 2 * 2 = 4 promised
    // blows.
    EXPECT_EQ(Lost(foe), 2 * shots * Promised(unit));
    spawn->RemoveUnit(unit, true);
  }
  for (int energizer : {8, 12, 13, 17, 21}) {
    UBase* unit = PutCard(energizer, 4, 2);
    unit->OnEndAttack(true);
    EXPECT_EQ(unit->Attack->curMp, 100);  // once more
    // The refill is granted once, and Respawn has to grant it anew. Otherwise the next call would
    // count as the second one and leave no mana.
    unit->Respawn(false);                 // the wave ended before that
    unit->OnEndAttack(true);
    EXPECT_EQ(unit->Attack->curMp, 100);
    // The bar is emptied first, because mana left over would hide whether the second call fills it
    // again.
    unit->Attack->ResetMp();
    unit->OnEndAttack(true);
    EXPECT_EQ(unit->Attack->curMp, 0);
    spawn->RemoveUnit(unit, true);
  }
  for (int medic : {9, 10}) {
    UBase *unit = PutCard(medic, 4, 2), *one = PutCard(2, 2, 1), *other = PutCard(2, 2, 3);
    // Left at 1 health, the friend has room for the whole gift of half its maximum: 1 + 500000.
    one->Health->currentHp = 1;
    unit->Died();
    EXPECT_EQ(one->Health->currentHp, 1 + kHp / 2);
    for (UBase* each : {unit, one, other}) spawn->RemoveUnit(each, true);
  }
}

TEST_F(UnitsTest, TheArcherReachesFartherAtLastAndDodgesAfterItsFirstWound) {
  GameRS::Ins()->Collection->ranger.IsRangerDoubleEvasion = true;
  StartFight();
  UBase* archer = PutCard(1, 4, 2, 3);
  const int range = archer->GetAttackRange();
  // The level changes on the card while the unit already stands on the board, so the range has to
  // follow the present level and not the one at its creation.
  archer->data->ability->cLevel = 4;
  EXPECT_EQ(archer->GetAttackRange(), range + 1);
  archer->Stat->evasion.SetBaseValue(10, true);
  archer->Health->ChangeHp(-1, HitType::BaseEnemy);
  EXPECT_GT(archer->Stat->evasion.Value(), 10);
}

TEST_F(UnitsTest, ManaThatIsFullFromTheStartReachesEverywhereOnceTheFightBegins) {
  // Cards are looked up at 99 plus their number, so 107 is U08. The starting mana has to be set
  // before the unit is made, and PutCard would not do here because it pauses the unit.
  GameRS::Ins()->Cards->GetCard(107)->unitData->startMp = 100;
  UBase* unit = PutUnit(3, 2, "Prefabs/Unit/U08");
  PutFoe(10, 0);
  const int range = unit->GetAttackRange();
  // The foe is 10 - 3 = 7 rows away, so a range below 7 proves that the cast further down needs
  // the longer reach of a full bar.
  EXPECT_LT(range, 7);
  StartFight();
  ASSERT_TRUE(game->PlayUntil([&] { return unit->Attack->curMp == 0; }));
  // Still on row 3: the unit struck from its place and did not walk closer.
  EXPECT_EQ(unit->Hit->PositionX, 3);
  Play(2);
  EXPECT_EQ(unit->GetAttackRange(), range);
}

TEST_F(UnitsTest, AThreadGivesMoreWithEachAbilityLevel) {
  StartFight();
  // Level 1 gives neither bonus, level 2 adds 5 to the mana gain, and level 4 also raises the
  // friend's attack from 100 to 121.
  for (auto [level, mana, attack] : {std::array{1, 0, 100}, {2, 5, 100}, {4, 5, 121}}) {
    SCOPED_TRACE(level);
    UBase *weaver = PutCard(10, 4, 2, level), *friendly = PutCard(2, 2, 3);
    PutFoe(5, 2);
    friendly->Stat->atk.SetBaseValue(100, true);
    Cast(weaver, 0);
    EXPECT_EQ(friendly->GetDamage(), attack);
    weaver->Unbinding();
    EXPECT_EQ(friendly->GetDamage(), 100);
    EXPECT_EQ(friendly->Attack->mpGainBonus, mana);  // this it keeps
    spawn->RemoveUnit(friendly, true);
    Clear(weaver);
  }
}

TEST_F(UnitsTest, AThreadFeedsAFriendUntilItIsCut) {
  StartFight();
  GameRS::Ins()->Collection->medic.IsMedicIncreaseHeal = true;
  UBase *weaver = PutCard(10, 4, 2), *friendly = PutCard(2, 2, 3);
  PutFoe(5, 2);
  // 15 % of 137 is 20.55, cut to 20 and then doubled by the talent to 40; doubling before the cut
  // would give 41.
  weaver->Stat->ap.SetBaseValue(137, true);
  auto* skill = static_cast<U10Skill*>(weaver->Attack->Ultimate());
  skill->hpRegenLevel[0] = 15;
  const int range = weaver->GetAttackRange();
  Cast(weaver);
  EXPECT_EQ(skill->ally.get(), friendly);
  EXPECT_EQ(friendly->Stat->hpRegen.Value(), 40);
  EXPECT_EQ(weaver->GetAttackRange(), range);
  skill->Unbinding();
  EXPECT_EQ(friendly->Stat->hpRegen.Value(), 0);
  EXPECT_FALSE(friendly->Hit->connecting);
}

TEST_F(UnitsTest, ALoopThatHangsOnAThreadAndTiesItsOwnLeavesNoGiftsBehind) {
  StartFight();
  PutFoe(5, 2);
  UBase *first = PutCard(10, 4, 2), *second = PutCard(10, 4, 3);
  Cast(first);
  // Put down after the first cast, so that the first thread had no friend but second to go to. Its
  // 100 missing points then make it the choice of the second weaver, ahead of the unhurt first.
  UBase* third = PutCard(2, 2, 3);
  third->Health->currentHp -= 100;
  Cast(second);
  auto fed = [&] { return std::pair{second->Stat->hpRegen.Value() > 0, third->Stat->hpRegen.Value() > 0}; };
  EXPECT_EQ(fed(), std::pair(true, true));
  // Cutting the first thread ends what second receives, but the thread that second spun itself
  // must go on feeding third.
  first->Attack->Ultimate()->Unbinding();
  EXPECT_EQ(fed(), std::pair(false, true));
  second->Attack->Ultimate()->Unbinding();
  EXPECT_EQ(fed(), std::pair(false, false));
  EXPECT_FALSE(first->Hit->connecting || second->Hit->connecting || third->Hit->connecting);
}

TEST_F(UnitsTest, TheSniperAimsAgainWhenItsVictimIsGone) {
  StartFight();
  UBase* sniper = PutCard(3, 4, 2);
  EBase *near = PutFoe(5, 2), *weakest = PutFoe(9, 0);
  weakest->Health->currentHp -= 100;
  sniper->Attack->ForceAddMp(100);
  sniper->Attack->CheckApplySkill();
  sniper->isPause = false;
  // This waits for the aim and not for the shot, because the victim has to vanish between the two.
  // The shot then goes to the near foe at full strength.
  ASSERT_TRUE(game->PlayUntil([&] { return sniper->Target == weakest; }));
  spawn->DespawnEnemy(weakest, false);
  EXPECT_TRUE(game->PlayUntil([&] { return Lost(near) > 0; }));
  EXPECT_EQ(Lost(near), Promised(sniper));
}

TEST_F(UnitsTest, DronesStrengthenTheirCarrierAndFindANewOne) {
  // Without stacks the synergy adds nothing, so the damage below changes through the tactics
  // alone.
  GameRS::Ins()->Synergy->Imperial.currentStack = 0;
  TacticSystem& tactics = *TacticSystem::Instance();
  StartFight();
  // Puts a U04 with 100 attack on row 4 and hands it its drones. The unchecked cast relies on that
  // card's unit being a DroneCarrier.
  auto carrier = [this](int lane, int drones) {
    auto* unit = static_cast<DroneCarrier*>(PutCard(4, 4, lane));
    unit->Stat->atk.SetBaseValue(100, true);
    for (int i = 0; i < drones; i++)
      unit->AppendDrone(Pool::Spawn(Assets::Template<ImperialDrone>("Prefabs/Unit/ImperialDrone"), Vec2{}));
    return unit;
  };
  DroneCarrier *first = carrier(1, 5), *second = carrier(3, 2);
  first->ReSortDrone();
  EXPECT_EQ(first->GetDamage(), 100);
  tactics.ActiveImperialMoreAtkPerDrone(10);
  // Sorted again with the tactic in force, so that the five drones are counted: 100 + 5 * 110 =
  // 650.
  first->ReSortDrone();
  EXPECT_EQ(first->GetDamage(), 650);  // 110 % for each

  tactics.ActiveDroneCorp(10);
  // The two drones of the dead carrier join the five, so the newcomer at index 6 is the last in
  // the formation; it gets half a second to fly to its place.
  second->Died();
  EXPECT_EQ(first->drones.size(), 7u);
  EXPECT_TRUE(first->Health->HasBarrier());
  Play(0.5f);
  EXPECT_NEAR(Distance(first->drones[6]->object->local.position, {0.6f, -0.3f}), 0, 1e-3f);

  EBase* foe = PutFoe(5, 1);
  first->Target = foe;
  first->OnNormalAttack();
  Play(1);
  // Calling OnNormalAttack directly sets off the drones without a blow of the carrier, so the loss
  // is seven hits of one ability power each.
  EXPECT_EQ(Lost(foe), 7 * first->GetAp());

  carrier(4, 6)->Died();  // more than the formation has places
  Play(0.5f);
  // 7 + 6 = 13 drones, so 12 is the last index. Should one be lost on the way, at() throws instead
  // of reading past the end.
  EXPECT_NEAR(Distance(first->drones.at(12)->object->local.position, {0.3f, 0.7f}), 0, 1e-3f);
  first->Unbinding();
  EXPECT_TRUE(first->drones.empty());
}

}  // namespace
}  // namespace Vastel
