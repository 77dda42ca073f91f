#pragma once
#include "combat/shots/BulletBase.h"

namespace Vastel {

// Flies straight, or steers at its target, faster and faster.
class FrontBullet : public BulletBase {
 public:
  Optional<Particles> muzzleEffect, destroyEffect;  // templates
  float speed = 0;                                  // world units a second
  float accelerationSpeed = 0;                      // added to it each second
  Vec2 direction;
  Callback<> actionOnCompleted;  // after its hit; set by the shooter after spawning

  void Initalize() override;
  void Hit(Collider& other) override;
  void DestroyWithEffect() override;
  // Without acceleration it gains half its speed in each second.
  virtual void Shoot(float speed, Vec2 direction, float acceleration = 0, BulletType type = BulletType::Directional);
  void EachStep() override;
  virtual void ChangeSpriteSize(float size) { object->local.scale = object->local.scale * size; }

  void SetActionCompleted(Callback<> callback) { actionOnCompleted = std::move(callback); }
  void ChangeSpritePosition(Vec2 offset);
  void ChangeSpeed(float value) { speed = value; }

 private:
  void Steer(Vec2 to);
  void Face(Vec2 newDirection);
};

// Flies on through everything it hits, weaker with each victim.
class PierceFrontBullet : public FrontBullet {
 public:
  float reducePiercingPercent = 0;             // fraction of the damage for each further victim, negative
  TargetType blockTypes = TargetType::Shield;  // ignored
  Optional<Particles> hitEffect;               // template
  int piercingTime = 0;                        // victims so far

  void Initalize() override;
  bool Strikes(const Collider& other) const override { return StrikesAll(other, blockTypes); }
  void Hit(Collider& other) override;
  void SetReducePercentDamage(float percent) { reducePiercingPercent = percent; }

 private:
  void Weaken();

  // Kept with the shot, so that piercing asks for no memory.
  IntStat damage;
  std::shared_ptr<StatModifier> loss = StatModifier::Make(0, StatModType::PercentAdd);
};

// Bursts on its victim and splashes the units on the cells around it.
class SpreadFrontBullet : public FrontBullet {
 public:
  Optional<Particles> explosion;  // template
  HitInfor hitSpread;

  void Hit(Collider& other) override;
  void DestroyWithEffect() override { DestroyWithEffect(object->Position()); }
  void DestroyWithEffect(Vec2 where);
  void SetDamageSpread(int damage);
};

// Stuns what it touches; only some of them also hurt.
class StunFrontBullet : public FrontBullet {
 public:
  Optional<Particles> explosion;  // template
  float stunTime = 1;             // seconds
  bool attackable = false;

  void Hit(Collider& other) override;
  void Destroy() override;
  void SetStunInfo(float time, bool hurts);
};

}  // namespace Vastel
