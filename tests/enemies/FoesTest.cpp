/*
 * Pits one enemy at a time against three idle units in the running game and measures what its
 * attacks do to health, status effects, stats and places. Most tests start with Meet, which holds
 * the enemy still, and then call Shot on an attack, so that neither mana nor a clip decides when
 * it strikes; the tests about casting go through CheckApplySkill or ChooseAttack instead. Draws
 * that would be left to chance are scripted in random->next before the call that uses them. Tests
 * that loop over several foes share one board, so each round ends with Clear.
 */
#include "Foes.h"
#include "cards/collection/CollectionData.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/UnitInfoData.h"
#include "enemies/EAnim.h"
#include "enemies/EAttack.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EStats.h"
#include "enemies/bosses/BBase.h"
#include "engine/draw/Visuals.h"

namespace Vastel {
namespace {

TEST_F(FoesTest, EachAttackHitsWhomItShould) {
  struct {
    const char* foe;
    bool skill;
    float seconds;  // until all has landed
    // Exact health that each unit must have lost, given the attack of 100 and ability power of 200
    // that Meet sets. For E_7_8 the sum 50 + 4 * 100 is 450 on the target alone, and the zeros
    // check that its neighbours are spared.
    int target, beside, away;
  } cases[] = {
      {"Enemy/E01", true, 0, 150, 0, 0},       {"Enemy/E02", true, 1, 150, 0, 0},
      {"Enemy/E_4_2", true, 1, 300, 0, 0},     {"Enemy/E03", true, 1, 200, 0, 0},
      {"Enemy/E_7_3", false, 0.3f, 100, 0, 0}, {"Enemy/E04", false, 0, 0, 200, 0},
      {"Enemy/E04", true, 0, 0, 240, 0},       {"Enemy/E_8_4", true, 0, 0, 240, 0},
      {"Enemy/E05", true, 0, 0, 80, 0},        {"Enemy/E06", true, 0, 130, 0, 0},
      {"Enemy/E07", true, 1, 280, 0, 0},       {"Enemy/E_6_7", true, 0, 156, 0, 0},
      {"Enemy/E_9_7", true, 1, 282, 0, 0},     {"Enemy/E08", true, 1, 280, 0, 0},
      {"Enemy/E12", true, 1, 0, 220, 0},       {"Enemy/M3E12", false, 2, 120, 0, 0},
      {"Enemy/E_8_12", true, 1, 220, 220, 0},  {"Boss/B01", true, 0, 0, 200, 0},
      {"Boss/B02", true, 1, 500, 0, 0},        {"Boss/B03", true, 1, 200, 200, 0},
      {"Boss/B04", true, 3, 400, 400, 0},      {"Boss/B05", true, 3, 0, 400, 0},
      {"Boss/B10", false, 2, 100, 0, 0},       {"Boss/B10", true, 3, 0, 200, 200},
      {"Enemy/E_5_8", true, 0, 280, 0, 0},     {"Enemy/E_7_8", true, 3, 50 + 4 * 100, 0, 0},
      {"Enemy/E_8_8", false, 0, 100, 0, 0},    {"Enemy/E08Laser", true, 3, 40 + 4 * 80, 0, 0},
      {"Enemy/B06Child", true, 0, 150, 0, 0},  {"Boss/B06", true, 3, (2 + 4) * 80, 4 * 80, 0},
      {"Boss/B09", false, 1, 2 * 50, 0, 0},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.foe);
    Meet(c.foe);
    EAttack& attacks = *enemy->Attack;
    random->next.assign(100, 0);  // whoever is picked is the target
    (c.skill ? attacks.specialAttack : attacks.normalAttack)->Shot();
    // With 0 seconds, the damage has to be dealt within Shot itself.
    Play(c.seconds);
    EXPECT_EQ(Lost(target), c.target);
    EXPECT_EQ(Lost(beside), c.beside);
    EXPECT_EQ(Lost(away), c.away);
    // A shot may use fewer than the 100 scripted draws, and the rest must not steer the next foe.
    random->next.clear();
    Clear();
  }
}

TEST_F(FoesTest, SkillsStrikeAsHardAsTheirTextsSay) {
  struct {
    const char* foe;
    float seconds;  // until all has landed
  } cases[] = {{"Enemy/E01", 0},   {"Enemy/E02", 1},   {"Enemy/E_4_2", 1}, {"Enemy/E03", 1},   {"Enemy/E_7_3", 1},
               {"Enemy/E04", 0},   {"Enemy/E_8_4", 0}, {"Enemy/E05", 0},   {"Enemy/E06", 0},   {"Enemy/E07", 1},
               {"Enemy/E_6_7", 0}, {"Enemy/E_9_7", 1}, {"Enemy/E08", 1},   {"Enemy/E12", 1},   {"Enemy/E_8_12", 1},
               {"Boss/B01", 0},    {"Boss/B02", 1},    {"Boss/B03", 1},    {"Boss/B04", 0.5f}, {"Boss/B05", 0.5f},
               {"Boss/B10", 2}};
  const CharacterData& tables = *GameRS::Ins()->CharacterData;
  for (const auto& c : cases) {
    SCOPED_TRACE(c.foe);
    Meet(c.foe);
    // This has to come after Meet, whose attack of 100 and ability power of 200 it replaces.
    enemy->SetRank(0);  // its own numbers again
    random->next.assign(100, 0);
    enemy->Attack->specialAttack->Shot();
    Play(c.seconds);
    random->next.clear();
    const auto& text = enemy->IsBoss ? tables.bosses->Get(enemy->EId).ability : tables.enemies->Get(enemy->EId).ability;
    // The larger loss counts because some skills, such as that of E04, spare the target and strike
    // the unit beside it. The margin of 2 leaves room for rounding.
    EXPECT_NEAR(std::max(Lost(target), Lost(beside)), PercentOf(enemy->GetSkillDesValue(), text.percent), 2);
    Clear();
  }
}

TEST_F(FoesTest, SkillsLeaveMarks) {
  struct {
    const char* foe;
    StatusEffectType mark;
    bool onTarget;  // else on the one beside it
  } cases[] = {{"Enemy/E03", StatusEffectType::Stun1, true},    {"Boss/B01", StatusEffectType::Stun1, false},
               {"Enemy/E05", StatusEffectType::Poison, false},  {"Enemy/E06", StatusEffectType::Poison, true},
               {"Enemy/E_5_8", StatusEffectType::Disarm, true}, {"Enemy/B06Child", StatusEffectType::Poison, true},
               {"Boss/B06", StatusEffectType::Stun1, true}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.foe);
    Meet(c.foe);
    enemy->Attack->specialAttack->Shot();
    // Long enough for the blow to land and short enough for the mark to be still active. Each mark
    // is looked for on both units, so one that spreads to the other fails too.
    Play(0.3f);
    EXPECT_EQ(Has(target, c.mark), c.onTarget);
    EXPECT_EQ(Has(beside, c.mark), !c.onTarget);
    Clear();
  }
}

TEST_F(FoesTest, ACloudHelpsItsFriends) {
  Meet("Enemy/E05");
  EBase* wounded = PutEnemy(6, 2);
  wounded->Stat->maxHp.SetBaseValue(500, true);
  // Health has to be filled up to the new maximum first. From 500 it drops to 200 and the cloud
  // brings it to 300, far enough below the maximum that a cap can't hide a wrong amount.
  wounded->Health->ForceInit();
  wounded->Health->ChangeHp(-300, HitType::Normal);
  const float slow = wounded->Stat->aspd.Value();
  enemy->Attack->specialAttack->Shot();
  EXPECT_EQ(wounded->Health->currentHp, 500 - 300 + 100);
  EXPECT_FLOAT_EQ(wounded->Stat->aspd.Value(), slow * 1.2f);
}

TEST_F(FoesTest, AFlitterJumpsToAnyone) {
  Meet("Enemy/E06");
  enemy->Attack->ChangeAttackType(true);
  EXPECT_EQ(enemy->GetAttackRange(), 5);
  // The draw picks by index: 2 is the third unit that Meet places, the one at (0, 0). The enemy
  // therefore lands in front of it, on (1, 0).
  random->next = {2};
  enemy->Attack->specialAttack->OnStartPlayAnim();
  Play(0.2f);
  // The old cell has to be given up and the new one taken, with the object standing exactly there,
  // or the board and the picture would disagree about who is where.
  EXPECT_TRUE(Cell(5, 2)->Empty());
  EXPECT_EQ(Cell(1, 0)->owner, enemy->object);
  EXPECT_EQ(enemy->object->Position(), Cell(1, 0)->Place());
  EXPECT_EQ(enemy->Target, away);
  // The long reach belongs to the skill, so ending the skill has to bring back the reach of 1.
  enemy->Attack->specialAttack->EndAttack();
  EXPECT_EQ(enemy->GetAttackRange(), 1);
}

TEST_F(FoesTest, AFlitterComesBackOnlyAliveAndInItsOwnSize) {
  Meet("Enemy/E06");
  const Vec2 size = enemy->object->local.scale;
  // One draw for each of the three jumps started below.
  random->next = {2, 2, 2};
  enemy->Attack->specialAttack->OnStartPlayAnim();
  enemy->Attack->specialAttack->OnStartPlayAnim();  // the first cast was cut short
  Play(0.2f);
  EXPECT_EQ(enemy->object->local.scale, size);

  // The enemy dies right after this jump has begun. The rest of the jump must not go on and claim
  // a cell next to the unit at (0, 0) for a dead enemy.
  enemy->Attack->specialAttack->OnStartPlayAnim();
  enemy->Health->ChangeHp(-kHp, HitType::Skill);
  Play(0.2f);
  for (BackgroundHitBox* cell : Cell(0, 0)->Edge) EXPECT_FALSE(cell->owner);
}

TEST_F(FoesTest, AFlitterThatDiesWithFullManaComesBackWithItsShortReach) {
  Meet("Enemy/E06");
  const EBase* first = enemy;
  // A full bar switches to the skill and its reach of 5, but the cast never starts. Death
  // therefore comes without the EndAttack that would shorten the reach again, and the next life
  // must not inherit it.
  enemy->Attack->ForceAddMp(100);
  enemy->Attack->CheckApplySkill();
  ASSERT_EQ(enemy->GetAttackRange(), 5);
  enemy->Health->ChangeHp(-kHp, HitType::Skill);
  Clear();
  Meet("Enemy/E06");
  ASSERT_EQ(enemy, first) << "the pool gives it out again";
  EXPECT_EQ(enemy->GetAttackRange(), 1);
}

TEST_F(FoesTest, OneManaBarPaysForOneSkill) {
  for (auto [foe, disarmed] : {std::pair{"Boss/B04", false}, {"Boss/B05", false}, {"Enemy/E01", true}}) {
    Meet(foe);
    int casts = 0;
    // The counter has to be in place before Unleash lets the enemy act. Unleash also sets the mana
    // gain to 0, so a second cast can't be paid for by blows struck in between.
    enemy->Anim->AddActionOnAttackSkill([&] {
      casts++;
      enemy->Attack->specialAttack->Shot();
    });
    Unleash();
    ASSERT_TRUE(game->PlayUntil([&] { return casts > 0; })) << foe;
    // Index 4 is Boss/B05, which raises its evasion while it casts. Its resting value serves as
    // the upper limit for all three foes.
    const float calm = GameRS::Ins()->CharacterData->bosses->Get(4).evasion;
    // The skill is cut short in one of two ways: the caster is disarmed, or the unit it aims at
    // dies. Neither may lead to a second cast or leave the evasion raised.
    if (disarmed) enemy->Attack->SetDisarm(true);
    else enemy->Target->healthBase->ChangeHp(-2 * kHp, HitType::Skill);
    Play(5);
    EXPECT_EQ(casts, 1) << foe;
    EXPECT_LE(enemy->Stat->evasion.Value(), calm) << foe;
    Clear();
  }
}

TEST_F(FoesTest, QuillsStayWithTheTargetOfTheFirst) {
  Meet("Enemy/M3E12");
  enemy->Attack->normalAttack->Shot();
  // The target changes while quills are still to land. All 120 damage must still reach the first
  // one.
  enemy->Target = away;
  Play(2);
  EXPECT_EQ(Lost(target), 120);
  EXPECT_EQ(Lost(away), 0);
}

TEST_F(FoesTest, TheEelIsOnlyHardToHitWhileItShocks) {
  Meet("Boss/B05");
  enemy->SetRank(5);  // as in its wave, where it meets units of rank 4
  const float aim = GameRS::Ins()->CharacterData->units->GetUDifficult(4) * target->statBase->hit.Value();
  const float calm = enemy->Stat->evasion.Value();
  EXPECT_LT(calm, aim);
  enemy->Attack->ChangeAttackType(true);
  // The order matters: ChangeAttackType asks for the skill, ChooseAttack makes it the current
  // attack, and only then does PlayAttackAnim start the right clip.
  enemy->Attack->ChooseAttack();
  enemy->Attack->current->PlayAttackAnim();
  Play(1);
  // At 1.5 times the aim, aim divided by evasion is 2/3, which leaves the third that the message
  // speaks of.
  EXPECT_GT(enemy->Stat->evasion.Value(), 1.5f * aim) << "a third of the blows miss";
  Play(3);
  EXPECT_FLOAT_EQ(enemy->Stat->evasion.Value(), calm);
}

TEST_F(FoesTest, AStunnedEelStaysHardToHitButNoHarderWithEachCast) {
  Meet("Boss/B05");
  const float calm = enemy->Stat->evasion.Value();
  for (int cast = 0; cast < 2; cast++) {
    enemy->Attack->specialAttack->Shot();
    // The stun interrupts the skill before it hurts anyone, hence the zero loss below, and the
    // raised evasion stays. The second round must find 6.5 times the calm value again; a factor
    // applied twice would give 42.25 times.
    enemy->Attack->specialAttack->Stun();
    Play(3);
    EXPECT_FLOAT_EQ(enemy->Stat->evasion.Value(), 6.5f * calm);
  }
  EXPECT_EQ(Lost(beside), 0);
  enemy->Unbinding();
  EXPECT_FLOAT_EQ(enemy->Stat->evasion.Value(), calm);
}

TEST_F(FoesTest, ABossHasNumbersOfItsOwnAndOutlivesHeadShots) {
  BossData& table = *GameRS::Ins()->CharacterData->bosses;
  // The rank factor multiplies the boss's own table values: an evasion of -5 becomes -10 and the
  // attack doubles. SetRank has to follow Meet, which puts in an attack of 100.
  table.rankStats[1] = 2;
  table.bosses[0].evasion = -5;
  Meet("Boss/B01");
  enemy->SetRank(1);
  EXPECT_EQ(enemy->GetDamage(), 2 * table.bosses[0].atk);
  EXPECT_EQ(enemy->Stat->evasion.Value(), -10);

  target->data->unitData->cclass = CClass::Sniper;
  GameRS::Ins()->Collection->sniper.IsSniperHeadShot = true;
  HitInfor shot;
  // The shot carries 1 damage, so a death here could only come from the head shot, whose draw is
  // scripted below.
  shot.SetInfo(1, target, HitType::Skill);
  random->next = {0};
  enemy->HitDam(shot);
  EXPECT_FALSE(enemy->IsDied);
  enemy->Health->ChangeHp(-kHp, HitType::Skill);
  EXPECT_EQ(GameCounter::Instance()->bossDied, 1);
  EXPECT_EQ(GameCounter::Instance()->enemyDied, 0);
}

TEST_F(FoesTest, AStrongerTypeStaysSoInEachRank) {
  EnemyData& table = *GameRS::Ins()->CharacterData->enemies;
  table.rankStats[1] = 1.4f;
  table.eInfo[4].atk = 34;
  table.eInfo[4].hp = 480;
  EBase* hush = PutEnemy(5, 2, "Prefabs/Enemy/E05");
  EXPECT_EQ(hush->GetDamage(), 34 * 3 / 2);
  hush->SetRank(1);
  // The rank is applied and cut to a whole number before the type's own factor: 34 * 1.4 is 47.6,
  // so 47, and 47 * 3 / 2 gives 70. Multiplying first and cutting last would give 71. For health,
  // 480 * 1.4 is 672 and ends at 1008.
  EXPECT_EQ(hush->GetDamage(), 47 * 3 / 2);
  EXPECT_EQ(hush->Health->currentHp, 672 * 3 / 2);
}

TEST_F(FoesTest, ABossComesOutOfTheDark) {
  const engine::Figure& looks = *PutEnemy(7, 2, "Prefabs/Boss/B01")->hitboxBase->eefect->figure;
  EXPECT_EQ(looks.flash, 1);
  Play(0.5f);
  // The flash fades evenly over one second: about half is left after 0.5 s and nothing after 1.1
  // s.
  EXPECT_NEAR(looks.flash, 0.5f, 0.05f);
  Play(0.6f);
  EXPECT_EQ(looks.flash, 0);
}

TEST_F(FoesTest, TheKingsFlamesFallFromAV) {
  Meet("Boss/B10");
  enemy->Attack->specialAttack->Shot();
  std::vector<float> heights;
  // Read before a frame passes, while the flames are still where they start. Lane 2 is the lowest
  // at 15.12, its neighbours are at 16.80 and the outer lanes at 18.48.
  for (auto& flame : spawn->bullets) heights.push_back(flame->object->Position().y);
  ASSERT_EQ(heights.size(), 5u);
  for (int lane = 0; lane < 5; lane++) EXPECT_NEAR(heights[lane], 15.12f + 1.68f * std::abs(lane - 2), 1e-3f);
}

TEST_F(FoesTest, ACrateOnlyTakesHits) {
  manager->StartWave();
  Play(1);
  EBase* crate = PutEnemy(5, 2, "Prefabs/Enemy/Coin01");
  EXPECT_EQ(crate->Health->currentHp, 500);
  PutUnit(3, 2)->isPause = true;
  Play(5);
  EXPECT_EQ(crate->hitboxBase->PositionX, 5);
  HitInfor blow;
  blow.SetInfo(300, HitType::Normal);
  crate->HitDam(blow);
  EXPECT_FALSE(crate->IsDied);
  const ClipPlayer& clips = *crate->Anim->anim;
  EXPECT_EQ(clips.Current(), Name("attacked"));
  Play(0.5f);
  // A blow of 0 asks for the rattle without touching the health. The bar below thus shows the
  // first blow alone: 200 of 500 left is 0.4.
  blow.SetInfo(0, HitType::Normal);
  crate->HitDam(blow);
  EXPECT_EQ(clips.Current(), Name("idle")) << "it rattles only once in a while";
  blow.SetInfo(300, HitType::Normal);
  Play(0.5f);
  EXPECT_NEAR(crate->HpBar->hpp->local.scale.x, 0.4f, 0.01f);
  crate->HitDam(blow);
  EXPECT_TRUE(crate->IsDied);
  EXPECT_EQ(spawn->EnemyCount(), 0);
  Play(1);
}

TEST_F(FoesTest, AllZonesHaveTheirFoes) {
  PrefabRS* prefabs = RM::Instance()->PrefabRS;
  for (int zone = 0; zone < 10; zone++) {
    for (int id = 0; id < 12; id++) {
      EBase* foe = prefabs->GetE(zone, id);
      ASSERT_TRUE(foe) << "zone " << zone + 1 << ", enemy " << id;
      // EId is the index into the stat tables, so a foe in the wrong slot would fight with another
      // one's numbers.
      EXPECT_EQ(foe->EId, id);
    }
    BBase* boss = prefabs->GetB(zone);
    ASSERT_TRUE(boss) << "boss " << zone + 1;
    EXPECT_EQ(boss->EId, zone);
  }
}

}  // namespace
}  // namespace Vastel
