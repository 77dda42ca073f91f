#pragma once
#include "combat/shots/FrontBullet.h"
#include "units/ClassUnits.h"
#include "units/RaiderBase.h"
#include "units/Ticks.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace engine {
class Line;
}

namespace Vastel {

// Hook, a pirate with an anchor.
class U29Base : public StrikerUnit<RaiderBase> {
 public:
  void SetPause(bool state) { isPause = state; }
};

// Hook strikes at his own pace, throws the anchor in a flash and stands still until he hauls it in.
class U29Anim : public UAnim {
 public:
  Name openSkillAnim = "openSkillAnim", closeAnim = "closeAnim";

  void AttackBase(bool toIdle) override;
  void AttackSkill(bool toIdle) override;
};

// Two blows, one right after the other.
class U29AttackBase : public UAttackBaseNonBullet {
 public:
  void TakeHit() override { Start(Blows()); }

 private:
  Routine Blows();
};

// The anchor: it flies to its target, hits it once and sticks to it.
class U29Bullet : public FrontBullet {
 public:
  Optional<Line> chain;  // back to where it was thrown from

  void Shoot(float speed, Vec2 direction, float acceleration, BulletType type) override;
  void EachStep() override {}
  void EachFrame() override;
  void Hit(Collider& other) override;

 private:
  Vec2 from;
  float flown = 0;  // part of its way
};

// The anchor disarms the target. Hook then tears at it, as long as an enemy stands beside him.
class U29Skill : public USkillAttackBase {
 public:
  std::vector<int> damageLevel;                              // percent of ability power
  float deltaDamage = 1;                                     // part of it for each tick
  float durationLv1 = 2, durationLv5 = 3, deltaShot = 0.4f;  // seconds; the first is also the disarming's
  LifeRef<FrontBullet> bullet;

  void Shot() override;
  void DestroyAttack() override;
  void Unbinding() override;

 private:
  Routine Grapple();
  void DeltaShot();
  void HaulIn();

  Ticks ticks;
  HitInfor hitInfor;
};

}  // namespace Vastel
