#pragma once
#include <vector>

#include "engine/core/Object.h"

namespace engine {

class Collider;

// Implemented by the component that wants to know what its object's collider touches. It is told in the fixed steps,
// in the order in which things touched, and only while both colliders are on. Switching one on inside another one
// counts as touching it; switching one off, as letting go, which the other one is told in the next step.
class TouchListener {
 public:
  virtual ~TouchListener() = default;
  virtual void TouchBegins(Collider& other) = 0;
  virtual void TouchEnds(Collider&) {}
};

// An area that notices others: a circle, or a box along the axes of the world when it has a size. Others tell it by
// the tag of its object. One that moves is followed along its way, so that nothing is jumped over.
class Collider : public Component {
 public:
  float radius = 0.5f;  // local units
  Vec2 size{0, 0};      // of a box, local units
  Vec2 offset;
  std::vector<Name> notices;  // the tags that its listener wants to be told of; all when empty
  bool silent = false;        // only answers questions, as the cells of a board do: nobody is told of it

  bool Contains(Vec2 world) const;
  bool Touches(const Collider& other) const;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  int slot_ = 0;  // its place in the comparison while it is on
};

// Questions about all colliders that are on. What is found replaces the list, in the order in which the colliders were
// switched on.
class Triggers {
 public:
  static void AtPoint(Vec2 world, std::vector<Collider*>& found);
  static void InCircle(Vec2 center, float radius, std::vector<Collider*>& found);
  static void AlongCircle(Vec2 from, Vec2 to, float radius, std::vector<Collider*>& found);  // swept, nearest first
  static void Step();  // compares and tells; called in every fixed step
};

}  // namespace engine
