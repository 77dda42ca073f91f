/*
 * Plays shots, shields, health bars, marks and timed effects in a running battle and checks what
 * is left afterwards. Fighters come from the fixture paused and with 1000 hit points, so a loss is
 * exactly what the test caused. Many objects come from pools, and several tests therefore check
 * that a thing goes back in time and starts afresh when it is taken out again. Time passes only
 * through Play and Step, which makes the order of setup, launch and waiting part of each test.
 */
#include "Shots.h"
#include "combat/bars/HpbarUBase.h"
#include "combat/effects/BuffAttackEffect.h"
#include "combat/effects/EffectManager.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/effects/TextShowupManager.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/ShieldManager.h"
#include "combat/shots/FrontBullet.h"
#include "combat/shots/TweenBullets.h"

namespace Vastel {
namespace {

TEST_F(ShotsTest, WhoIsHitDependsOnTheShot) {
  struct Case {
    const char* name;
    bool isBlocked;
    BulletType type;
    bool targetLeaves;
    int nearLoses, farLoses;
  };
  // Unblocked shots pass the near foe and hurt only their target; blocked ones spend themselves on
  // the first body. Losing the target ends a directional shot without damage, while an undirected
  // one flies on up the lane.
  for (const Case& c : {Case{"flies past others to its target", false, BulletType::Directional, false, 0, 100},
                        Case{"is stopped by the first", true, BulletType::Directional, false, 100, 0},
                        Case{"ends without its target", false, BulletType::Directional, true, 0, 0},
                        Case{"keeps its direction", true, BulletType::Undirected, true, 100, 0}}) {
    SCOPED_TRACE(c.name);
    EBase *near = Foe(3), *far = Foe(6), *aside = Foe(6, 4);
    auto* shot = Shoot<FrontBullet>("Prefabs/Shot/Arrow", c.targetLeaves ? aside : far, c.type);
    shot->isBlocked = c.isBlocked;
    shot->targetTypes = {TargetType::Enemy};
    // The target goes after the launch but before time runs, so the shot loses it in flight.
    if (c.targetLeaves) spawn->RemoveEnemy(aside, true);
    Play(2);
    EXPECT_EQ(Lost(near), c.nearLoses);
    EXPECT_EQ(Lost(far), c.farLoses);
    EXPECT_FALSE(InFlight(shot));
    // The arrow goes back to a pool and may be handed out again, so the flag set by hand is put
    // back. The foes are removed too, or they would stand in the next case's lane.
    shot->isBlocked = false;
    spawn->DespawnAllMonster();
  }
}

TEST_F(ShotsTest, AShotThatHitsNobodyEndsAtTheEdgeOfTheWorld) {
  auto* shot = Shoot<FrontBullet>("Prefabs/Shot/Arrow", nullptr, BulletType::Undirected);
  Play(0.5f);
  EXPECT_TRUE(InFlight(shot));
  // At speed 12 the first check comes after about 6 units of flight and the second after about 30.
  Play(2);
  EXPECT_FALSE(InFlight(shot));
}

TEST_F(ShotsTest, APiercingShotGetsWeakerWithEachVictim) {
  EBase* foes[] = {Foe(3), Foe(4), Foe(5)};
  for (int shots : {1, 2}) {  // the second one is the first one again
    auto* shot = Shoot<PierceFrontBullet>("Prefabs/Shot/GreatArrow", nullptr, BulletType::Undirected);
    // The loss is a fifth of the full damage for each earlier victim, not of what remains: 100,
    // 80, 60 rather than 100, 80, 64.
    shot->reducePiercingPercent = -0.2f;
    // Counting starts after the launch, so the zero demanded of the second round covers the flight
    // and the hits, not the spawning.
    Allocations allocations;
    Play(2.5f);
    if (shots == 2) {
      EXPECT_EQ(allocations.Count(), 0);
    }
    EXPECT_EQ(Lost(foes[0]), shots * 100);
    EXPECT_EQ(Lost(foes[1]), shots * 80);
    EXPECT_EQ(Lost(foes[2]), shots * 61);  // 60.000002, rounded up
  }
}

TEST_F(ShotsTest, AReusedShotCarriesNothingOver) {
  int done = 0, ended = 0;
  auto* first = Shoot<FrontBullet>("Prefabs/Shot/Arrow", Foe(3));
  first->SetActionCompleted([&done] { done++; });
  first->AddOnDestroy([&ended](Vec2) { ended++; });
  Play(1);
  EXPECT_EQ(done, 1);
  EXPECT_EQ(ended, 1);
  auto* second = Shoot<FrontBullet>("Prefabs/Shot/Arrow", Foe(4));
  // The checks on leftovers mean something only if the pool hands out the same object, hence an
  // assertion that stops the test.
  ASSERT_EQ(second, first);
  EXPECT_EQ(second->speed, 12);
  Play(1);
  EXPECT_EQ(Lost(Still(spawn->enemies.back()->Get<EBase>())), 0);
  EXPECT_EQ(done, 1);
  EXPECT_EQ(ended, 1);
}

TEST_F(ShotsTest, AThrownThingFliesInAnArcAndLandsOnce) {
  auto* thrown = Pool::Spawn(Assets::Template<ParabolBullet>("Prefabs/Shot/Thrown"), Vec2{0, 0});
  auto* place = new SceneObject("place");
  place->SetPosition({5, 2});
  thrown->hig = 3;
  int landed = 0;
  thrown->Shot(place, 1, [&landed] { landed++; });
  float top = 0;
  // The flight takes one second, and 59 steps stop just short of it. The two steps after the loop
  // carry it over the end, and the count shows that the callback ran once.
  for (int i = 0; i < 59; i++) {
    game->Step();
    top = std::max(top, thrown->object->Position().y);
  }
  // The peak lies hig above the landing place: 2 + 3 = 5.
  EXPECT_NEAR(top, 5, 0.1f);
  EXPECT_EQ(landed, 0);
  game->Step();
  game->Step();
  EXPECT_EQ(landed, 1);
  EXPECT_FALSE(thrown->object->IsActive());
  // Landing already made the object inactive; its return to the pool has to run on time that
  // ignores the scale.
  Time::scale = 0;
  Play(2.1f);
  EXPECT_FALSE(Pool::HasSpawned(thrown->object));  // also while the game is paused
}

TEST_F(ShotsTest, AShieldSwallowsHitsAndHealsWhenItIsUsedUp) {
  UBase* unit = Still(PutUnit(2, 2));
  unit->healthBase->currentHp = 500;
  unit->Shield->TurnOnConnect(3, unit, 50);
  using enum HitType;
  // The shield takes three basic hits. The skill hit goes through it, costs 100 and doesn't use up
  // a charge. The third basic hit is swallowed and brings the 50 back, 400 to 450, and the next
  // one finds no shield.
  std::pair<HitType, int> hits[] = {
      {BaseEnemy, 500}, {Skill, 400}, {BaseEnemy, 400}, {BaseEnemy, 450}, {BaseEnemy, 350}};
  for (auto [type, hp] : hits) {
    HitInfor hit;
    hit.SetInfo(100, type);
    unit->HitDam(hit);
    EXPECT_EQ(unit->healthBase->currentHp, hp);
  }
}

TEST_F(ShotsTest, ABarMovesToItsValueAtItsSpeedAlsoBetweenWaves) {
  manager->IsCombating = shooter->IsActivated = false;
  HpbarBase* bar = shooter->HpBar;
  game->Step();
  shooter->healthBase->ChangeHp(-600, HitType::BaseEnemy);
  Play(0.3f);
  // The bar moves by 1 per second: 0.3 s after the loss it stands at 0.7, and the way down to 0.4
  // takes 0.6 s.
  EXPECT_NEAR(bar->hpp->local.scale.x, 0.7f, 0.03f);
  Play(0.4f);
  EXPECT_FLOAT_EQ(bar->hpp->local.scale.x, 0.4f);
  EXPECT_EQ(bar->bp->local.scale.x, 0);
  shooter->statBase->barrier.SetBaseValue(1000);
  shooter->healthBase->ChangeBarrier(200);
  Play(1);
  // A barrier widens the scale to 1000 + 200. The health part shows 400 of it, and the barrier
  // part shows health and barrier together, 600.
  EXPECT_FLOAT_EQ(bar->hpp->local.scale.x, 400 / 1200.0f);
  EXPECT_FLOAT_EQ(bar->bp->local.scale.x, 600 / 1200.0f);
}

TEST_F(ShotsTest, TheWeakestOnTheBoardAndTheStrongestOnTheTrayAreMarked) {
  manager->IsCombating = false;
  UBase* units[] = {shooter, PutUnit(1, 1), PutUnit(1, 2), PutUnit(1, 3)};
  int ranks[] = {1, 3, 2, 0};
  for (int i = 0; i < 4; i++) units[i]->Rank = ranks[i];
  auto partner = [](UBase* unit) { return static_cast<HpbarUBase*>(unit->HpBar.get())->uConnect.get(); };
  // Units 2 and 3 go to the tray. Rank 1 is now the lowest on the board and rank 2 the highest on
  // the tray, so these two become partners, each pointing to the other.
  units[2]->SetUsing(false);
  units[3]->SetUsing(false);
  EXPECT_EQ(partner(units[0]), units[2]);
  EXPECT_EQ(partner(units[2]), units[0]);
  EXPECT_EQ(partner(units[1]), nullptr);
  EXPECT_EQ(partner(units[3]), nullptr);
  units[0]->HpBar->LineConnect();  // it is dragged onto the tray
  auto isToReplace = [&] { return static_cast<HpbarUBase*>(units[2]->HpBar.get())->notiReplace->activeSelf(); };
  EXPECT_TRUE(isToReplace());
  // Only rank 3 is left on the board and the tray has at most 2, so the pair dissolves during the
  // drag. Ending the drag must still leave the replace sign off, though no partner leads to it any
  // more.
  units[0]->SetUsing(false);  // none on the tray is stronger than the other one
  for (UBase* unit : units) EXPECT_EQ(partner(unit), nullptr);
  units[0]->HpBar->LineDisConnect();
  EXPECT_FALSE(isToReplace());
}

TEST_F(ShotsTest, TheRaidersMarkWeakensForItsTime) {
  EBase* foe = Foe(6);
  foe->statBase->atk.SetBaseValue(100, true);
  TacticSystem::Instance()->raiderDecreaseDamageEnemy = -10;
  auto* mark = (new SceneObject("mark"))->Add<BuffAttackEffect>();
  mark->Action(foe->hitboxBase, 5);
  EXPECT_EQ(foe->GetDamage(), 90);
  // A second mark goes through the one the foe already carries. Both amount and time add up: 10
  // percent of the base twice makes 80, not 81, and 5 + 5 seconds keep it until 10.
  foe->hitboxBase->BuffAttack->Action(foe->hitboxBase, 5);
  EXPECT_EQ(foe->GetDamage(), 80);
  Play(9.9f);
  EXPECT_EQ(foe->GetDamage(), 80);
  Play(0.2f);
  EXPECT_EQ(foe->GetDamage(), 100);
  EXPECT_FALSE(foe->hitboxBase->BuffAttack);
}

TEST_F(ShotsTest, ParticlesThatWereStoppedEarlyStillReturnToTheirPool) {
  auto* effect = Pool::Spawn(Assets::Template<PEffect>("Prefabs/Effect/Stun"), Vec2{});
  effect->PlaynDied(0.2f);
  // Stopping the particles must not cancel the return that is due after 0.2 s.
  effect->Stop();
  Play(0.25f);
  EXPECT_FALSE(Pool::HasSpawned(effect->object));
}

TEST_F(ShotsTest, AFlipBookGoesRoundForItsTime) {
  auto* book = (new SceneObject("book"))->Add<FBFEffect>();
  book->recycle = false;
  for (int i = 0; i < 4; i++) book->frames.push_back(new SceneObject("frame"));
  book->StartEffect(0.5f, 0.05f);
  std::string seen;
  // Each round looks before it steps, so the frame shown right at the start counts. 0.5 s at 0.05
  // s a frame makes ten frames, and the remaining steps show that none follows.
  for (int i = 0; i < 60; i++, game->Step())
    for (char number : {'0', '1', '2', '3'})
      if (book->frames[number - '0']->IsActive() && !seen.ends_with(number)) seen += number;
  EXPECT_EQ(seen, "0123012301");
}

}  // namespace
}  // namespace Vastel
