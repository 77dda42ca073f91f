/*
 * Exercises shots, shields, effects, bars and bosses' bullets that have to be put together by
 * hand. The helpers build a part on an object of its own, give it a collider where it must touch
 * something, and load bullets with a hit of 100 from the shooter. The tests then fill in the
 * fields a part needs, start it, let time pass and compare damage, places, colours or activity.
 * Some parts are driven by direct calls alone, without any game time.
 */
#include "Shots.h"
#include "battle/spare/ShipHitBox.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/Effect.h"
#include "combat/effects/TextShowupManager.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/MoveBase.h"
#include "combat/shots/SinBullet.h"
#include "combat/spare/BlockHitEffect.h"
#include "combat/spare/Decorations.h"
#include "combat/spare/HpbarBaseUI.h"
#include "combat/spare/MissileBullet.h"
#include "combat/spare/Shields.h"
#include "combat/spare/Shots.h"
#include "enemies/bosses/B09.h"
#include "enemies/spare/B10Bullet.h"
#include "enemies/spare/E05Passive.h"
#include "engine/ui/Layout.h"

namespace Vastel {
namespace {

// Shots, effects and shields that are ready for templates, but that no fighter carries.
class SparePartsTest : public ShotsTest {
 protected:
  template <class T>
  T* Touching(Vec2 place) {
    // The collider goes on first, so it is already there when T is added to the same object.
    auto* collider = Make<Collider>(place);
    return collider->object->Add<T>();
  }
  template <class T>
  T* Bullet() {
    T* shot = Touching<T>(shooter->object->Position());
    // No template has set the tag and the targets here, so they are filled in before Initalize
    // runs.
    shot->object->tag = TagOf(TargetType::Bullet);
    shot->targetTypes = {TargetType::Enemy};
    shot->Initalize();
    shot->SetHitInfor(100, shooter, HitType::Skill);
    return shot;
  }
};

TEST_F(SparePartsTest, AMissileTurnsToItsTargetAndFindsAnotherOne) {
  EBase *gone = Foe(3, 0), *other = Foe(6, 3);
  auto* missile = Bullet<MissileBullet>();
  missile->turn = 150;
  missile->Shoot(8, gone, {0, 1}, /*acceler=*/0, /*findNextTarget=*/true);
  missile->Active();
  // The missile is already under way when its target vanishes, so the loss of the other foe proves
  // that it chose a new one in flight.
  spawn->RemoveEnemy(gone, true);
  Play(2);
  EXPECT_EQ(Lost(other), 100);
}

TEST_F(SparePartsTest, ARainRocketEndsInTheFirstEnemyAndARingInTheOneItGrowsInto) {
  EBase *first = Foe(3), *second = Foe(5), *beside = Foe(0, 0);
  Bullet<RocketRainBullet>()->Shoot(12, {0, 1}, 0, BulletType::Undirected);
  auto* ring = Bullet<RoundBullet>();
  // A blocked ring ends in the first body it meets. Were it to grow on, it could also hurt the foe
  // in the lane, whose loss of 100 must stay that of a single hit.
  ring->isBlocked = true;
  ring->unitRange = 7;
  ring->Shoot(0.5f, {});
  Play(1);
  EXPECT_EQ((std::array{Lost(first), Lost(second), Lost(beside)}), (std::array{100, 0, 100}));
}

TEST_F(SparePartsTest, AHighThrowLandsOnItsTargetAndABlastHurtsAllInIt) {
  EBase *middle = Foe(5), *beside = Foe(5, 3), *outside = Foe(8);
  auto* thrown = Make<AoeBullet>();
  auto* blast = Touching<Explosioner>({-3, -3});
  blast->targetTypes = {TargetType::Enemy};
  // The blast waits off the board with its collider off, so it touches nobody before the throw
  // lands.
  blast->Get<Collider>()->SetEnabled(false);
  Vec2 ended;
  thrown->Shot(middle->object, 0.5f, [&] {
    // The blast is moved before it goes off, because it hurts whoever is around its place at that
    // moment. Its own end then reports the place, which must match the target's position and so
    // also proves the landing.
    blast->object->SetPosition(thrown->object->Position());
    blast->SetHitInfor(100, shooter, HitType::Skill)
        ->SetRadius(4)
        ->AddOnDestroy([&](Vec2 place) { ended = place; })
        ->Explosioning();
  });
  Play(1);
  EXPECT_EQ((std::array{Lost(middle), Lost(beside), Lost(outside)}), (std::array{100, 100, 0}));
  EXPECT_NEAR(Distance(ended, middle->object->Position()), 0, 1e-3f);
}

TEST_F(SparePartsTest, ARibbonStunsAndHurtsTheUnitsOnItForItsTime) {
  auto* ribbon = Touching<Ribbon>(shooter->object->Position());
  ribbon->items = {Make<Image>(), Make<Image>(), Make<Image>()};
  HitInfor hit;
  hit.SetInfo(10, HitType::SkillEnemy);
  ribbon->Onshow(/*distance=*/2, /*time=*/1, /*deltaTime=*/0.3f, hit);
  Play(0.1f);
  EXPECT_TRUE(shooter->attackBase->isStunBase);
  Play(2);
  // One second holds three full intervals of 0.3 s, so three hits of 10 make 30; a further hit
  // right at the start would make it 40. The wait runs well past the end to show that nothing
  // follows.
  EXPECT_EQ(Lost(shooter), 30);
}

TEST_F(SparePartsTest, ABaseWithAHitBoxCanAlwaysBeHitAndTellsTheDamage) {
  auto* base = Touching<ShipHitBox>({3, 0});
  base->Preload();
  // Switching the collider off after Preload makes Initialize responsible for turning it on again.
  base->Collider->SetEnabled(false);
  base->Initialize();
  EXPECT_TRUE(base->Collider->enabled());
  base->ShowTextHitDamage(12, {3, 0});
  const Ref<TextIngame> shown = World::FindActive<TextIngame>();
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->GetInChildren<Text>()->text, "12");
}

TEST_F(SparePartsTest, MarksFindTheirPlaces) {
  auto* follower = Make<FollowCurve>();
  // Each curve is a list of keys with time first and value second, one curve for x and one for y.
  // Both end at 0.5 s, and the follower must rest on the last values, (4, 7), long after that.
  follower->SetCurves({{{0, 0}, {0.5f, 4}}}, {{{0, 0}, {0.5f, 7}}});
  auto* focus = Make<FocusTarget>();
  bool there = false;
  focus->MoveToTarget({2, 6}, [&] { there = true; });
  auto* stars = Make<StarEffect>();
  stars->stars = {Make<Image>()->object};
  Play(3);
  EXPECT_EQ(follower->object->Position(), Vec2(4, 7));
  EXPECT_TRUE(there);
  EXPECT_LT(stars->stars[0]->local.scale.x, 1);
}

TEST_F(SparePartsTest, ABlockedHitSpreadsFlashesAndBreaks) {
  auto* spread = Make<SpreadBlockHitEffect>();
  spread->sprite = Make<Image>();
  spread->isAutoDisable = false;
  spread->StartSpread("shield");
  auto* block = Make<BlockHitEffect>();
  block->whiteFrame = Make<Image>();
  // The frame starts invisible, so an alpha above 0.9 can only come from the flash.
  block->whiteFrame->color.a = 0;
  block->breakEffect = Make<BreakBlockEffect>();
  block->breakEffect->effect = Assets::Template<Particles>("Prefabs/Effect/Pop");
  block->breakEffect->timeLife = 0.3f;
  block->PlayWhiteEffect();
  block->StartBreakEffect({});
  // The checks lie on both sides of the 0.3 s life: at 0.2 s the particles still hang under the
  // enemy container and the flash is bright, at 0.45 s both are gone.
  Play(0.2f);
  EXPECT_GT(block->whiteFrame->color.a, 0.9f);
  EXPECT_TRUE(spawn->enemyContainer->GetInChildren<Particles>());
  Play(0.25f);
  EXPECT_EQ(block->whiteFrame->color.a, 0);
  EXPECT_FALSE(spawn->enemyContainer->GetInChildren<Particles>());
  EXPECT_EQ(spread->sprite->color.a, 0);
  EXPECT_EQ(spread->sprite->object->local.scale, Vec2(2, 2));
}

TEST_F(SparePartsTest, ACountdownEffectTakesItselfBackWhenItsTimeIsOver) {
  // Hiding the victim makes the start and the end of the effect visible from outside, with no game
  // time needed.
  struct Hiding : CountdownEffect {
    using CountdownEffect::CountdownEffect;
    void EffectTo() override { victim->SetHidden(true); }
    void RemoveFrom() override { victim->SetHidden(false); }
  } hiding(shooter, nullptr, 1);
  hiding.EffectTo();
  // The added second makes two in all. After 1.5 s the effect still holds, and the last 0.5 s
  // brings the rest to exactly 0, which already counts as over.
  hiding.AddTime(1);
  hiding.Updating(1.5f);
  EXPECT_TRUE(shooter->hidden);
  hiding.Updating(0.5f);
  EXPECT_FALSE(shooter->hidden);
}

TEST_F(SparePartsTest, AShieldWithHitPointsFallsWhenTheyAreSpent) {
  auto* shield = Make<UShieldHP>();
  shield->Initialize(shooter, 150);
  shield->TurnOn();
  HitInfor hit;
  hit.SetInfo(100, HitType::BaseEnemy);
  // The first hit leaves 50 of the 150 points, and the second takes more than that, so the shield
  // goes down.
  for (bool stands : {true, false}) {
    shield->TakeHit(hit, {});
    EXPECT_EQ(shield->object->IsActive(), stands);
  }
}

TEST_F(SparePartsTest, AnImperialShieldCountsItsHitsAndALinksShieldComesAndGoes) {
  auto* shield = Make<ShieldImperial>();
  shield->TurnOn(2);
  // This shield counts hits, not damage: with two allowed, the first leaves it up and the second
  // switches it off.
  for (bool stands : {true, false}) {
    shield->HitDamage();
    EXPECT_EQ(shield->object->IsActive(), stands);
  }
  auto* linked = Make<ShieldConnectable>();
  linked->Deactive();
  EXPECT_FALSE(linked->object->IsActive());
  linked->Active();
  EXPECT_TRUE(linked->object->IsActive());
}

TEST_F(SparePartsTest, ABystandersHintComesAMomentAfterHim) {
  auto* bystander = new SceneObject("bystander");
  auto* hint = new SceneObject("hint");
  // The bystander stays inactive until his hint is set, so that switching him on starts him with
  // it. The test never hides the hint itself; he has to do that and bring it back between 0.4 and
  // 0.6 s.
  bystander->SetActive(false);
  bystander->Add<NPC>()->tap = hint;
  bystander->SetActive(true);
  Play(0.4f);
  EXPECT_FALSE(hint->IsActive());
  Play(0.2f);
  EXPECT_TRUE(hint->IsActive());
}

TEST_F(SparePartsTest, AShardJumpsAsHighAsItIsTold) {
  auto* shard = Make<B09FrontBullet>();
  bool landed = false;
  shard->ShotParabol(
      Make<Image>({4, 0})->object, /*time=*/1, [&landed] { landed = true; }, /*jumpPower=*/3);
  Play(0.5f);
  // Halfway from (0, 0) to (4, 0) the shard is at x = 2 and at the top of its jump, so y equals
  // the jump power of 3.
  EXPECT_NEAR(Distance(shard->object->Position(), {2, 3}), 0, 0.1f);
  Play(0.6f);
  EXPECT_TRUE(landed);
  EXPECT_EQ(shard->object->Position(), (Vec2{4, 0}));
}

TEST_F(SparePartsTest, AScreenBarFollowsItsFighterAndABannerPasses) {
  auto* bar = Make<HpbarBaseUI>();
  bar->processImage = Make<Image>();
  bar->object->SetParent(shooter->object);
  auto* banner = Make<Rect>()->object;
  // The banner is inactive while its parts are put in, so it doesn't wake up without its two
  // rects.
  banner->SetActive(false);
  auto* notify = banner->Add<FightNotify>();
  notify->_rect1 = Make<Rect>();
  notify->_rect2 = Make<Rect>();
  banner->SetActive(true);
  const Vec2 start = notify->_rect1->object->local.position;
  notify->RunAnimation();
  game->Step();
  shooter->healthBase->ChangeHp(-400, HitType::BaseEnemy);
  Play(0.5f);
  // The bar is a child of the shooter and shows that fighter's health: 600 of 1000 gives 0.6.
  EXPECT_FLOAT_EQ(bar->processImage->fillAmount, 0.6f);
  EXPECT_NE(notify->_rect1->object->local.position, start);
  bar->ProcessDown();
  Play(0.6f);
  EXPECT_LT(bar->processImage->fillAmount, 0.51f);
  bar->ProcessUp();
  Play(2);
  EXPECT_GT(bar->processImage->fillAmount, 0.1f);
}

TEST_F(SparePartsTest, AFakeUnitsBarIsMirrored) {
  const Vec2 own = shooter->HpBar->object->local.position;
  shooter->SetFake(true, 0);
  Cell(5, 2)->SetOwner(shooter->object, /*force=*/true);
  // The bar's offset from its unit changes sign on both axes, so it is read before the unit
  // becomes a fake.
  EXPECT_EQ(shooter->HpBar->object->local.position, own * -1);
}

TEST_F(SparePartsTest, APassiveStunsItsEnemyAndAPairOfFlamesHitsTwice) {
  EBase* foe = Foe(3);
  E05Passive passive;
  passive.Execute(foe, {});
  EXPECT_TRUE(foe->attackBase->isStunBase);
  auto* pair = Make<B10Bullet>();
  pair->left = pair->right = Assets::Template<SinBullet>("Prefabs/Shot/FoeFlames");
  // Without evasion neither flame can be dodged, so the loss is exactly two hits of 30. Both sides
  // use the same template.
  shooter->statBase->evasion.SetBaseValue(0, true);
  pair->Shot(foe->object, 30, foe, shooter);
  foe->isDummy = true;
  Play(3);
  EXPECT_EQ(Lost(shooter), 60);
}

TEST_F(SparePartsTest, ATurretAimsBeforeItShoots) {
  UBase* kettle = PutUnit(2, 4, "Prefabs/Unit/U35");
  Play(0.6f);  // a new unit is first turned to the front
  // The foe comes only after the turn to the front, and three lanes to the side, so the turret has
  // to turn towards it.
  EBase* foe = Foe(4, 1);
  ASSERT_TRUE(game->PlayUntil([&] { return !spawn->bullets.empty(); }));
  // This is read in the very step in which the first bullet appears: by then the barrel must point
  // within 8 degrees of its aim.
  EXPECT_NEAR(SignedAngle(kettle->moveBase->GetPos(), kettle->moveBase->GetDirectPos()), 0, 8);
  EXPECT_TRUE(game->PlayUntil([&] { return Lost(foe) > 0; }));
}

}  // namespace
}  // namespace Vastel
