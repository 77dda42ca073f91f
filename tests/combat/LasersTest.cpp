/*
 * Checks beams, flash stripes and lightning by driving them directly and comparing line points,
 * widths and lost hit points. The fixture builds a beam worth 10 damage on the shooter's cell.
 * Where a beam must grow first, the test runs Beaming with isHit off, then makes single calls with
 * it on, so that a loss can be traced to one call. The flash and the lightning do without these
 * helpers and run on the game's own steps.
 */
#include "Shots.h"
#include "combat/spare/Lasers.h"
#include "engine/draw/Visuals.h"

namespace Vastel {
namespace {

// Beams from the shooter's cell up its lane.
class LasersTest : public ShotsTest {
 protected:
  template <class T>
  T* Beam() {
    T* laser = Make<T>(shooter->object->Position());
    laser->laserLine = Make<Line>();
    laser->layerTarget = {TargetType::Enemy};
    laser->SetInfor(10, shooter, HitType::Skill);
    laser->StartBeam();
    return laser;
  }
  Particles* Sparks() {
    auto* sparks = Make<Particles>();
    sparks->loop = true;
    // Starting out stopped and empty lets a later IsPlaying prove that the beam turned the sparks
    // on; looping keeps them from running out by themselves.
    sparks->Stop(/*clear=*/true);
    return sparks;
  }
  void Shine(Laser* laser, float seconds) {
    for (const double end = Time::now + seconds; Time::now < end; game->Step()) laser->Beaming(/*isHit=*/false);
  }
};

TEST_F(LasersTest, ABeamGrowsUntilItMeetsTheEdgeOfTheFirstBody) {
  EBase *near = Foe(5), *far = Foe(8);
  auto* laser = Beam<BasicLaser>();
  laser->muzzleEffect = Sparks();
  Shine(laser, 0.5f);
  laser->Beaming(/*isHit=*/true);
  EXPECT_EQ(Lost(near), 0);
  Shine(laser, 1.6f);
  EXPECT_NEAR(laser->curLength, 20, 0.2f);
  // Moving the beam after its growth lets the check on the muzzle effect prove that the effect
  // follows. Size 2 gives it a scale of 0.4, so 0.2 for each unit of size.
  laser->object->local.position.y += 1;
  laser->SetPercentSize(2);
  laser->Beaming(/*isHit=*/true);
  EXPECT_EQ(Lost(near), 10);
  EXPECT_EQ(Lost(far), 0);
  EXPECT_NEAR(laser->laserLine->points[1].y, near->object->Position().y - near->Get<Collider>()->radius, 1e-3f);
  EXPECT_EQ(laser->muzzleEffect->object->Position(), laser->object->Position());
  EXPECT_FLOAT_EQ(laser->muzzleEffect->object->local.scale.x, 0.4f);
  // A negative size ends in a width of 0, not in a negative one.
  laser->SetPercentSize(-1);
  laser->Beaming(/*isHit=*/false);
  EXPECT_EQ(laser->laserLine->width, 0);
}

TEST_F(LasersTest, OnlyAnAimedBeamStopsItsSparksWhenItMeetsNothing) {
  EBase* foe = Foe(1);
  auto* laser = Beam<BasicLaser>();
  laser->hitEffect = Sparks();
  Shine(laser, 0.3f);
  spawn->RemoveEnemy(foe, true);
  laser->Beaming(/*isHit=*/true);
  EXPECT_TRUE(laser->hitEffect->IsPlaying());
  // With the lane empty, the call without a direction leaves the sparks running, while the one
  // with a direction stops them.
  laser->Beaming(/*isHit=*/true, Vec2{0, 1});
  EXPECT_FALSE(laser->hitEffect->IsPlaying());
}

TEST_F(LasersTest, ABeamAtATargetHurtsAtFullLengthWithTheHitItShares) {
  EBase* foe = Foe(1, 0);
  auto* laser = Beam<BasicLaser>();
  auto hit = std::make_shared<HitInfor>();
  laser->SetInfor(hit);
  // The numbers are filled in after the beam got the pointer. A loss of 25 instead of the
  // fixture's 10 shows that the beam reads the shared hit and keeps no copy of its own.
  hit->SetInfo(25, HitType::Skill);
  laser->SetTarget(foe);
  laser->Beaming(/*isHit=*/true, foe);
  EXPECT_EQ(Lost(foe), 0);
  laser->curLength = -1;  // at once
  laser->Beaming(/*isHit=*/true, foe);
  EXPECT_EQ(Lost(foe), 25);
}

TEST_F(LasersTest, APiercingBeamHurtsEightAtOnce) {
  std::vector<EBase*> foes;
  for (int row = 1; row <= 10; row++) foes.push_back(Foe(row));
  Beam<PierceLaser>()->Beaming(/*isHit=*/true);
  for (size_t i = 0; i < foes.size(); i++) EXPECT_EQ(Lost(foes[i]), i < 8 ? 10 : 0) << i;
}

TEST_F(LasersTest, StripesFlashAlongARowAndALane) {
  auto* flash = Make<LaserEffect>();
  flash->horEffect = flash->verEffect = Assets::Template<Image>("Prefabs/Shot/Stripe");
  flash->Preload();
  auto stripes = [] {
    std::vector<std::pair<Vec2, Vec2>> seen;
    for (const Shown& shown : WhatIsShown())
      if (shown.visual->object->name == "Stripe") seen.push_back({shown.pose.position, shown.pose.scale});
    return seen;
  };
  flash->PlayEffect({2, 5});
  game->Step();
  // The row stripe takes only its height from {2, 5} and the lane stripe only its x. The order in
  // which they are drawn doesn't matter.
  const std::vector<std::pair<Vec2, Vec2>> wanted{{{0, 5}, {17, 0.2f}}, {{2, 0.7f}, {0.2f, 20.6f}}};
  EXPECT_TRUE(std::ranges::is_permutation(stripes(), wanted));
  Play(0.1f);
  EXPECT_TRUE(stripes().empty());
}

TEST_F(LasersTest, LightningHasAJagForEachSegmentAndFliesWithItsBullet) {
  LightningBolt bolt;
  bolt.line = Make<Line>();
  bolt.SetStartWidthMultiple(3);
  // Each segment adds its own points: 4 for a length of 0.3 and 6 for 2.2, so both together give
  // 10.
  for (auto [corners, points] : {std::pair<std::vector<Vec2>, size_t>{{{0, 0}, {0, 0.3f}}, 4},
                                 {{{0, 0}, {0, 2.2f}}, 6},
                                 {{{0, 0}, {0, 0.3f}, {0, 2.5f}}, 10}}) {
    bolt.DrawLightning(corners);
    EXPECT_EQ(bolt.line->points.size(), points);
    EXPECT_EQ(bolt.line->points.back(), corners.back());
  }
  EXPECT_FLOAT_EQ(bolt.line->width, 0.3f);

  auto* bullet = Make<LineLightningBullet>();
  auto* lightning = bullet->object->Add<LightningLineBolt>();
  // The list holds a copy of the bolt, but both refer to the same Line, so bolt.line still shows
  // what the copy draws.
  lightning->lightningBolts = {bolt};
  lightning->SetStartPoint(shooter->object);
  lightning->SetEndPoint(bullet->object);
  lightning->Draw({0, 0}, {1, 1}, /*autoClear=*/true);
  Play(0.2f);
  EXPECT_TRUE(bolt.line->points.empty());
  bullet->lightningLine = bullet->object->Add<MiniLightningLine>();
  bullet->lightningLine->lineBolt = lightning;
  bullet->Initalize();
  bullet->Shoot(5, {0, 2}, /*acceleration=*/0);
  Play(1);
  // Speed 5 for one second gives y = 5 although the direction {0, 2} has length 2, so only its
  // heading counts.
  EXPECT_NEAR(bolt.line->points.back().y, 5, 0.15f);
}

}  // namespace
}  // namespace Vastel
