#pragma once
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "combat/fighter/TargetType.h"
#include "engine/core/Triggers.h"
#include "engine/core/Tween.h"
#include "framework/core/Countdowner.h"

namespace engine {
class Image;
class Particles;
}  // namespace engine

namespace Vastel {

class TransitionAnimation;
class UBase;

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

// Follows drawn curves over the time of the game.
class FollowCurve : public Component {
 public:
  Curve curveX, curveY;
  void SetCurves(const Curve& x, const Curve& y);
  void EachFrame() override;
};

// A strip on the ground that stuns the units that step into it and hurts them while they stay.
class Ribbon : public Component, public TouchListener {
 public:
  std::vector<Ref<Image>> items;  // segments, the tip last
  std::vector<LifeRef<UBase>> units;
  Countdowner cd, deltaTime;  // life left; next tick
  HitInfor hit;
  int distance = 0;  // segments shown
  float delta = 0;   // seconds between two ticks

  void Onshow(int distance, int time, float deltaTime, const HitInfor& hit);
  void SetBullet();
  void ResetBullet();
  void Hide();
  void EachFrame() override;
  void TouchBegins(Collider& other) override;
  void TouchEnds(Collider& other) override;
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
