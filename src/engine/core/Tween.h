#pragma once
#include <array>
#include <initializer_list>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"

namespace engine {

class SceneObject;
class Component;

enum class Ease : uint8_t {
  OutQuad,
  Linear,
  InQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InSine,
  OutSine,
  InOutSine,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InBack,
  OutBack,
  InOutBack,
  InFlash
};
float Eased(Ease ease, float t);
enum class Loop : uint8_t { Restart, Yoyo, Incremental };

// A drawn curve from 0 to 1 and back as it likes: points (time, value), straight in between or smoothed by content.
struct Curve {
  std::vector<Vec2> points;
  float At(float t) const;
};

// A change that runs over time. Made by the functions below, then described: `Move(o, to, .3f).With(Ease::OutBack)`.
// It starts from the value that holds when it first advances, follows scaled time and ends silently when what it
// changes is destroyed or recycled. Using one that has ended is harmless.
class Tween {
 public:
  Tween() = default;
  explicit Tween(uint64_t id) : id_(id) {}

  Tween& With(Ease ease);
  Tween& With(const Curve& curve);
  Tween& Delay(float seconds);
  Tween& Real(bool real = true);                        // goes on at time scale 0
  Tween& Repeat(int times, Loop kind = Loop::Restart);  // legs, -1 for ever
  Tween& Relative();                                    // the target value is added to the value at the start
  Tween& Then(Callback<> call);                         // once, after the last loop; never when killed

  void Kill();      // ends it where it is, without its callback
  void Complete();  // jumps to the end and runs the callback; an endless one is only killed
  void SetPaused(bool paused);
  bool Running() const;  // exists and is not paused
  bool Exists() const;

 private:
  uint64_t id_ = 0;
};

// Places and sizes of scene objects.
Tween Move(SceneObject* object, Vec2 to, float seconds);  // in the world
Tween MoveX(SceneObject* object, float to, float seconds);
Tween MoveY(SceneObject* object, float to, float seconds);
Tween MoveLocal(SceneObject* object, Vec2 to, float seconds);
Tween MoveLocalX(SceneObject* object, float to, float seconds);
Tween MoveLocalY(SceneObject* object, float to, float seconds);
Tween Scale(SceneObject* object, Vec2 to, float seconds);
inline Tween Scale(SceneObject* object, float to, float seconds) { return Scale(object, Vec2{to, to}, seconds); }
Tween Turn(SceneObject* object, float toDegrees, float seconds);    // local, as far as it says, also past 360
Tween TurnTo(SceneObject* object, float toDegrees, float seconds);  // in the world, the short way round
// Along a smooth curve through the points (world), turned along it if wished. Straight: from point to point.
Tween MoveAlong(SceneObject* object, std::initializer_list<Vec2> points, float seconds, bool turn = false,
                bool straight = false);
Tween MoveBezier(SceneObject* object, Vec2 control1, Vec2 control2, Vec2 to, float seconds);
// Away and back, fading out.
Tween PunchPosition(SceneObject* object, Vec2 strength, float seconds, int swings = 5);
Tween PunchScale(SceneObject* object, float strength, float seconds, int swings = 5);
Tween ShakePosition(SceneObject* object, Vec2 strength, float seconds, int swings = 10);
Tween ShakeRotation(SceneObject* object, float degrees, float seconds, int swings = 10);

// Any number, vector or colour. The owner ends it; the setter gets each new value.
Tween Change(Entity* owner, float from, float to, float seconds, Callback<float> set);
Tween Change(Entity* owner, Vec2 from, Vec2 to, float seconds, Callback<Vec2> set);
Tween Change(Entity* owner, Color from, Color to, float seconds, Callback<Color> set);
// The same for a value that is read when the tween starts. It must live inside the owner.
Tween Change(Entity* owner, float* value, float to, float seconds);
Tween Change(Entity* owner, Vec2* value, Vec2 to, float seconds);
Tween Change(Entity* owner, Color* value, Color to, float seconds);

// Calls later, in real time unless `.Real(false)` follows. Dropped with its owner: an object, a component (also when
// its object goes back to its pool) or a data asset.
Tween After(float seconds, Entity* owner, Callback<> call);

// For one object (its components' tweens included): end, or jump to the end and call back. Delayed calls stay.
void KillTweens(SceneObject* object);
void CompleteTweens(SceneObject* object);
// For the whole game, delayed calls included. What the callbacks start stays alive.
void CompleteAllTweens();
void KillAllTweens();

}  // namespace engine
