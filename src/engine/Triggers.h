#pragma once
#include <vector>

#include "engine/Object.h"

namespace engine {

class Collider;

// Implemented by components that want to know what their object's collider touches. Delivered in the fixed steps, and
// only if both colliders are still on. Switching one on inside another one counts as entering it; switching one off
// inside another one as leaving.
class TouchListener {
 public:
  virtual ~TouchListener() = default;
  virtual void TouchBegins(Collider& other) = 0;
  virtual void TouchEnds(Collider&) {}
};

// An area that notices others: a circle, or a box when it has a size. What it is told by the tag of its object.
class Collider : public Component {
 public:
  float radius = 0.5f;  // local units
  Vec2 size{0, 0};      // of a box, along the axes of the world
  Vec2 offset;
  bool moving = false;  // swept along its way, so that nothing is jumped over; two colliders that stand still
                        // are only compared when one of them was switched on
  Vec2 Center() const;
  float WorldRadius() const;  // of a box: around it
  bool Contains(Vec2 world) const;
  bool Touches(const Collider& other) const;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class Triggers;
  Vec2 last_;
  uint32_t slot_ = 0;
};

// Questions about all colliders that are on. Results are in the order in which the colliders were switched on.
class Triggers {
 public:
  static void AtPoint(Vec2 world, std::vector<Collider*>& found);
  static void InCircle(Vec2 center, float radius, std::vector<Collider*>& found);
  static void AlongCircle(Vec2 from, Vec2 to, float radius, std::vector<Collider*>& found);  // swept, nearest first
  static void Step();  // compares and delivers; called in every fixed step
};

}  // namespace engine
