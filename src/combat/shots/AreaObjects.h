#pragma once
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "combat/fighter/TargetType.h"
#include "engine/core/Triggers.h"
#include "engine/core/Tween.h"
#include "framework/core/Countdowner.h"

namespace engine {
class Particles;
}

namespace Vastel {

class TransitionAnimation;

// Circles and hurts every enemy it touches, each time anew.
class FlyAroundBullet : public Component, public TouchListener {
 public:
  Optional<TransitionAnimation> tweenAnimation;
  HitInfor hitInfor;

  void SetHitInfor(int atk, CharacterBase* causer, HitType type) { hitInfor.SetInfo(atk, causer, type); }
  void SetDuration(float seconds);
  void Play();
  void Stop();
  void Remove();
  void TouchBegins(Collider& other) override;
  virtual void Hit(Collider& other);
};

// A blast that hurts all of its target types for a moment.
class Explosioner : public Component, public TouchListener {
 public:
  std::vector<TargetType> targetTypes;
  Optional<Particles> explosion;
  float lifeTime = 0.2f;  // seconds
  Callback<Vec2> onDestroy;
  HitInfor hitInfor;
  Countdowner lifeTimeCountdowner;
  bool isExplosing = false;

  virtual void Initialize() {}
  virtual void Destroyed() {}
  Explosioner* Explosioning();
  Explosioner* SetHitInfor(int damage, CharacterBase* causer, HitType type);
  Explosioner* SetRadius(float radius);
  Explosioner* SetRadiusEffect(float radius);
  Explosioner* AddOnDestroy(Callback<Vec2> callback);  // instead of the one before
  void Destroy();
  void EachFrame() override;
  void TouchBegins(Collider& other) override;
};

}  // namespace Vastel
