#pragma once
#include <vector>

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

// Stays where another object is.
class ParasiticTarget : public Component {
 public:
  LifeRef<SceneObject> target;
  void SetTarget(SceneObject* value) { target = value; }
  void EachFrame() override;
};

}  // namespace Vastel
