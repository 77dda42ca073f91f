#pragma once
#include "combat/shots/BulletBase.h"
#include "engine/core/Tween.h"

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

// Two pictures that wave towards a target.
class SinBullet : public BulletBase {
 public:
  Optional<Image> sprite2;
  float MoveSpeed = 5;  // world units a second
  Vec2 direction;

  void Initalize() override;
  void EachFrame() override;

 private:
  void TurnAlongWay(Image* picture, Vec2& old);
  Vec2 oldPosition, oldPosition2;
};

// A ring that grows on the spot.
class RoundBullet : public BulletBase {
 public:
  float unitRange = 1;  // final scale

  void Initalize() override;
  virtual void Shoot(float speedTime, const Curve& ease);
};

}  // namespace Vastel
