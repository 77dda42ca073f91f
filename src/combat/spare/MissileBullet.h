#pragma once
#include "combat/shots/BulletBase.h"
#include "engine/core/Tween.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A rocket that leaves in its own direction, then turns towards its target and looks for another one if it must.
class MissileBullet : public BulletBase {
 public:
  float turn = 50;                // degrees a second, for each world unit that the target lies aside
  float timeHoming = 2;           // seconds
  Optional<Particles> hitEffect;  // template
  Optional<SceneObject> trail;
  float speed = 0, acceler = 0;
  bool isHoming = false, canFindTarget = false, active = false;
  float countdownHoming = 0;

  void Initalize() override;
  void Shoot(float speed, CharacterBase* target, Vec2 direction, float acceler, bool findNextTarget);
  void Active();
  void EachStep() override;
  void DestroyWithEffect() override;

 private:
  void FindNewTarget();
  Vec2 velocity;
};

// A ring that grows on the spot.
class RoundBullet : public BulletBase {
 public:
  float unitRange = 1;  // final scale

  void Initalize() override;
  virtual void Shoot(float speedTime, const Curve& ease);
};

}  // namespace Vastel
