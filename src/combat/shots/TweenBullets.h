#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "framework/core/RandomHelper.h"

namespace engine {
class Particles;
}

namespace Vastel {

class EBase;

// A thing that is thrown: it only flies. What its arrival does is up to whoever threw it. It returns to its pool a
// while after it landed, in real time.
class ThrownBullet : public Component {
 public:
  Callback<> onCompleted;
  Curve curve;                        // ease of the flight; without points: even
  Optional<Particles> destroyEffect;  // template

  void IEDied();  // back to its pool

 protected:
  virtual float SecondsToPool() const { return 2; }
  // Starts a flight that the caller makes; the callback waits for its end.
  void Fly(Tween flight, Callback<> callback);
  Tween BendTo(SceneObject* target, float time, const RangeFloatValue& aside);  // a way with a bend to the left
  void Arrive();
};

// Thrown in an arc.
class ParabolBullet : public ThrownBullet {
 public:
  RangeFloatValue offset;  // of the sideways bend
  float hig = 1;           // height of the lob above its higher end

  void Shot(SceneObject* target, float time, Callback<> callback);
  void U05Shot(SceneObject* target, float time, Callback<> callback, bool left);
  void U42Shot(SceneObject* target, float time, Callback<> callback, bool left);
  void Shot2(SceneObject* target, float time, Callback<> callback);
  void Shot3(SceneObject* target, float time, Callback<> callback);
  ParabolBullet* SetOffset(RangeFloatValue value) {
    offset = value;
    return this;
  }
};

// Falls, or flies straight along one axis.
class DropBullet : public ThrownBullet {
 public:
  void Shoot(float posY, float time, Callback<> callback);
  void ShootX(float posX, float time, Callback<> callback);
  void Shot2(int posX, int posY, float time, Callback<> callback);  // to a cell
  void OnShot2Target();                                             // strikes now, but is still seen for a while

 protected:
  float SecondsToPool() const override { return 0.5f; }
};

// The extra shot of the bounce tactic: spins for a moment, then flies at an enemy, or at another one if that one died.
class TacticBounceBullet : public Component {
 public:
  Curve curve;
  Optional<SceneObject> shuriken;  // spins
  Callback<EBase*> onCompleted;
  LifeRef<EBase> target;

  void Play(EBase* target, Callback<EBase*> callback);
  void MoveBullet(EBase* target, float time, Callback<EBase*> callback);
  void MoveBullet1(EBase* target, float time, Callback<EBase*> callback);

 private:
  EBase* Living(EBase* wanted) const;
  void FlyAt(EBase* victim, Tween flight, Callback<EBase*> callback);
  void Arrive();
};

}  // namespace Vastel
