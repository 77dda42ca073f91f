#pragma once
#include "combat/shots/TweenBullets.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Fuse lifts a bomb, throws it and looks after it.
class U06Anim : public UAnim {
 public:
  Name openAnim = "openAnim", closeAnim = "closeAnim";
  void AttackSkill(bool toIdle) override;
};

// Throws whatever burns.
class U06Attack : public UAttackBaseNonBullet {
 public:
  void OnStartPlayAnim() override;
  void Shot() override;
};

// A fire bomb: it spins through the air, hits whom it was thrown at and leaves him burning.
class U06Bullet : public ThrownBullet {
 public:
  Optional<SceneObject> icon;  // spins and shrinks
  void Shot(int damage, CharacterBase* target, float duration, Callback<> oncompleted);

 private:
  void Land();
  LifeRef<CharacterBase> victim;
  HitInfor hit;
  float burnTime = 0;  // seconds
  Callback<> onLanded;
};

// A fire bomb for a random enemy; with the highest ability one more for another.
class U06Skill : public UAttackComponent {
 public:
  float percentDamage = 2;                 // of ability power
  float duration = 1, durationLv3 = 1.5f;  // seconds that the victim burns
  Optional<U06Bullet> bulletPrefab1;

  void OnCreate() override;
  void OnAttackTypeChange() override { ReachEverywhere(); }
  void Shot() override;

 private:
  void Throw(CharacterBase* victim, int damage);
};

}  // namespace Vastel
