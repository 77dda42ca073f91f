#pragma once
#include "combat/shots/TweenBullets.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// A rocket that swings out to one side on its way to where its target stood.
class U35Bullet : public ParabolBullet {
 public:
  void Shot1(SceneObject* target, float time, Callback<> callback, bool left) { U05Shot(target, time, callback, left); }
  void Shot(SceneObject* target, float time, Callback<> callback, bool left);  // backs off first
};

// Kettle fires a volley of rockets, at one enemy after the other.
class U35Skill : public UAttackBaseNonBullet {
 public:
  std::vector<int> damageLevel;  // percent of ability power, for each rocket
  int bulletCount = 7;           // after the first one
  float bulletDuration = 0.6f;   // seconds of a flight
  Optional<U35Bullet> bullet_;

  void OnCreate() override;
  void Shot() override { StartLasting(IBulletSpawn()); }

 private:
  Routine IBulletSpawn();
  CharacterBase* NextEnemy();
  void Attack(CharacterBase* enemy, bool left);

  size_t indexEnemies = 0;
};

}  // namespace Vastel
