#pragma once
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Tween.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace engine {
class Rect;
}

namespace Vastel {

// A few stars, each of its own size and angle.
class StarEffect : public Component {
 public:
  std::vector<Ref<SceneObject>> stars;
  void WhenStarted() override;
};

// Somebody at the edge of the field whose tap hint blinks once when he appears.
class NPC : public Component {
 public:
  Ref<SceneObject> tap;
  float delayTime = 0.5f;  // seconds
  void WhenCreated() override;
  void WhenEnabled() override;

 private:
  Routine Blink();
  bool active = false;
};

// A mark that homes in on a place.
class FocusTarget : public Component {
 public:
  float speed = 5, acceler = 1, radius = 200;  // world units a second, gain a second, degrees a second
  Ref<SceneObject> targett;
  void Action();
  void MoveToTarget(Vec2 desPos, Callback<> onCompleted);
  void EachStep() override;

 private:
  Vec2 target;
  bool moving = false;
  Callback<> onCompleted;
};

// A banner of two halves that slides in, drifts and flies out.
class FightNotify : public Component {
 public:
  Ref<Rect> _rect1, _rect2;
  void WhenCreated() override;
  void RunAnimation();

 private:
  Routine Pass();
  void Slide(float x1, float x2, float seconds, Ease ease);
  Vec2 _anchor1, _anchor2;
};

}  // namespace Vastel
