#pragma once
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "framework/core/Countdowner.h"

namespace engine {
class Particles;
}

namespace Vastel {

// Plays a group of particles for a while, in real time.
class PEffect : public Component {
 public:
  Optional<Particles> effect;
  std::vector<Ref<Particles>> effects;

  void Play(float time);
  void PlayAddTime(float time);  // again: lasts from this call on
  void PlaynDied(float time);    // then returns to its pool
  void Play();
  void Stop();
  void Destroy();

 private:
  Tween stopTween;
};

// Shows its children one after the other, like a flip-book.
class FBFEffect : public Component {
 public:
  std::vector<Ref<SceneObject>> frames;
  float deltaTime = 0.05f;  // seconds of a frame
  float lifeTime = 1;       // seconds of the whole
  float deltaWaitTime = 0;  // seconds of nothing between two frames
  bool recycle = true;      // returns to its pool at the end
  bool autoPlay = false;
  bool ForceTarget = false;  // stays on `target`, turned to `targetEnd`
  Ref<SceneObject> target, targetEnd;

  void WhenEnabled() override;
  void EachFrame() override;
  void StartEffect(float lifeTime, float deltaTime);
  void ForcePlay();
  void EndEffect();
  void Init();
  void SetTarget(SceneObject* start, SceneObject* end);
  void SetTarget(Vec2 start, Vec2 end, float duration = 0.5f);  // stretched between them
  void RotateToTarget(Vec2 point);

 private:
  Routine IEPlay();
  RoutineRef iePlay;
  bool doing = false;  // over
};

// Gives a battle's burst back to the registry when its time is over.
class EffectAutoDestroy : public Component {
 public:
  float timeLife = 1;  // seconds
  bool activeOnEnable = true;
  void StartAutoDestroy(float seconds) { countdowner.StartCd(seconds); }
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  Particles* effect = nullptr;  // of the same object
  Countdowner countdowner;
};

}  // namespace Vastel
