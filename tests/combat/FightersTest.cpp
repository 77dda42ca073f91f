/*
 * Checks the numbers behind a fight: how rank and zone shape a fighter's stats, and what hits,
 * healing, barriers, status effects, class bonuses and tactics do to its health. Most tests put
 * fighters on the board, fix the stats that matter, and send hits through HitDam or change health
 * directly, then compare exact results. Rounding is part of what they check. Chances are decided
 * by draws placed in the random source beforehand. Some tests change shared game data, and do so
 * before the SetRank or the hit that reads it.
 */
#include "battle/Battle.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "combat/bars/HpbarBase.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/ShieldManager.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EliteEnemy.h"
#include "enemies/bosses/BBase.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "modes/story/StoryMode.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/SynergyData.h"
#include "units/UAttack.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UHitBox.h"
#include "units/UStats.h"

namespace Vastel {
namespace {

using FightersTest = BattleTest;

HitInfor Hit(int damage, HitType type, CharacterBase* causer = nullptr) {
  HitInfor hit;
  hit.SetInfo(damage, causer, type);
  return hit;
}

// Current health is written directly, so nothing that ChangeHp sets off, such as a death or a
// class bonus, happens here. The barrier stays as it is.
void SetHp(CharacterBase* fighter, int hp, int max) {
  fighter->statBase->maxHp.SetBaseValue(max, true);
  fighter->healthBase->currentHp = hp;
}

// The base grows with the level before the rank multiplies it: (100 + 3 * 10) * 1.5 = 195. The
// striker bonus makes that 292.5, cut to 292. A rank above the highest is brought down to
// kMaxRank.
TEST_F(FightersTest, ARankMultipliesTheCardsNumbersInFloats) {
  UBase* unit = PutUnit(3, 2);
  UnitInfoData& info = *unit->data->unitData;
  std::vector<float>& ranks = GameRS::Ins()->CharacterData->units->rankStats;
  info.atk = 100, info.atkUp = 10, info.cclass = CClass::Striker;
  ranks[1] = 1.15f, ranks[2] = 1.5f;

  unit->SetRank(1);
  // 1.15f lies slightly below 1.15, so the exact product is just under 115. In float it rounds to
  // 115, whereas a double product would be cut to 114.
  EXPECT_EQ(unit->GetDamage(), 115);
  unit->data->level = 3;
  unit->SetRank(2);
  EXPECT_EQ(unit->GetDamage(), 195);
  GameRS::Ins()->Collection->striker.IsStrikerIncreaseAtk = true;
  unit->SetRank(2);
  EXPECT_EQ(unit->GetDamage(), 292);
  unit->SetForeign(0);
  unit->SetRank(99);
  EXPECT_EQ(unit->Rank, CharacterBase::kMaxRank);
}

TEST_F(FightersTest, AnEnemyGrowsWithItsZoneAndRank) {
  auto* campaign = manager->object->Add<StoryGameController>();
  campaign->AwakeGame();
  manager->controller = campaign;
  EBase* enemy = PutEnemy(7, 2);
  EnemyData& table = *GameRS::Ins()->CharacterData->enemies;
  EnemyInfoData& info = table.eInfo[enemy->EId];
  ZoneData& zone = *GameRS::Ins()->Conqueror->cz;
  info.atk = 90, info.atkUp = 0, info.hp = 777, info.hpUp = 95, info.evasion = -5, info.evasionUp = 0;
  table.rankStats[1] = 1.3f, table.rankStats[2] = 1.15f;

  enemy->SetRank(1);
  // 90 * 1.3 would be 117, but in float the product stays just below it and is cut to 116. Doing
  // this in double, or rounding it, could change the numbers of other fighters too.
  EXPECT_EQ(enemy->GetDamage(), 116);
  // The record says -5, but evasion never reads below 0.
  EXPECT_EQ(enemy->Stat->GetEvasion(), 0);
  // Multiplier and difficulty are set before the rank, since SetRank works out the stats anew.
  zone.zoneMulti = 1.2f;
  zone.cDiffMode = 2;
  enemy->SetRank(2);
  EXPECT_EQ(enemy->Health->currentHp, 1046);

  enemy->Stat->atk.SetBaseValue(151, true);
  EliteEnemy().Apply(enemy);
  // Half as much again as 151 is 226.5, rounded up to 227. Modifiers round up, while the rank's
  // product is cut.
  EXPECT_EQ(enemy->GetDamage(), 227);
}

// A barrier of only 5 takes a whole hit of 100: it is used up and health stays untouched.
// Listeners are still told the full -100 and the unit still gains mana. The second hit finds no
// barrier and reaches health.
TEST_F(FightersTest, ABarrierSwallowsAWholeHit) {
  UBase* unit = PutUnit(3, 2);
  EBase* enemy = PutEnemy(7, 2);
  // The unit needs a skill that is prepared before the fight, or there would be no mana to watch.
  unit->Attack->ultimateAttack = unit->object->Add<UAttackBaseNonBullet>();
  unit->Attack->OnPreload();
  unit->Attack->Initialize();
  StartFight();
  SetHp(unit, 1000, 1000);
  unit->Stat->evasion.SetBaseValue(0, true);
  unit->Stat->AddMaxBarrier(5);
  float mana = unit->Attack->curMp;
  int told = 0;
  unit->Hit->AddActionOnHitDamage({unit, [&](int damage) { told = damage; }});

  unit->HitDam(Hit(100, HitType::BaseEnemy, enemy));
  EXPECT_EQ(unit->Health->currentHp, 1000);
  EXPECT_EQ(unit->Health->currentBarrier, 0);
  EXPECT_EQ(told, -100);
  EXPECT_GT(unit->Attack->curMp, mana);
  unit->HitDam(Hit(100, HitType::BaseEnemy, enemy));
  EXPECT_EQ(unit->Health->currentHp, 900);
}

TEST_F(FightersTest, HealingAndBarriersKeepTheirLimits) {
  UBase* unit = PutUnit(3, 2);
  CharacterHealth& health = *unit->Health;
  SetHp(unit, 100, 200);
  // Healing is halved first and then limited: 10 becomes 5, and 500 becomes 250 but stops at the
  // maximum of 200.
  rules->uhpReduce = 0.5f;
  health.ChangeHp(10, HitType::Heal);
  EXPECT_EQ(health.currentHp, 105);
  health.ChangeHp(500, HitType::Heal);
  EXPECT_EQ(health.currentHp, 200);

  unit->Stat->barrier.SetBaseValue(0, true);
  // With a maximum of 0, a barrier cannot be gained this way.
  health.ChangeBarrier(50);
  EXPECT_FALSE(health.HasBarrier());
  unit->Stat->AddMaxBarrier(30);
  // The barrier falls from 30 to 10, and adding 50 makes it 60. The maximum follows the current
  // value and becomes 60, not 80.
  health.ChangeBarrier(-20);
  health.ChangeMaxBarrier(50);
  EXPECT_EQ(health.currentBarrier, 60);
  EXPECT_EQ(unit->Stat->GetMaxBarrier(), 60);

  // The barrier has to go first, because it would swallow the blow that is to test immortality.
  health.RemoveBarrier();
  manager->Config->immortal = true;
  health.ChangeHp(-1000, HitType::BaseEnemy);
  EXPECT_EQ(health.currentHp, 1);
  EXPECT_FALSE(unit->IsDied);
}

// The second hit kills, and the two after it and the burn fall on a dead unit. They must not
// report the death again or repeat the raider's reward, which is 20 percent of the dead unit's
// maximum of 1000.
TEST_F(FightersTest, AFighterDiesOnceWhateverHitsItInTheSameFrame) {
  UBase *unit = PutUnit(3, 2), *raider = PutUnit(3, 4);
  EBase* enemy = PutEnemy(7, 2);
  raider->data->unitData->faction = Faction::Raider;
  TacticSystem::Instance()->ActiveRaiderBuffBarrierOnDied(20);
  StartFight();
  SetHp(unit, 150, 1000);
  int deaths = 0;
  EventDispatcher::Instance()->AddListener(EventKey::OnMonsterDied, Callback<int>([&](int) { deaths++; }));

  for (int i = 0; i < 4; i++) unit->HitDam(Hit(100, HitType::Skill, enemy));
  unit->AddStatusEffect(StatusEffectType::Burn, 1, 0.1f, 1);
  EXPECT_TRUE(unit->IsDied);
  EXPECT_EQ(deaths, 1);
  EXPECT_EQ(raider->Health->currentBarrier, 200);

  SetHp(enemy, 10, 100);
  // The first hit already takes the last 10 health. Neither the other two nor the direct call to
  // Died may count the enemy twice.
  for (int i = 0; i < 3; i++) enemy->HitDam(Hit(10, HitType::Skill, raider));
  enemy->Died();  // as its summoner would tell it
  EXPECT_EQ(deaths, 2);
  EXPECT_EQ(GameCounter::Instance()->enemyDied, 1);
  EXPECT_EQ(GameSpawn::Instance()->EnemyCount(), 0);
}

// A burn takes a hundredth of the maximum per tick, 8 of 800. Outside combat it neither hurts nor
// runs out, so the 3 seconds played first use up none of its 2.
TEST_F(FightersTest, BurnsAddUpAndStandStillBetweenWaves) {
  UBase* unit = PutUnit(3, 2);
  unit->Active();
  unit->Pause();
  SetHp(unit, 800, 800);
  // 0.12 seconds is long enough for one tick at an interval of 0.1 and too short for two.
  auto tick = [&] {
    const int before = unit->Health->currentHp;
    Play(0.12f);
    return before - unit->Health->currentHp;
  };
  unit->AddStatusEffect(StatusEffectType::Burn, 2, 0.1f, 1);
  Play(3);
  EXPECT_EQ(unit->Health->currentHp, 800);

  manager->IsCombating = true;
  EXPECT_EQ(tick(), 8);
  Play(0.88f);
  // One second of the first burn is left, and the second adds its 2, which makes 3 from here.
  // After 0.12 + 2.75 = 2.87 seconds it still burns, after 3.07 it does not. Both stacks count in
  // each tick, hence 16.
  unit->AddStatusEffect(StatusEffectType::Burn, 2, 0.1f, 1);
  EXPECT_EQ(tick(), 16);
  const CharacterStatusEffectItem& burn = *unit->StatusEffect->effects.front();
  Play(2.75f);
  EXPECT_TRUE(burn.active);
  Play(0.2f);
  EXPECT_FALSE(burn.active);
}

// Five seconds at ten ticks each make 50 ticks of 10 health. If the time beyond each tick were
// dropped at every frame, the loss would fall well short of 500; the tolerance allows one tick.
TEST_F(FightersTest, ABurnLosesNoTickToTheFrameRate) {
  UBase* unit = PutUnit(3, 2);
  unit->Active();
  unit->Pause();
  manager->IsCombating = true;
  SetHp(unit, 1000, 1000);
  unit->AddStatusEffect(StatusEffectType::Burn, 9, 0.1f, 1);
  Play(5.05f);
  EXPECT_NEAR(unit->Health->currentHp, 500, 10);
}

// The interval of 0 makes the burn tick within the first step, and 1 health does not survive it. A
// unit is on the board, so a search after the death would have found a target.
TEST_F(FightersTest, WhoBurnsToDeathLooksForNoTarget) {
  PutUnit(0, 2);
  manager->IsCombating = true;
  EBase* enemy = PutEnemy(8, 2);
  SetHp(enemy, 1, 800);
  enemy->AddStatusEffect(StatusEffectType::Burn, 1, 0, 1);
  game->Step();
  EXPECT_TRUE(enemy->IsDied);
  EXPECT_FALSE(enemy->Target);
}

// The barrier is 30 percent of 1001, cut to 300, and the same amount is added after five seconds.
// The shield is visible only while there is a barrier.
TEST_F(FightersTest, AVanguardsBarrierGrowsAndABeastsFuryPasses) {
  UBase* unit = PutUnit(3, 2);
  UnitInfoData& info = *unit->data->unitData;
  info.cclass = CClass::Vanguard, info.hp = 1001, info.hpUp = 0;
  GameRS::Ins()->Collection->vanguard.IsVanguardBarrier = true;
  unit->SetRank(0);
  EXPECT_EQ(unit->Health->currentBarrier, 300);
  manager->IsCombating = true;
  unit->Active();
  unit->Pause();
  Play(5.1f);
  EXPECT_EQ(unit->Health->currentBarrier, 600);
  EXPECT_TRUE(unit->Shield->shieldVanguard->object->IsActive());
  unit->Health->RemoveBarrier();
  EXPECT_FALSE(unit->Shield->shieldVanguard->object->IsActive());

  const float pause = unit->GetAspd();
  // A twentieth of 1001 is 50, so two gains lift the health from 100 to 200. The fury lasts 1.5
  // seconds, too short for a third.
  unit->Health->currentHp = 100;
  unit->AddStatusEffect(StatusEffectType::BuffBeast, 1.5f, 1, 1);
  EXPECT_FLOAT_EQ(unit->GetAspd(), pause / 1.5f);
  Play(3);
  EXPECT_EQ(unit->Health->currentHp, 200);  // a twentieth at once, and a second later
  EXPECT_EQ(unit->GetAspd(), pause);
}

// Reaching exactly half, 500 of 1000, is enough to vanish: the enemy loses its target and the unit
// gains 30 critical chance. After 3.1 seconds this has passed, and a further hit below half must
// not bring it back.
TEST_F(FightersTest, AStealthUnitVanishesAtHalfItsHealth) {
  GameRS::Ins()->Collection->stealth.IsStealthInvisible = true;
  UBase* unit = PutUnit(3, 2);
  EBase* enemy = PutEnemy(7, 2);
  unit->data->unitData->cclass = CClass::Stealth;
  unit->SetRank(0);
  manager->IsCombating = true;
  unit->Active();
  unit->Pause();
  enemy->ForceFindTarget();
  const int crits = unit->Stat->critChance.Value();
  SetHp(unit, 600, 1000);

  unit->Health->ChangeHp(-100, HitType::BaseEnemy);
  EXPECT_FALSE(enemy->HasTarget());
  EXPECT_EQ(unit->Stat->critChance.Value(), crits + 30);
  Play(3.1f);
  unit->Health->ChangeHp(-100, HitType::BaseEnemy);
  EXPECT_TRUE(enemy->HasTarget());
  EXPECT_EQ(unit->Stat->critChance.Value(), crits);
}

TEST_F(FightersTest, PoisonWeakensByStacksAndWeakenedHitsDoNotHeal) {
  UBase* unit = PutUnit(3, 2);
  EBase* enemy = PutEnemy(7, 2);
  enemy->Stat->atk.SetBaseValue(100, true);
  // Each stack takes a tenth of the base attack. Twelve stacks push the stat below 0, and the hit
  // turns that into 0, since negative damage would heal the victim.
  for (int i = 0; i < 3; i++) enemy->AddStatusEffect(StatusEffectType::Poison, 1, 1, 0);
  EXPECT_EQ(enemy->GetDamage(), 70);
  for (int i = 0; i < 9; i++) enemy->AddStatusEffect(StatusEffectType::Poison, 1, 1, 0);
  EXPECT_LT(enemy->GetDamage(), 0);
  EXPECT_EQ(Hit(enemy->GetDamage(), HitType::Normal, enemy).Damage(), 0);
  enemy->StatusEffect->EndAllEffect();
  EXPECT_EQ(enemy->GetDamage(), 100);

  // Each buff is applied twice before it ends, so a second application that left its bonus behind
  // would show in the stats.
  for (StatusEffectType type : {StatusEffectType::BuffCrit, StatusEffectType::BuffAtk, StatusEffectType::BuffEvasion}) {
    IStats before = unit->Stat->GetStat();
    unit->AddStatusEffect(type, 1, 1, 3);
    unit->AddStatusEffect(type, 1, 1, 3);
    unit->StatusEffect->EndAllEffect();
    IStats after = unit->Stat->GetStat();
    EXPECT_EQ(after.CritChance.Value(), before.CritChance.Value());
    EXPECT_EQ(after.Damage.Value(), before.Damage.Value());
    EXPECT_EQ(after.Evasion.Value(), before.Evasion.Value());
  }
}

// The short stun ends after half a second and frees the unit, although the long one has more than
// 2 seconds left.
TEST_F(FightersTest, TheFirstStunThatEndsFreesTheFighter) {
  UBase* unit = PutUnit(3, 2);
  PutEnemy(8, 4);
  StartFight();
  unit->AddStatusEffect(StatusEffectType::Stun1, 3, 1, 1);
  unit->AddStatusEffect(StatusEffectType::StrikerStun, 0.5f, 1, 1);
  Play(0.4f);
  EXPECT_TRUE(unit->isPause);
  Play(0.2f);
  EXPECT_FALSE(unit->isPause);
}

// One unit carries all fifteen status effects and is hidden, the other is killed. After the wave
// both must stand on their cells with full health, their first stats and none of the flags.
TEST_F(FightersTest, UnitsComeBackWholeAfterAWave) {
  UBase *hurt = PutUnit(3, 2), *dead = PutUnit(2, 2);
  PutEnemy(8, 4);
  IStats before = hurt->Stat->GetStat();
  StartFight();
  for (int kind = 0; kind < 15; kind++) hurt->AddStatusEffect(static_cast<StatusEffectType>(kind), 9, 1, 1);
  hurt->SetHidden(true);
  dead->HitDam(Hit(100000, HitType::Skill));
  EXPECT_TRUE(dead->IsDied);
  // The calls keep this order: combat is switched off, the wave ended, and only then are the units
  // returned.
  manager->IsCombating = false;
  spawn->EndWave(true);
  Play(1);
  spawn->ReturnUnits(true);
  Play(1);

  for (UBase* unit : {hurt, dead}) {
    EXPECT_FALSE(unit->IsDied || unit->isPause || unit->hidden || unit->IsActivated);
    EXPECT_FALSE(unit->Attack->isDisarm || unit->Attack->isSilent || unit->Attack->isInvisible);
    EXPECT_EQ(unit->Health->currentHp, unit->Stat->GetMaxHp());
    EXPECT_EQ(unit->GetDamage(), before.Damage.Value());
    EXPECT_EQ(unit->Stat->critChance.Value(), before.CritChance.Value());
    EXPECT_EQ(Cell(unit->Hit->PositionX, unit->Hit->PositionY)->fighter, unit);
  }
  // An item may have no effect object, so that is checked before asking whether it is shown.
  for (auto& item : hurt->StatusEffect->effects)
    EXPECT_FALSE(item->active || (item->effect && item->effect->activeSelf()));
}

// This controller refuses healing between waves. The hurt unit must keep its health, its weakened
// attack and its half-filled bar, while the dead one and a new one show full bars. A merge
// restores the hurt one.
TEST_F(FightersTest, WoundsThatOutlastAWaveAreSeenUntilAMergeHealsThem) {
  struct Hard : GameController {
    bool Healable() override { return false; }
  };
  manager->controller = manager->object->Add<Hard>();
  GameRS::Ins()->Collection->striker.IsStrikerIncreaseAtk = true;
  UBase *hurt = PutUnit(3, 2), *dead = PutUnit(2, 2);
  hurt->data->unitData->cclass = CClass::Striker;
  hurt->SetRank(0);
  const int fresh = hurt->GetDamage();
  PutEnemy(8, 4);
  StartFight();
  const int half = hurt->Stat->GetMaxHp() / 2;
  // The difference brings health to exactly half, and going through ChangeHp is what makes the
  // striker lose its bonus.
  hurt->Health->ChangeHp(half - hurt->Health->currentHp, HitType::Skill);
  const int tired = hurt->GetDamage();
  EXPECT_LT(tired, fresh);
  dead->HitDam(Hit(100000, HitType::Skill));
  manager->IsCombating = false;
  spawn->EndWave(true);
  Play(1);
  spawn->ReturnUnits(true);
  Play(1);

  auto shown = [](UBase* unit) { return unit->HpBar->hpp->local.scale.x; };
  EXPECT_EQ(hurt->Health->currentHp, half);
  EXPECT_EQ(hurt->GetDamage(), tired);
  EXPECT_NEAR(shown(hurt), 0.5f, 0.01f);
  EXPECT_EQ(shown(dead), 1);
  EXPECT_EQ(shown(PutUnit(1, 2)), 1);
  hurt->Upgrade();
  Play(1);
  EXPECT_EQ(shown(hurt), 1);
}

TEST_F(FightersTest, HalfOfItsHealthChangesAUnitOnce) {
  GameRS::Ins()->Synergy->Beast.currentStack = 0;
  GameRS::Ins()->Collection->striker.IsStrikerIncreaseAtk = true;
  UBase* unit = PutUnit(3, 2);
  PutEnemy(8, 4);
  unit->data->unitData->faction = Faction::Beast;
  unit->data->unitData->cclass = CClass::Striker;
  StartFight();
  unit->Stat->atk.SetBaseValue(292, true);
  unit->Stat->atk.AddModifier(std::make_shared<StatModifier>(0.2f, StatModType::PercentAdd));
  unit->Health->InitFaction();
  // 292 * 1.2 is 350.4, which the stat rounds up to 351.
  EXPECT_EQ(unit->GetDamage(), 351);

  // The barrier's maximum counts towards the whole, so half of 1300 is 650 and 610 lies below it.
  // SetHp and the new barrier do not run the check; the next change of health does, even a healing
  // one. The second heal shows that the change is not made twice.
  SetHp(unit, 600, 1000);
  unit->Stat->AddMaxBarrier(300);
  EXPECT_FALSE(unit->Health->factionBeast);
  unit->Health->ChangeHp(10, HitType::Heal);  // 610 of 1300
  EXPECT_TRUE(unit->Health->factionBeast);
  EXPECT_EQ(unit->GetDamage(), 235);
  unit->Health->ChangeHp(10, HitType::Heal);
  EXPECT_EQ(unit->GetDamage(), 235);
}

// Tactics are taken off and put on again while health is low. Taking away 500 maximum leaves -200
// health for a moment, which must not kill; the pair of calls around AddModifier gives the 500
// back.
TEST_F(FightersTest, TacticsThatAreAppliedAnewNeitherKillNorHeal) {
  UBase* unit = PutUnit(3, 2);
  SetHp(unit, 1000, 1000);
  auto more = std::make_shared<StatModifier>(500, StatModType::Flat, 0, 9);
  unit->Stat->ModifierMaxHp(more, HitType::Heal);
  unit->Health->currentHp = 300;
  int crits = unit->Stat->critChance.Value();

  for (int drag = 0; drag < 3; drag++) {
    unit->Stat->RemoveStatFromExternalFactors();
    EXPECT_EQ(unit->Health->currentHp, -200);
    unit->Health->OnMaxHpPreModify();
    unit->Stat->maxHp.AddModifier(more);
    unit->Health->OnMaxHpAfterModify();
    EXPECT_EQ(unit->Health->currentHp, 300);
    EXPECT_FALSE(unit->IsDied);

    // The critical chance is 10 above its start in each round. If removal missed this bonus, the
    // third round would show 30.
    unit->Stat->AddAll(0.1f, 9);
    EXPECT_EQ(unit->Stat->critChance.Value(), crits + 10);
  }
}

// Aim over evasion gives the chance in thousandths: 80 against 100 lets draws up to 800 hit, and
// 801 misses. A skill from the other side cannot be evaded, but SkillEnemy against an enemy can.
TEST_F(FightersTest, AimAgainstEvasionDecidesWhatHits) {
  UBase* unit = PutUnit(3, 2);
  unit->Stat->evasion.SetBaseValue(100, true);
  EBase* enemy = PutEnemy(7, 2);
  enemy->Stat->evasion.SetBaseValue(100, true);
  struct {
    CharacterBase* victim;
    HitType type;
    float aim;
    int draw;
    bool hits;
  } cases[] = {{unit, HitType::BaseEnemy, 80, 800, true},  {unit, HitType::BaseEnemy, 80, 801, false},
               {unit, HitType::BaseEnemy, 100, 999, true}, {unit, HitType::SkillEnemy, 0, 999, true},
               {enemy, HitType::Skill, 0, 999, true},      {enemy, HitType::SkillEnemy, 0, 999, false}};
  for (auto [victim, type, aim, draw, hits] : cases) {
    SetHp(victim, 100, 100);
    random->next = {static_cast<double>(draw)};
    enemy->Stat->hit.SetBaseValue(aim, true);
    victim->HitDam(Hit(10, type, enemy));
    EXPECT_EQ(victim->healthBase->currentHp, hits ? 90 : 100) << aim << " " << draw;
    // A sure hit may leave its draw unused, and the next case must not take it.
    random->next.clear();
  }
}

// The owner takes 30 percent, cut to a whole number, and the ally bears the rest, so no damage is
// lost: 7 splits into 2 and 5, and a hit of 1 stays with the ally. The 20 given to Connect is not
// this share.
TEST_F(FightersTest, ALinkedAllyHandsOverAPartOfItsDamage) {
  UBase *owner = PutUnit(3, 1), *ally = PutUnit(3, 2);
  EBase* enemy = PutEnemy(7, 2);
  auto faster = std::make_shared<StatModifier>(0.2f, StatModType::PercentAdd, 0, 5);
  float speed = ally->Stat->aspd.Value();
  owner->Hit->Connect(true, ally, 20, faster, faster);
  ally->Hit->Connect(false, owner, 20, faster, faster);
  EXPECT_GT(ally->Stat->aspd.Value(), speed);

  for (auto [damage, allyLoses, ownerLoses] : {std::array{100, 70, 30}, std::array{7, 5, 2}, std::array{1, 1, 0}}) {
    SetHp(owner, 500, 500);
    SetHp(ally, 500, 500);
    ally->HitDam(Hit(damage, HitType::Skill, enemy));
    EXPECT_EQ(ally->Health->currentHp, 500 - allyLoses);
    EXPECT_EQ(owner->Health->currentHp, 500 - ownerLoses);
  }
  // Undoing the link from one side must free the other too and take back the modifiers.
  ally->Hit->Destroy();
  EXPECT_FALSE(owner->Hit->connecting);
  EXPECT_EQ(ally->Stat->aspd.Value(), speed);
  EXPECT_EQ(ally->Stat->hpRegen.Value(), 0);
}

// A draw below 10 is a head shot, so 9 is one and 10 is not. The first only breaks the barrier,
// yet it is still told as a last hit. The second costs 1 health, and the third kills from 299.
TEST_F(FightersTest, AHeadShotMeetsTheBarrierFirst) {
  UBase* sniper = PutUnit(3, 2);
  EBase* enemy = PutEnemy(7, 2);
  sniper->data->unitData->cclass = CClass::Sniper;
  GameRS::Ins()->Collection->sniper.IsSniperHeadShot = true;
  StartFight();
  SetHp(enemy, 300, 300);
  enemy->Stat->AddMaxBarrier(50);
  int lastHits = 0;
  TacticSystem::Instance()->ActiveLastHit(Callback<CharacterBase*>([&](CharacterBase*) { lastHits++; }));

  random->next = {9};
  enemy->HitDam(Hit(1, HitType::Skill, sniper));
  EXPECT_EQ(enemy->Health->currentHp, 300);
  EXPECT_EQ(enemy->Health->currentBarrier, 0);
  EXPECT_EQ(lastHits, 1);
  random->next = {10};
  enemy->HitDam(Hit(1, HitType::Skill, sniper));
  EXPECT_EQ(enemy->Health->currentHp, 299);
  random->next = {9};
  enemy->HitDam(Hit(1, HitType::Skill, sniper));
  EXPECT_TRUE(enemy->IsDied);
}

// The same hit is given to two victims, so the critical result must not be stored in it. A draw
// equal to the chance is still critical: 50 gives 99 * 1.5 = 148.5, cut to 148, while 51 leaves
// 99.
TEST_F(FightersTest, ACritChangesOneVictimOnly) {
  UBase* unit = PutUnit(3, 2);
  EBase *first = PutEnemy(7, 2), *second = PutEnemy(7, 3);
  for (EBase* enemy : {first, second}) {
    SetHp(enemy, 1000, 1000);
    enemy->Stat->evasion.SetBaseValue(0, true);
  }
  unit->Stat->critChance.SetBaseValue(50, true);
  unit->Stat->critDamage.SetBaseValue(150, true);
  HitInfor hit = Hit(99, HitType::Normal, unit);
  random->next = {50, 51};
  first->HitDam(hit);
  second->HitDam(hit);
  EXPECT_EQ(first->Health->currentHp, 1000 - 148);
  EXPECT_EQ(second->Health->currentHp, 1000 - 99);
}

}  // namespace
}  // namespace Vastel
