#include <nlohmann/json.hpp>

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

// `a` to `d` are the four numbers of "at".
Corners Point(Vec2 anchor, float a, float b, float c, float d) {
  const Vec2 lower = Vec2{a, -b} - anchor * Vec2{c, d};
  return {anchor, anchor, lower, lower + Vec2{c, d}};
}

struct NamedAnchor {
  std::string_view name;
  Corners (*place)(float a, float b, float c, float d);
};
using F = float;
constexpr NamedAnchor kAnchors[] = {
    {"tl",
     [](F a, F b, F c, F d) {
       return Point({0, 1}, a, b, c, d);
     }},
    {"t",
     [](F a, F b, F c, F d) {
       return Point({0.5f, 1}, a, b, c, d);
     }},
    {"tr",
     [](F a, F b, F c, F d) {
       return Point({1, 1}, a, b, c, d);
     }},
    {"l",
     [](F a, F b, F c, F d) {
       return Point({0, 0.5f}, a, b, c, d);
     }},
    {"c",
     [](F a, F b, F c, F d) {
       return Point({0.5f, 0.5f}, a, b, c, d);
     }},
    {"r",
     [](F a, F b, F c, F d) {
       return Point({1, 0.5f}, a, b, c, d);
     }},
    {"bl",
     [](F a, F b, F c, F d) {
       return Point({0, 0}, a, b, c, d);
     }},
    {"b",
     [](F a, F b, F c, F d) {
       return Point({0.5f, 0}, a, b, c, d);
     }},
    {"br",
     [](F a, F b, F c, F d) {
       return Point({1, 0}, a, b, c, d);
     }},
    {"fill",
     [](F a, F b, F c, F d) {
       return Corners{{0, 0}, {1, 1}, {a, d}, {-c, -b}};
     }},
    {"top",
     [](F a, F b, F c, F d) {
       return Corners{{0, 1}, {1, 1}, {a, -b - d}, {-c, -b}};
     }},
    {"bottom",
     [](F a, F b, F c, F d) {
       return Corners{{0, 0}, {1, 0}, {a, b}, {-c, b + d}};
     }},
    {"left",
     [](F a, F b, F c, F d) {
       return Corners{{0, 0}, {0, 1}, {b, c}, {b + d, -a}};
     }},
    {"right",
     [](F a, F b, F c, F d) {
       return Corners{{1, 0}, {1, 1}, {-b - d, c}, {-b, -a}};
     }},
};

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
  const Vec2 position = anchoredPosition();
  FindAnchor();
  object->local.position = anchor_ + position;

  const Vec2 size = size_ + (anchorMax - anchorMin) * ParentSize(*this);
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
  if (keptWorldPlace) FindAnchor();
  Place();
}

Box Rect::Bounds() const { return {-pivot.x * actual_.x, -pivot.y * actual_.y, actual_.x, actual_.y}; }

void Rect::ReadPlace(const Json& at, const std::string& anchor, Reading& reading) {
  std::array<float, 4> n{};
  if (!at.is_array() || at.size() != n.size()) return reading.Wrong(at, "needs four numbers");
  ReadValue(n, at, reading);
  const std::string& name = anchor.empty() ? "tl" : anchor;
  const auto found = std::ranges::find(kAnchors, name, &NamedAnchor::name);
  if (found == std::end(kAnchors)) return reading.Wrong(at, Fmt("has an unknown anchor \"{0}\"", name));

  const Corners corners = found->place(n[0], n[1], n[2], n[3]);
  anchorMin = corners.anchorMin;
  anchorMax = corners.anchorMax;
  size_ = corners.upper - corners.lower;
  SetAnchoredPosition(corners.lower + size_ * pivot);
}

}  // namespace engine
