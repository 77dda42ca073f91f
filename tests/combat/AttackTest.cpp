/*
 * Runs small battles and checks how fighters walk, choose targets, strike, pause, cast skills and
 * are stopped by status effects. Most tests call Fight, which puts one sturdy unit and one sturdy
 * enemy on lane 2 and starts the battle; they then advance the game with Play or PlayUntil and
 * read states, mana or lost health. Where an exact amount matters, fighters are paused or their
 * clips stopped, so that no stray blow disturbs the count. Draws come from a prepared list in the
 * random source. The last test plays no battle and instead checks the event times in the clips of
 * the fighter prefabs.
 */
#include <filesystem>

#include "battle/Battle.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "enemies/EAttack.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EAttackLink.h"
#include "enemies/EMove.h"
#include "engine/content/Clips.h"
#include "units/UAnim.h"
#include "units/UAttack.h"
#include "units/UAttackLink.h"
#include "units/UMove.h"

namespace Vastel {
namespace {

// Fighters that hardly ever die. A unit's card says 100 attack speed, so its clips play as they are written.
class AttackTest : public BattleTest {
 protected:
  // Lost subtracts from this number, so it gives a true loss only for fighters that went through
  // Sturdy.
  static constexpr int kHp = 1000000;

  // The new maximum has to be set before ForceInit, which brings current health in line with it.
  // Lost would otherwise report a loss before the first blow.
  template <class T>
  T* Sturdy(T* fighter) {
    fighter->statBase->maxHp.SetBaseValue(kHp);
    fighter->healthBase->ForceInit();
    return fighter;
  }
  // The attack speed is written to the card before the unit is put on the board. Both fighters
  // stand in lane 2, so the rows alone decide how far they must walk.
  void Fight(int unitRow, int enemyRow) {
    GameRS::Ins()->Cards->GetCard(100)->unitData->aspd = 100;
    unit = Sturdy(PutUnit(unitRow, 2));
    enemy = Sturdy(PutEnemy(enemyRow, 2));
    StartFight();
  }
  // The attack sits on a child object of the fighter and is initialized only after it has its
  // parent.
  template <class T>
  T* AddAttack(CharacterBase* fighter) {
    auto* place = new SceneObject("attack");
    place->SetParent(fighter->object);
    T* attack = place->Add<T>();
    attack->Initialize();
    return attack;
  }
  // A plain fighter gets a skill.
  void TeachSkill(float mana) {
    // The slot has to be filled first, because Teach reaches the skill through Ultimate() and
    // dereferences it at once.
    unit->Attack->ultimateAttack = AddAttack<UAttackBaseNonBullet>(unit);
    Teach(unit, mana);
  }
  void TeachEnemy(float mana) {
    // An enemy keeps its skill in specialAttack, where a unit uses ultimateAttack; Ultimate()
    // finds either one.
    enemy->Attack->specialAttack = AddAttack<EAttackNonBullet>(enemy);
    Teach(enemy, mana);
  }
  // The maximum is 100 mana and a plain attack brings 25, so a fighter taught with 0 mana needs
  // four attacks before its skill is ready. The attack is marked as the skill before OnPreload
  // runs.
  static void Teach(CharacterBase* fighter, float mana) {
    fighter->attackBase->Ultimate()->IsUltimate = true;
    fighter->attackBase->OnPreload();
    fighter->attackBase->SetMp(100, mana, 25);
  }
  // False when it did not come to that.
  bool PlayUntil(const std::function<bool()>& done, float atMost = 10) {
    // The condition is asked before each step, so one that already holds costs no frame. The
    // default limit of 10 seconds is about 600 steps, and what the very last step brings about is
    // no longer asked.
    for (float time = 0; time < atMost; time += 1 / 60.0f) {
      if (done()) return true;
      game->Step();
    }
    return false;
  }
  int Lost(CharacterBase* fighter) { return kHp - fighter->healthBase->currentHp; }

  UBase* unit = nullptr;
  EBase* enemy = nullptr;
};

// The fighters start seven rows apart and must stop on neighbouring cells, not on the same one.
// The unit then still looks up the board and the enemy down.
TEST_F(AttackTest, BothSidesWalkMeetAndStrike) {
  Fight(1, 8);
  Play(8);
  EXPECT_EQ(enemy->hitboxBase->PositionX - unit->hitboxBase->PositionX, 1);
  EXPECT_GT(Lost(enemy), 0);
  EXPECT_GT(Lost(unit), 0);
  EXPECT_NEAR(unit->body->Up().y, 1, 1e-3f);
  EXPECT_NEAR(enemy->body->Up().y, -1, 1e-3f);
}

// The time of a step is a length divided by the move speed, and that length does not simply shrink
// with the distance: the nearest target, in row 2, gives the longest step.
TEST_F(AttackTest, StepsTakeAsLongAsTheTargetIsFar) {
  Fight(0, 10);
  unit->statBase->moveSpeed.SetBaseValue(13.2f);
  struct {
    int enemyRow;
    float seconds;
  } cases[] = {{9, 5 / 13.2f}, {5, 4.5f / 13.2f}, {2, 5.5f / 13.2f}};
  for (auto [row, seconds] : cases) {
    // Each case starts from a killed step, the same cells and no acceleration, so nothing carries
    // over from the case before.
    unit->Move->KillMove();
    unit->object->SetPosition(Cell(0, 2)->Place());
    enemy->object->SetPosition(Cell(row, 2)->Place());
    unit->Move->SetTarget(enemy);
    unit->Move->acceleration = 0;
    unit->Move->MoveToTarget();
    EXPECT_FLOAT_EQ(unit->Move->moveTime, seconds) << row;
  }
  // The enemy is still in row 2, so the same rule would give 5.5 / 1 seconds. The expected 2 shows
  // that a step's time has an upper limit.
  unit->statBase->moveSpeed.SetBaseValue(1);
  unit->Move->MoveToTarget();
  EXPECT_EQ(unit->Move->moveTime, 2);
}

// A range of 1 around row 4, lane 2 takes in the diagonal cell 5, 3, though it differs in both row
// and lane. Two rows or two lanes away is outside, and so is a null target.
TEST_F(AttackTest, ReachCountsCellsAndTheirDiagonals) {
  Fight(0, 10);
  unit->object->SetPosition(Cell(4, 2)->Place());
  unit->Attack->SetAttackRange(1);
  struct {
    int row, lane;
    bool inside;
  } cases[] = {{5, 2, true}, {5, 3, true}, {3, 1, true}, {6, 2, false}, {4, 4, false}};
  for (auto [row, lane, inside] : cases) {
    enemy->hitboxBase->SetCurrentPosition(row, lane);
    EXPECT_EQ(unit->Move->Inside(enemy), inside) << row << " " << lane;
  }
  EXPECT_FALSE(unit->Move->Inside(nullptr));
}

// The enemy is ten rows away, so a target that is found can only be walked to. A unit that loses
// its target in Attack goes to EndAttack and stays there even when a new one turns up, so that its
// pause is not skipped.
TEST_F(AttackTest, WhoFindsANewTargetWalksUnlessItIsInAnAttack) {
  Fight(0, 10);
  using enum UnitState;
  struct {
    UnitState before;
    bool searches;
    UnitState after;
  } cases[] = {{Idle, true, Move},  {Aim, true, Move},          {ChooseAttack, true, Move},
               {Move, false, Move}, {Attack, false, EndAttack}, {EndAttack, true, EndAttack}};
  for (auto [before, searches, after] : cases) {
    SCOPED_TRACE(static_cast<int>(before));
    unit->ChangeState(before);
    unit->Target = nullptr;
    unit->CheckTargetExist();
    EXPECT_EQ(unit->HasTarget(), searches);
    // Where the check did not search by itself, the search is forced, so each row compares the
    // state after a target has been looked for.
    if (!searches) unit->ForceFindTarget();
    EXPECT_EQ(unit->state, after);
  }
}

// Two rocks shut in each corner fighter although the diagonal cell stays free, so a step goes only
// along a row or a lane. Both waits are measured from the same start: the unit gives up after half
// a second, the enemy after a whole one. The tolerance is a little over two frames.
TEST_F(AttackTest, WithoutAWayAnEnemyWaitsLongerThanAUnit) {
  unit = PutUnit(0, 0);
  enemy = PutEnemy(10, 0);
  for (auto [row, lane] : {std::pair{1, 0}, {0, 1}, {9, 0}, {10, 1}})
    Cell(row, lane)->SetOwner(new SceneObject("rock"));
  manager->IsCombating = true;
  unit->Move->StartMove();
  enemy->Move->StartMove();
  const float began = Time::now;
  ASSERT_TRUE(PlayUntil([&] { return !unit->Move->moving; }));
  EXPECT_NEAR(Time::now - began, 0.5f, 0.04f);
  ASSERT_TRUE(PlayUntil([&] { return !enemy->Move->moving; }));
  EXPECT_NEAR(Time::now - began, 1, 0.04f);
}

// The angle follows from the difference between origin and destination. From row 3, lane 2, a
// higher row gives 0, a lower row 180, a lower lane 90 and a higher lane -90.
TEST_F(AttackTest, FacesItsStep) {
  Fight(0, 10);
  MoveBase& move = *unit->Move;
  move.originX = 3, move.originY = 2;
  struct {
    int row, lane;
    float angle;
  } cases[] = {{4, 2, 0}, {2, 2, 180}, {3, 1, 90}, {3, 3, -90}};
  for (auto [row, lane, angle] : cases) {
    move.desX = row, move.desY = lane;
    move.ChangeLocalEulerAngles();
    EXPECT_EQ(unit->body->local.rotation, angle);
  }
}

// The unit dies in the middle of a step, when its move is still under way. Its cell must be free
// at once, and nothing left of that step may clear the cell after another fighter has taken it.
TEST_F(AttackTest, ADeadFighterLeavesItsCellsToTheLiving) {
  Fight(1, 8);
  ASSERT_TRUE(PlayUntil([&] { return unit->Move->moving; }));
  int row = unit->hitboxBase->PositionX;
  unit->Died();
  EXPECT_TRUE(Cell(row, 2)->Empty());
  EBase* other = PutEnemy(row, 2);
  Cell(row, 2)->SetOwner(other->object, true);
  other->Pause();
  // These two seconds give a leftover of the dead unit's step time to do its harm.
  Play(2);
  EXPECT_EQ(Cell(row, 2)->owner.get(), other->object);
}

// Four plain attacks of 25 fill the mana from 0 to 100, which selects the skill. The skill still
// has to wait out the pause of the fourth attack; mana falls to 0 when it strikes, and the fifth
// plain attack follows.
TEST_F(AttackTest, TheSkillComesOnePauseAfterTheAttackThatFilledTheMana) {
  Fight(4, 5);
  enemy->Pause();  // its hits would add mana
  UAttack& attack = *unit->Attack;
  TeachSkill(0);
  ASSERT_TRUE(PlayUntil([&] { return attack.isSkill; }, 20));
  EXPECT_EQ(attack.NumberNormalAttack, 4);
  ASSERT_TRUE(PlayUntil([&] { return unit->state == UnitState::EndAttack; }));
  float paused = Time::now;
  ASSERT_TRUE(PlayUntil([&] { return unit->Anim->anim->Current() == "skill"; }));
  // GetAspd is a length of time here, the pause between two attacks, and not a rate.
  EXPECT_GE(Time::now - paused, unit->GetAspd());
  ASSERT_TRUE(PlayUntil([&] { return attack.curMp == 0; }));
  EXPECT_FALSE(attack.isSkill);
  ASSERT_TRUE(PlayUntil([&] { return attack.NumberNormalAttack == 5; }));
}

// The unit starts with 50 mana, its own attack adds 25, and the blow it takes during the pause
// brings the rest. One step later it must already be aiming with the skill chosen, without waiting
// for the pause to end.
TEST_F(AttackTest, AHitThatFillsAUnitsManaEndsItsPause) {
  Fight(4, 5);
  enemy->Pause();
  // Without evasion the blow cannot miss, so the mana gain does not hang on a draw.
  unit->statBase->evasion.SetBaseValue(0, true);
  TeachSkill(50);
  ASSERT_TRUE(PlayUntil([&] { return unit->Attack->preEnd; }));
  HitInfor hit;
  hit.SetInfo(1, enemy, HitType::BaseEnemy);
  unit->HitDam(hit);
  game->Step();
  EXPECT_EQ(unit->state, UnitState::Aim);
  EXPECT_TRUE(unit->Attack->isSkill);
}

// Unlike a unit, an enemy whose mana is filled by a hit does not cut its pause short: 0.2 seconds
// later the skill is still not chosen, and it is only when the enemy leaves EndAttack.
TEST_F(AttackTest, AnEnemyGainsManaFromPlainHitsAndCastsAfterItsPause) {
  Fight(4, 5);
  unit->Pause();
  unit->Anim->anim->Stop();
  enemy->statBase->evasion.SetBaseValue(0, true);
  EAttack& attack = *enemy->Attack;
  ASSERT_TRUE(PlayUntil([&] { return attack.preEnd; }));
  // The mana is given only once the enemy is in its pause, so that its own attack does not add to
  // the 75.
  TeachEnemy(75);
  struct {
    HitType type;
    int critChance;
    float mana;
  } cases[] = {{HitType::Skill, 0, 75}, {HitType::Normal, 100, 75}, {HitType::Normal, 0, 100}};
  // A skill hit and a critical hit leave the mana at 75; only the plain, uncritical one adds 25.
  // The critical chance belongs to the unit, since the unit causes the hit, and 100 or 0 makes the
  // outcome certain.
  for (auto [type, critChance, mana] : cases) {
    unit->statBase->critChance.SetBaseValue(critChance, true);
    HitInfor hit;
    hit.SetInfo(1, unit, type);
    enemy->HitDam(hit);
    EXPECT_EQ(attack.curMp, mana);
  }
  Play(0.2f);
  EXPECT_FALSE(attack.isSkill);
  ASSERT_TRUE(PlayUntil([&] { return enemy->state != UnitState::EndAttack; }));
  EXPECT_TRUE(attack.isSkill);
  ASSERT_TRUE(PlayUntil([&] { return attack.curMp == 0; }));
  EXPECT_FALSE(attack.isSkill);  // it has struck
  ASSERT_TRUE(PlayUntil([&] { return enemy->state == UnitState::EndAttack; }));
  EXPECT_FALSE(attack.isSkill);
}

// The skill's target dies from the skill itself, and the unit must get over that and attack the
// next enemy. That one stands diagonally at row 5, lane 3, within reach. Both enemies are paused,
// so new mana can only come from the unit's own attacks.
TEST_F(AttackTest, ASkillThatKillsItsTargetStillEndsAndManaGrowsAgain) {
  for (float clipSpeed : {1.0f, 0.1f}) {  // the slow clip is not over when the next attack begins
    SCOPED_TRACE(clipSpeed);
    Fight(4, 5);
    EBase* next = Sturdy(PutEnemy(5, 3));
    for (EBase* each : {enemy, next}) each->Pause();
    TeachSkill(100);
    unit->Attack->Ultimate()->needTarget = true;
    ASSERT_TRUE(PlayUntil([&] { return unit->Anim->anim->Current() == "skill"; }));
    // Health is lowered only once the skill clip plays, so that no plain attack kills the enemy
    // first.
    enemy->healthBase->currentHp = 1;
    ASSERT_TRUE(PlayUntil([&] { return unit->Attack->curMp == 0; }));
    ASSERT_TRUE(enemy->IsDied);
    unit->Anim->SetTimeScale(clipSpeed);
    EXPECT_TRUE(PlayUntil([&] { return unit->Attack->curMp > 0; }, 2));
    // The next round puts fighters on the same cells and starts a new fight, so the board is
    // cleared and the combat flag reset.
    spawn->RemoveUnit(unit, true);
    spawn->RemoveEnemy(next, true);
    manager->IsCombating = false;
  }
}

// Silence keeps the skill from being chosen although the mana is full from the start, and lifting
// it chooses the skill at once. A unit marked as a child does not get the skill even with full
// mana.
TEST_F(AttackTest, ASilencedUnitKeepsItsManaForLater) {
  Fight(4, 5);
  UAttack& attack = *unit->Attack;
  attack.SetSilent(true);
  TeachSkill(100);
  ASSERT_TRUE(PlayUntil([&] { return attack.NumberNormalAttack == 2; }));
  EXPECT_FALSE(attack.isSkill);
  attack.SetSilent(false);
  EXPECT_TRUE(attack.isSkill);
  unit->IsChild = true;
  attack.ChangeAttackType(false);
  attack.CheckApplySkill();
  EXPECT_FALSE(attack.isSkill);
}

// The end of an attack normally comes from an event in its clip. Without one, the attack is
// released after four seconds, and the next begins within a tenth of a second.
TEST_F(AttackTest, AnAttackWhoseClipNeverEndsIsFreedAfterFourSeconds) {
  Fight(4, 5);
  unit->Anim->attackState = "idle2";  // has no events
  auto attacks = [&] { return unit->Attack->Normal()->isAttacking; };
  ASSERT_TRUE(PlayUntil(attacks));
  float began = Time::now;
  ASSERT_TRUE(PlayUntil([&] { return !attacks(); }));
  EXPECT_NEAR(Time::now - began, 4, 0.1f);
  EXPECT_TRUE(PlayUntil(attacks, 0.1f));
}

// The unit is caught before its blow lands, so the enemy's loss must stay as it was. At the second
// check the long stun has run 0.7 of its 3 seconds and the short one 0.6 of its 0.5, and that is
// enough to free the unit.
TEST_F(AttackTest, AStunEndsTheAttackAndHoldsTheStep) {
  Fight(4, 5);
  ASSERT_TRUE(PlayUntil([&] { return unit->Attack->Normal()->isAttacking; }));
  int lost = Lost(enemy);
  unit->AddStatusEffect(StatusEffectType::Stun1, 3, 1, 1);
  Play(0.1f);
  unit->AddStatusEffect(StatusEffectType::StrikerStun, 0.5f, 1, 1);
  EXPECT_FALSE(unit->Attack->Normal()->isAttacking);
  Play(0.3f);
  EXPECT_EQ(Lost(enemy), lost);
  EXPECT_TRUE(unit->isPause);
  Play(0.3f);  // the first stun to end frees it
  EXPECT_FALSE(unit->isPause);
  EXPECT_TRUE(PlayUntil([&] { return Lost(enemy) > lost; }, 3));
}

// Mana at 0 tells that the skill has struck, while its clip may still be running. The effect lasts
// 0.3 seconds and is over after 0.4; a plain attack must then follow within a second, or the unit
// would be stuck in its skill.
TEST_F(AttackTest, ASkillThatWasCutShortAfterItsShotIsOver) {
  for (StatusEffectType type : {StatusEffectType::Stun1, StatusEffectType::Disarm}) {
    SCOPED_TRACE(static_cast<int>(type));
    Fight(4, 5);
    enemy->Pause();  // its hits would add mana
    TeachSkill(100);
    ASSERT_TRUE(PlayUntil([&] { return unit->Attack->curMp == 0; }));
    unit->AddStatusEffect(type, 0.3f, 1, 1);
    Play(0.4f);
    EXPECT_TRUE(PlayUntil([&] { return unit->Anim->anim->Current() == "attack"; }, 1));
    spawn->RemoveUnit(unit, true);
    spawn->RemoveEnemy(enemy, true);
    manager->IsCombating = false;
  }
}

// The disarm lasts 9 seconds, longer than both waits together, so the skill is cast while it still
// holds. The count of plain attacks stays at 0 throughout.
TEST_F(AttackTest, ADisarmedUnitHasOnlyItsSkill) {
  Fight(4, 5);
  enemy->Pause();
  TeachSkill(0);
  ASSERT_TRUE(PlayUntil([&] { return unit->state == UnitState::Attack; }));
  unit->AddStatusEffect(StatusEffectType::Disarm, 9, 1, 1);
  const int lost = Lost(enemy);
  Play(2);
  EXPECT_EQ(Lost(enemy), lost);
  unit->Attack->curMp = 100;
  // Writing curMp alone does not choose the skill, so the check is called by hand.
  unit->Attack->CheckApplySkill();
  EXPECT_TRUE(PlayUntil([&] { return unit->Attack->curMp == 0; }, 2));
  EXPECT_EQ(unit->Attack->NumberNormalAttack, 0);
}

// A disarmed unit still walks up to its target and enters the Attack state, but shows its idle
// clip there instead of a blow.
TEST_F(AttackTest, ADisarmedFighterStandsBesideItsTarget) {
  Fight(1, 5);
  enemy->Pause();
  unit->Attack->SetDisarm(true);
  ASSERT_TRUE(PlayUntil([&] { return unit->state == UnitState::Attack; }));
  Play(0.1f);
  EXPECT_EQ(unit->Anim->anim->Current(), unit->Anim->idleState);
}

// A draw has to be below the chance: 10 fails against 10, 20 fails against 20, and 29 passes
// against 30. Success sets the grown chance back to 0.
TEST_F(AttackTest, TheDoubleAttackGetsLikelierUntilItComes) {
  Fight(4, 5);
  TacticSystem::Instance()->ActiveDoubleNormalAttack(10);
  UAttack& attack = *unit->Attack;
  random->next = {10, 20, 29};  // against 10, 20 and 30 percent
  attack.CheckDoubleAttack();
  attack.CheckDoubleAttack();
  EXPECT_FALSE(attack.isDoubleAttack);
  attack.CheckDoubleAttack();
  EXPECT_TRUE(attack.isDoubleAttack);
  EXPECT_EQ(attack.doubleAttackCurrentValue, 0);
  attack.CheckDoubleAttack();  // the extra blow brings no other one
  EXPECT_FALSE(attack.isDoubleAttack);
  EXPECT_EQ(attack.doubleAttackCurrentValue, 0);
}

// The draw of 20 fails against a chance of 20, which then grows to 40, so 39 passes and the value
// returns to 0. The shot goes to the enemy beside the target, the target itself loses nothing, and
// half of an odd damage is rounded down.
TEST_F(AttackTest, ABounceHitsBesideTheTargetWithHalfTheDamage) {
  Fight(3, 5);
  EBase* neighbour = Sturdy(PutEnemy(5, 3));
  for (EBase* each : {enemy, neighbour}) each->Pause();
  UAttack& attack = *unit->Attack;
  attack.SetAttackRange(4);
  unit->IsMelee = false;
  TacticSystem::Instance()->ActiveRangedUnitBulletBounce(20);
  unit->ForceFindTarget();
  // The neighbour counts as being beside the target only if the unit has picked this enemy.
  ASSERT_EQ(unit->Target.get(), enemy);
  unit->Pause();
  random->next = {20, 39};
  attack.CheckRangedUnitBulletBounce();
  EXPECT_EQ(attack.rangedUnitBulletBounceValue, 20);
  attack.CheckRangedUnitBulletBounce();
  EXPECT_EQ(attack.rangedUnitBulletBounceValue, 0);
  Play(3);
  EXPECT_EQ(Lost(neighbour), unit->GetDamage() / 2);
  EXPECT_EQ(Lost(enemy), 0);
}

// The first blow deals the unit's damage at once, and each later tick its ap. When the unit leaves
// the Attack state the ticks stop, although only 2.3 of the beam's 3 seconds have passed at the
// last check.
TEST_F(AttackTest, ABeamStrikesAtOnceAndTicksWhileTheAttackLasts) {
  Fight(4, 5);
  // The beam ticks only while its owner is in the Attack state, so the test waits for that before
  // it pauses anybody.
  ASSERT_TRUE(PlayUntil([&] { return unit->state == UnitState::Attack; }));
  for (CharacterBase* each : std::initializer_list<CharacterBase*>{unit, enemy}) each->Pause();
  const int before = Lost(enemy), ap = unit->GetAp();
  unit->Anim->anim->Stop();
  auto* beam = AddAttack<UAttackLink>(unit);
  beam->duration = 3;
  beam->Shot();
  const int first = Lost(enemy) - before;
  EXPECT_EQ(first, unit->GetDamage());
  Play(1.3f);
  EXPECT_EQ(Lost(enemy) - before - first, 2 * ap);
  unit->ChangeState(UnitState::EndAttack);
  Play(1);
  EXPECT_EQ(Lost(enemy) - before - first, 2 * ap);
}

// An enemy's beam does not stop when its owner's state changes, only when EndAttack is called on
// it. Its ticks look up the current target each time: the unit in the far corner loses two ticks
// of ap, but not the first blow, which fell before the switch.
TEST_F(AttackTest, AnEnemysBeamTicksOnWhoeverIsItsTargetUntilItsAttackEnds) {
  Fight(4, 5);
  UBase* other = Sturdy(PutUnit(0, 0));
  for (CharacterBase* each : std::initializer_list<CharacterBase*>{unit, other, enemy}) {
    each->Pause();
    each->animBase->anim->Stop();
  }
  auto* beam = AddAttack<EAttackLink>(enemy);
  beam->duration = 3;
  beam->Shot();
  enemy->ChangeState(UnitState::EndAttack);
  enemy->Target = other;
  Play(1.3f);
  EXPECT_EQ(Lost(other), 2 * enemy->GetAp());
  beam->EndAttack();
  Play(1);
  EXPECT_EQ(Lost(other), 2 * enemy->GetAp());
}

// When a clip tells an event, -1 when it never does.
float TimeOf(const ClipPlayer& player, Name clip, Name event) {
  // A player without clips, an unknown clip and a missing event all give -1, so callers can
  // compare times without a separate check. Of several events with the same name the first one
  // counts.
  const Clip* found = player.clips ? player.clips->Find(clip) : nullptr;
  if (!found) return -1;
  for (const ClipEvent& told : found->events)
    if (told.name == event) return told.at;
  return -1;
}

// Else it would never strike, or be freed in the middle of its attack.
TEST_F(AttackTest, EveryFightersClipsStrikeAndEndInTime) {
  // At half speed an event comes after twice its written time. An end written at 1.5 seconds comes
  // after 3 and passes, while one at 2 comes after exactly 4 and fails.
  constexpr float kSlowest = 0.5f, kFreedAfter = 4;
  for (const char* folder : {"Unit", "Enemy", "Boss"}) {
    // With an error code, a folder that cannot be opened gives an empty listing instead of an
    // exception.
    std::error_code none;
    for (auto& file : std::filesystem::directory_iterator(Assets::Folder() + "/Prefabs/" + folder, none)) {
      std::string path = "Prefabs/" + std::string(folder) + "/" + file.path().stem().string();
      if (path.find("ZonePreload") != path.npos) continue;  // a list of fighters
      SceneObject* fighter = Assets::Template(path);
      auto* attack = fighter ? fighter->Get<CharacterAttack>() : nullptr;
      if (!attack) continue;
      // A prefab with an attack must also carry an animation and a clip player, because both are
      // dereferenced here.
      const BaseAnim& anim = *fighter->Get<BaseAnim>();
      const ClipPlayer& player = *fighter->Get<ClipPlayer>();
      if (attack->Normal()) {
        float strikes = TimeOf(player, anim.attackState, "attack"), ends = TimeOf(player, anim.attackState, "end");
        EXPECT_GE(strikes, 0) << path;
        // A clip without an end gives -1 and fails here too, as the end has to come after the
        // strike.
        EXPECT_GT(ends, strikes) << path;
        EXPECT_LT(ends / kSlowest, kFreedAfter) << path;
      }
      const bool closes = path == "Prefabs/Unit/U06";  // another clip ends its skill
      // Skills whose clip has no ability event are passed over.
      if (attack->Ultimate() && TimeOf(player, anim.skillState, "ability") >= 0 && !closes) {
        EXPECT_GT(TimeOf(player, anim.skillState, "end"), TimeOf(player, anim.skillState, "ability")) << path;
      }
    }
  }
}

}  // namespace
}  // namespace Vastel
