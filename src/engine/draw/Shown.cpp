/*
 * Flattens the trees of all scenes into one list of visuals in drawing order. The walk hands pose,
 * alpha, clip and canvas down by value, so what a branch changes does not reach its siblings. It
 * fills two lists: the visuals as the tree stands, and one number for each that holds its canvas
 * and its index. Sorting the plain numbers and then picking by index gives the result.
 */
#include <typeinfo>

#include "engine/core/World.h"
#include "engine/ui/Layout.h"

namespace engine {

namespace {

enum class Role : uint8_t { None, Visual, Canvas, Group, Mask };

// Asked for every component in every frame, so it is found out once for each class.
Role RoleOf(const Component* component) {
  static std::unordered_map<const std::type_info*, Role> roles;
  // The type of the object itself, not of the pointer, so each subclass gets its own entry.
  const std::type_info* type = &typeid(*component);
  if (auto known = roles.find(type); known != roles.end()) return known->second;
  Role role = Role::None;
  if (dynamic_cast<const Visual*>(component)) role = Role::Visual;
  if (dynamic_cast<const Canvas*>(component)) role = Role::Canvas;
  if (dynamic_cast<const CanvasGroup*>(component)) role = Role::Group;
  if (dynamic_cast<const Mask*>(component)) role = Role::Mask;
  return roles[type] = role;
}

// The box around a box that may be turned.
Box Around(const Pose& pose, Box box) {
  // Low and high start the wrong way round, so that the first corner replaces both.
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
    Vec2 at = pose.Apply(Vec2{box.x, box.y} + corner * box.Size());
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Boxes that don't meet give a size of zero, not a negative one: 0 to 2 and 5 to 6 start at 5 with
// width 0.
Box Shared(Box a, Box b) {
  float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(0.0f, std::min(a.x + a.w, b.x + b.w) - x), std::max(0.0f, std::min(a.y + a.h, b.y + b.h) - y)};
}

// Walks the tree from the roots down and notes what is visible, with the place of its canvas in the order.
class ShownCollector {
 public:
  struct Surroundings {
    Pose pose;
    float alpha = 1;
    Box clip{-1e6f, -1e6f, 2e6f, 2e6f};
    bool touchable = true;
    uint64_t canvas = Place(Canvas::Layer::Default, 0);
  };

  const std::vector<Shown>& Collect() {
    found_.clear();
    places_.clear();
    for (auto& scene : World::scenes())
      for (SceneObject* root : scene->roots) Visit(root, {});
    std::sort(places_.begin(), places_.end());
    sorted_.clear();
    for (uint64_t place : places_) sorted_.push_back(found_[place & kIndex]);
    return sorted_;
  }

 private:
  static constexpr uint64_t kIndex = 0xFFFFFFFF;

  // The layer stands in the bits from 56 up, the order in the 24 below, and the lower 32 stay free
  // for the index. Half the range is added so that negative orders sort first: -1 becomes 8388607,
  // 0 becomes 8388608. The clamp keeps an order from spilling into the layer.
  static uint64_t Place(Canvas::Layer layer, int order) {
    uint64_t upward = std::clamp(order + (1 << 23), 0, (1 << 24) - 1);
    return static_cast<uint64_t>(layer) << 56 | upward << 32;
  }

  void Visit(const SceneObject* object, Surroundings in) {
    if (!object->activeSelf()) return;
    in.pose = in.pose.Then(object->local);
    // Visuals are noted bare at first and filled in after the loop, so that a canvas, group or
    // mask on the same object counts for them whichever component comes first.
    const size_t before = found_.size();
    for (Component* component : object->components()) {
      Role role = RoleOf(component);
      if (role == Role::None) continue;
      if (role == Role::Visual) {
        if (component->IsLive()) found_.push_back({static_cast<Visual*>(component)});
      } else if (role == Role::Canvas) {
        auto* canvas = static_cast<Canvas*>(component);
        // Visuals already noted for this object get no place and so stay out of the result; the
        // children are not visited.
        if (!canvas->enabled()) return;
        if (!canvas->inherits) in.canvas = Place(canvas->layer, canvas->order);
        in.touchable &= canvas->touchable;
      } else if (!component->enabled()) {
        continue;
      } else if (role == Role::Group) {
        auto* group = static_cast<CanvasGroup*>(component);
        in.alpha *= group->alpha;
        in.touchable &= group->blocksTouch;
      } else if (role == Role::Mask) {
        // Masks inside each other leave what they share. A turned one clips to the upright box
        // around it.
        if (Rect* rect = Rect::Of(object)) in.clip = Shared(in.clip, Around(in.pose, rect->Bounds()));
      }
    }
    for (size_t i = before; i < found_.size(); i++) {
      Visual* visual = found_[i].visual;
      found_[i] = {visual, in.pose, in.alpha, in.clip, in.touchable && visual->touchable};
      places_.push_back(in.canvas | i);
    }
    for (const SceneObject* child : object->children()) Visit(child, in);
  }

  std::vector<Shown> found_, sorted_;
  std::vector<uint64_t> places_;  // canvas and index in `found_`
};

}  // namespace

const std::vector<Shown>& WhatIsShown() {
  static ShownCollector collector;
  return collector.Collect();
}

}  // namespace engine
