/*
 * Works out where a widget's pivot stands and how large it comes out, from its anchors, its size
 * delta and its parent's Rect. The setters and ReadPlace change these and end in Place, which
 * finds the anchor anew, moves the object along with it and goes on to the children if the size
 * changed. The distance to the anchor is stored nowhere: it is the object's position less anchor_,
 * so the two have to change together.
 */
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(Rect, Component)

namespace {

Vec2 ParentSize(const Rect& rect) {
  const Rect* parent = Rect::Of(rect.object->parent());
  return parent ? parent->Size() : Vec2{};
}

// Where a widget's lower left and upper right corners lie, each from its own anchor.
struct Corners {
  Vec2 anchorMin, anchorMax;
  Vec2 lower, upper;
};

struct NamedPoint {
  std::string_view name;
  Vec2 anchor;
};
constexpr NamedPoint kPoints[] = {{"tl", {0, 1}},   {"t", {0.5f, 1}},    {"tr", {1, 1}},
                                  {"l", {0, 0.5f}}, {"c", {0.5f, 0.5f}}, {"r", {1, 0.5f}},
                                  {"bl", {0, 0}},   {"b", {0.5f, 0}},    {"br", {1, 0}}};

// `a` to `d` are the four numbers of "at". Nothing for an unknown anchor.
std::optional<Corners> CornersAt(std::string_view anchor, float a, float b, float c, float d) {
  const auto point = std::ranges::find(kPoints, anchor, &NamedPoint::name);
  if (point != std::end(kPoints)) {
    // For [-20, 20, 96, 96] at "tr" the corners are (-116, -116) and (-20, -20).
    const Vec2 lower = Vec2{a, -b} - point->anchor * Vec2{c, d};
    return Corners{point->anchor, point->anchor, lower, lower + Vec2{c, d}};
  }
  // The size delta comes out negative here: [10, 20, 30, 40] gives -40 by -60, so a parent of 400
  // by 300 leaves 360 by 240.
  if (anchor == "fill") return Corners{{0, 0}, {1, 1}, {a, d}, {-c, -b}};
  if (anchor == "top") return Corners{{0, 1}, {1, 1}, {a, -b - d}, {-c, -b}};
  if (anchor == "bottom") return Corners{{0, 0}, {1, 0}, {a, b}, {-c, b + d}};
  if (anchor == "left") return Corners{{0, 0}, {0, 1}, {b, c}, {b + d, -a}};
  if (anchor == "right") return Corners{{1, 0}, {1, 1}, {-b - d, c}, {-b, -a}};
  return {};
}

}  // namespace

Rect* Rect::Of(const SceneObject* object) {
  if (!object) return nullptr;
  for (Component* c : object->components())
    if (typeid(*c) == typeid(Rect)) return static_cast<Rect*>(c);
  return nullptr;
}

void Rect::FindAnchor() {
  const Rect* parent = Of(object->parent());
  const Vec2 part = anchorMin + (anchorMax - anchorMin) * pivot;
  // Counted from the parent's pivot: in a parent of 400 by 300 with its pivot in the middle, the
  // anchor (1, 1) lies at (200, 150).
  anchor_ = parent ? parent->actual_ * (part - parent->pivot) : Vec2{};
}

void Rect::SetAnchoredPosition(Vec2 position) {
  object->local.position = anchor_ + position;
  Place();
}

void Rect::SetSizeDelta(Vec2 size) {
  size_ = size;
  Place();
}

void Rect::SetSize(Vec2 size) { SetSizeDelta(size - (anchorMax - anchorMin) * ParentSize(*this)); }

void Rect::SetAnchors(Vec2 min, Vec2 max) {
  anchorMin = min;
  anchorMax = max;
  Place();
}

void Rect::Place() {
  // Read before FindAnchor replaces anchor_, or the old distance would be lost.
  const Vec2 position = anchoredPosition();
  FindAnchor();
  object->local.position = anchor_ + position;

  const Vec2 size = size_ + (anchorMax - anchorMin) * ParentSize(*this);
  // The children's places depend on the size, not on where this one stands, so a mere move ends
  // here.
  if (size == actual_) return;
  actual_ = size;
  for (SceneObject* child : object->children())
    if (Rect* rect = Of(child)) rect->Place();
}

void Rect::TakePlace(const Rect& other) {
  anchorMin = other.anchorMin;
  anchorMax = other.anchorMax;
  pivot = other.pivot;
  size_ = other.size_;
  actual_ = other.actual_;
  anchor_ = other.anchor_;
}

void Rect::WhenReparented(bool keptWorldPlace) {
  // With the new anchor already found, Place leaves the position as it is; otherwise the distance
  // to the old anchor is carried over to the new one.
  if (keptWorldPlace) FindAnchor();
  Place();
}

Box Rect::Bounds() const { return {-pivot.x * actual_.x, -pivot.y * actual_.y, actual_.x, actual_.y}; }

void Rect::ReadPlace(const Json& at, const std::string& anchor, Reading& reading) {
  std::array<float, 4> n{};
  if (!at.is_array() || at.size() != n.size()) return reading.Wrong(at, "needs four numbers");
  ReadValue(n, at, reading);
  const auto corners = CornersAt(anchor.empty() ? "tl" : anchor, n[0], n[1], n[2], n[3]);
  if (!corners) return reading.Wrong(at, Fmt("has an unknown anchor \"{0}\"", anchor));

  anchorMin = corners->anchorMin;
  anchorMax = corners->anchorMax;
  size_ = corners->upper - corners->lower;
  SetAnchoredPosition(corners->lower + size_ * pivot);
}

}  // namespace engine
