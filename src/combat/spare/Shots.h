#pragma once
#include <vector>

#include "combat/shots/FrontBullet.h"
#include "combat/shots/TweenBullets.h"
#include "engine/core/Triggers.h"
#include "engine/core/Tween.h"
#include "framework/core/Countdowner.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

class UBase;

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

// Strikes the first body of its target types and ends there.
class RocketRainBullet : public FrontBullet {
 public:
  TargetType blockTypes = TargetType::Shield;  // ignored

  bool Strikes(const Collider& other) const override { return StrikesAll(other, blockTypes); }
};

// Thrown high onto an area.
class AoeBullet : public ThrownBullet {
 public:
  RangeFloatValue offset;

  void Shot(SceneObject* target, float time, Callback<> callback);
  void Shot2(SceneObject* target, float time, Callback<> callback);
  AoeBullet* SetOffset(RangeFloatValue value) {
    offset = value;
    return this;
  }

 protected:
  float SecondsToPool() const override { return 1; }
};

}  // namespace Vastel
