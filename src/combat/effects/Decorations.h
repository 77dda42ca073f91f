#pragma once
#include <vector>

#include "engine/core/Callback.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Marks an elite enemy.
class EliteEnemyEffect : public Component {
 public:
  Optional<Particles> effect;
  void Active();
  void Deactive();
};

// What is left of a beaten fighter for a moment: its picture, or the two halves of it, slides apart and drops.
class Remains : public Component {
 public:
  std::vector<Ref<Image>> pieces;  // one or two
  void Show(const Sprite& picture, float size);
};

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

// Stays where another object is.
class ParasiticTarget : public Component {
 public:
  LifeRef<SceneObject> target;
  void SetTarget(SceneObject* value) { target = value; }
  void EachFrame() override;
};

}  // namespace Vastel
