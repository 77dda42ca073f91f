/*
 * Moves a content Rect inside its window by drags, flicks and calls, and tells onMoved when it
 * went. Drag moves it at once and adds up the way, EachFrame makes a speed of that, and after
 * DragEnd or Flick the same EachFrame lets it glide and spring back. Ends gives the limits for all
 * of this; from start to end x falls and y rises. As listeners run in the middle of a move, the
 * content and the speed are looked at again afterwards.
 */
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(PointerTarget, Component)
FIELDS(ScrollView, PointerTarget, content, horizontal, vertical, scrollable)

namespace {

constexpr float kResistance = 0.4f;  // how far the content follows a finger past its ends
constexpr float kGlide = 0.13f;      // part of its speed that is left after a second
constexpr float kSpring = 16;        // 1/s, how hard the ends pull back
constexpr float kStandstill = 8;     // design px a second

// Lets one coordinate of the content glide on, or swing back when it is past an end.
void Glide(float& place, float& speed, float lower, float upper, float seconds) {
  const float end = std::clamp(place, lower, upper), past = place - end;
  if (past == 0) {
    // This may carry it past the end; the next frame then takes the spring.
    place += speed * seconds;
    speed = std::abs(speed) < kStandstill ? 0 : speed * std::pow(kGlide, seconds);
    return;
  }
  // One exact step of a critically damped spring, which stays stable in long frames. From 100 past
  // the end at rest, 1/16 s gives a push of 100 and leaves 200 / e, about 74.
  const float push = (speed + kSpring * past) * seconds, rest = std::exp(-kSpring * seconds);
  place = end + (past + push) * rest;
  speed = (speed - kSpring * push) * rest;
  // The curve only comes near the end, so the last half px is skipped once it is slow enough.
  if (std::abs(place - end) > 0.5f || std::abs(speed) > kStandstill) return;
  place = end;
  speed = 0;
}

}  // namespace

void ScrollView::WhenCreated() {
  for (SceneObject* child : object->children())
    if (!content) content = Rect::Of(child);
  if (!content) return LogWarning("{0} has nothing to scroll", object->Path());
  if (!Get<Mask>()) object->Add<Mask>();
  if (Get<Visual>()) return;
  auto* ground = object->Add<Image>();  // unseen, so that drags between the rows count as well
  ground->color.a = 0;
  ground->touchable = true;
}

// Where the content stands when its start, or its end, is in the window.
std::pair<Vec2, Vec2> ScrollView::Ends() const {
  const Rect* window = Rect::Of(content->object->parent());
  const Box outer = window ? window->Bounds() : Box{}, inner = content->Bounds();
  const Vec2 start{outer.x - inner.x, outer.y + outer.h - inner.y - inner.h};
  // A window 300 high over content of 1000 puts the end 700 above the start; content that fits has
  // both in one place.
  return {start, start + Vec2{std::min(0.0f, outer.w - inner.w), std::max(0.0f, inner.h - outer.h)}};
}

void ScrollView::MoveTo(Vec2 place) {
  Vec2& now = content->object->local.position;
  if (!horizontal) place.x = now.x;
  if (!vertical) place.y = now.y;
  if (place == now) return;
  now = place;
  onMoved();
}

Vec2 ScrollView::Inside(Vec2 place) const {
  const auto [start, end] = Ends();
  return {std::clamp(place.x, end.x, start.x), std::clamp(place.y, start.y, end.y)};
}

float ScrollView::Normalized() const {
  if (!content) return 0;
  const auto [start, end] = Ends();
  const Vec2 moved = content->object->local.position - start, way = end - start;
  if (vertical) return way.y ? moved.y / way.y : 0;
  return way.x ? moved.x / way.x : 0;
}

void ScrollView::SetNormalized(float position) {
  if (!content) return;
  Arranger::ArrangeAll();  // rows that came in this frame count
  StopGliding();
  const auto [start, end] = Ends();
  const Vec2 place = Lerp(start, end, position);
  MoveTo(vertical ? Vec2{content->object->local.position.x, place.y} : place);
}

void ScrollView::Show(Rect* child) {
  const SceneObject* window = content ? content->object->parent() : nullptr;
  if (!window || !child) return;
  Arranger::ArrangeAll();
  StopGliding();
  const Rect* rect = Rect::Of(window);
  const Vec2 middle = rect ? rect->Bounds().Center() : Vec2{};
  const Vec2 shown = window->ToLocal(child->object->ToWorld(child->Bounds().Center()));
  MoveTo(Inside(content->object->local.position + middle - shown));
}

bool ScrollView::TakesDrag(Vec2 move) const {
  return scrollable && content && (std::abs(move.x) > std::abs(move.y) ? horizontal : vertical);
}

void ScrollView::DragBegin(const Pointer&) {
  dragged_ = true;
  moved_ = {};
  onDragBegin();
}

void ScrollView::Drag(const Pointer& pointer) {
  if (!content) return;
  const SceneObject* window = content->object->parent();
  const Vec2 move = window->ToLocal(pointer.world) - window->ToLocal(pointer.world - pointer.delta);
  const Vec2 before = content->object->local.position, end = Inside(before);
  // The shown overhang is turned back into the finger's before the move is added, or the
  // resistance would act anew in each event. 40 past the end stand for 100; 50 more make 150,
  // shown as 60.
  const Vec2 wished = end + (before - end) / kResistance + move, inside = Inside(wished);
  MoveTo(inside + (wished - inside) * kResistance);
  if (content) moved_ += content->object->local.position - before;
}

void ScrollView::DragEnd(const Pointer&) {
  dragged_ = false;
  swings_ = true;
  onDragEnd();
}

void ScrollView::Flick(Vec2 speed) {
  velocity_ = speed;
  swings_ = true;
}

void ScrollView::EachFrame() {
  const float seconds = Time::realDelta;
  if (!content || seconds <= 0) return;
  if (dragged_) {
    // At 60 frames a second a fifth of the new speed is mixed in, from 1/12 s on all of it. A
    // finger that rests before it lets go thus brings the speed down.
    velocity_ = Lerp(velocity_, moved_ / seconds, std::min(1.0f, seconds * 12));
    moved_ = {};
    return;
  }
  const Vec2 before = velocity_, now = content->object->local.position;
  // Without a swing the content is held between its ends, also when a size has changed.
  Vec2 place = Inside(now), speed = before;
  if (swings_) {
    place = now;
    const auto [start, end] = Ends();
    if (horizontal) Glide(place.x, speed.x, end.x, start.x, seconds);
    if (vertical) Glide(place.y, speed.y, start.y, end.y, seconds);
    swings_ = speed != Vec2{} || place != Inside(place);
  }
  MoveTo(place);
  if (velocity_ == before) velocity_ = speed;  // else a listener stopped it
}

}  // namespace engine
