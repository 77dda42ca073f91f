/*
 * Turns presses, moves, releases and keys into calls on the targets that lie under them. The
 * public calls only queue events; `Deliver` ages the touches, then handles events from the front
 * of the queue until one has to wait. A hit is the frontmost touchable visual, and from its object
 * the search goes upwards to the nearest live target. `fingers` remembers who hears of a tap or
 * drag, while `touches` is what the game can poll; both go by the finger's id. After input is
 * switched off, the next `Deliver` drops whatever is still held or queued.
 */
#include "engine/ui/Input.h"

#include <array>
#include <deque>
#include <ranges>

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/core/World.h"

namespace engine {

FIELDS(QuickTaps, Component)

namespace {

struct Event {
  enum Kind { Press, Move, Release, Back, Type, Erase } kind;
  int id = 0;
  Vec2 screen;
  std::string text;
};

// A finger that is down, and who hears of it.
struct Finger {
  int id;
  Vec2 start, screen;
  Ref<PointerTarget> under;    // where it came down; a drag may begin there
  Ref<PointerTarget> pressed;  // the same, if it takes the tap
  Ref<PointerTarget> dragged;
};

bool on = true;
bool back = false;
// Strictly in order of arrival: an event that must wait also holds back the other fingers and keys
// behind it.
std::deque<Event> waiting;
std::vector<Finger> fingers;
// A touch outlives its finger until the next `Deliver`, so that its Ended phase can be seen.
std::vector<Input::Touch> touches;

// A finger that moves less than this, in px, still taps.
float Slop() { return Screen::width / 50.0f; }

Vec2 ToWorld(Vec2 screen) {
  const Camera* camera = Camera::Main();
  return camera ? camera->ToWorld(screen) : Vec2{};
}

Pointer PointerOf(const Finger& finger, Vec2 from) {
  // Both ends of the way go through the camera as it is now, so a camera that moved between two
  // events adds nothing to it.
  const Vec2 world = ToWorld(finger.screen);
  return {finger.screen, world, world - ToWorld(from), finger.id};
}

bool IsHit(const Visual& visual, const Pose& pose, const Box& clip, Vec2 world) {
  // A pose with a scale of zero has no way back from the world, so it is ruled out before `Undo`.
  return clip.Contains(world) && pose.scale.x != 0 && pose.scale.y != 0 && visual.Covers(pose.Undo(world));
}

Visual* VisualAt(Vec2 screen) {
  if (!Camera::Main()) return nullptr;
  const Vec2 world = ToWorld(screen);
  for (const Shown& s : std::views::reverse(WhatIsShown()))
    if (s.touchable && IsHit(*s.visual, s.pose, s.clip, world)) return s.visual;
  return nullptr;
}

// The nearest one that reacts to pointers, from an object upwards.
PointerTarget* NearestTarget(const SceneObject* object) {
  for (; object; object = object->parent())
    for (Component* c : object->components())
      if (auto* target = CastTo<PointerTarget>(c); target && target->IsLive()) return target;
  return nullptr;
}

bool IsInteractable(const SceneObject* object) {
  // One enabled group that is not interactable blocks everything below it, whatever the groups in
  // between say. A disabled group has no say.
  for (; object; object = object->parent())
    if (const auto* group = object->Get<CanvasGroup>(); group && group->enabled() && !group->interactable) return false;
  return true;
}

// What lay where in the last moments.
class Glances {
 public:
  // Once a frame.
  void Take() {
    // Glances are at least 0.05 s apart, so the eight in the ring reach back at least 0.35 s, more
    // than the 0.3 s that `Show` looks at.
    if (Time::real < Last().at + kBetween) return;
    next_++;
    Last().at = Time::real;
    Last().pieces.clear();
    for (const Shown& s : std::views::reverse(WhatIsShown()))
      if (s.touchable) Last().pieces.push_back({s.visual, NearestTarget(s.visual->object), s.pose, s.clip});
  }
  // Whether that target lay there all the time.
  bool Show(const PointerTarget* target, Vec2 world) const {
    return std::ranges::all_of(glances_, [&](const Glance& glance) {
      // Older glances have no vote, nor have places never filled, whose time is -1.
      if (glance.at < Time::real - kMoment) return true;
      const auto hit = std::ranges::find_if(glance.pieces, [&](const Piece& piece) {
        return piece.visual && IsHit(*piece.visual, piece.pose, piece.clip, world);
      });
      return hit != glance.pieces.end() && hit->target == target;
    });
  }

 private:
  static constexpr float kMoment = 0.3f, kBetween = 0.05f;  // seconds
  // Pose and clip are copies, so the test is against where the piece lay then, not where it is
  // now.
  struct Piece {
    Ref<Visual> visual;
    Ref<PointerTarget> target;
    Pose pose;
    Box clip;
  };
  struct Glance {
    double at = -1;
    std::vector<Piece> pieces;  // from front to back
  };
  Glance& Last() { return glances_[next_ % glances_.size()]; }
  std::array<Glance, 8> glances_;  // more than a moment has
  size_t next_ = 0;
};

Glances glances;

// Registered once at program start; without it, fingers and glances would carry over into the next
// world.
[[maybe_unused]] const bool cleared = (World::AtClear([] {
                                         on = true;
                                         back = false;
                                         waiting.clear();
                                         fingers.clear();
                                         touches.clear();
                                         glances = {};
                                       }),
                                       true);

// Keeps a player from tapping what has only just slid under the finger. If a glance at 9.9 s shows
// something else there, a press at 10.1 s is refused, while at 10.25 s that glance is too old to
// count. Targets below a `QuickTaps` take taps at once.
bool TakesTap(const PointerTarget* target, Vec2 screen) {
  return !Input::ofPlayer || !target || glances.Show(target, ToWorld(screen)) || target->GetInParents<QuickTaps>();
}

// What a listener breaks ends only its own call.
template <class... Args>
void Tell(Ref<PointerTarget> target, void (PointerTarget::*event)(Args...), std::type_identity_t<Args>... args) {
  // A listener called earlier may have removed the target.
  if (!target) return;
  try {
    (target.get()->*event)(args...);
  } catch (...) {
    ReportFailure("pointer", target.get());
  }
}

Finger* FindFinger(int id) {
  const auto found = std::ranges::find(fingers, id, &Finger::id);
  return found == fingers.end() ? nullptr : &*found;
}

Input::Touch* FindTouch(int id) {
  const auto found = std::ranges::find(touches, id, &Input::Touch::id);
  return found == touches.end() ? nullptr : &*found;
}

void Press(const Event& event) {
  // A second press of a finger that is already down changes nothing.
  if (FindFinger(event.id)) return;
  touches.push_back({event.id, Input::Phase::Began, event.screen});
  const Ref<PointerTarget> target = Input::TargetAt(event.screen);
  const Ref<PointerTarget> pressed = TakesTap(target, event.screen) ? target : Ref<PointerTarget>{};
  const Finger finger{event.id, event.screen, event.screen, target, pressed, {}};
  fingers.push_back(finger);

  for (Ref<PointerTarget> above = target; above;) {
    // Taken before the call, as the listener may remove `above`. `Touched` goes to the target and
    // those above it, even when the tap was refused.
    const Ref<SceneObject> outer = above->object->parent();
    Tell(above, &PointerTarget::Touched);
    above = NearestTarget(outer);
  }
  Tell(pressed, &PointerTarget::PointerDown, PointerOf(finger, finger.screen));
}

// Hands a finger that left its place to the nearest target that wants to be dragged this way.
void BeginDrag(Finger& finger) {
  // Screen y grows downwards, but the way counts up as positive: from y 200 to 150 gives +50.
  const Vec2 way{finger.screen.x - finger.start.x, finger.start.y - finger.screen.y};
  if (way.Length() < Slop()) return;
  // Starts from `under`, not `pressed`, so a drag can begin where a tap was refused.
  Ref<PointerTarget> taker = finger.under;
  while (taker && !taker->TakesDrag(way)) taker = NearestTarget(taker->object->parent());
  if (!taker) return;
  const Pointer pointer = PointerOf(finger, finger.start);
  finger.dragged = taker;
  // Whoever loses the finger to another target hears `PointerUp` before the drag begins, and with
  // `pressed` emptied gets no click later. A taker that was itself pressed stays so.
  if (taker != finger.pressed) Tell(std::exchange(finger.pressed, {}), &PointerTarget::PointerUp, pointer);
  Tell(taker, &PointerTarget::DragBegin, pointer);
}

void Move(const Event& event) {
  Finger* finger = FindFinger(event.id);
  if (!finger || finger->screen == event.screen) return;
  // `Drag` gets the step since the last event, whereas `DragBegin` got the whole way from the
  // start.
  const Vec2 before = std::exchange(finger->screen, event.screen);
  if (Input::Touch* touch = FindTouch(event.id)) {
    touch->screen = event.screen;
    if (touch->phase == Input::Phase::Held) touch->phase = Input::Phase::Moved;
  }
  if (finger->dragged) Tell(finger->dragged, &PointerTarget::Drag, PointerOf(*finger, before));
  else BeginDrag(*finger);
}

void LetGo(const Finger& finger, bool mayClick) {
  const Pointer pointer = PointerOf(finger, finger.screen);
  Tell(finger.pressed, &PointerTarget::PointerUp, pointer);
  // Looked up and checked again after `PointerUp`, whose listener may have switched input off or
  // changed what lies here.
  if (mayClick && on && finger.pressed && Input::TargetAt(finger.screen) == finger.pressed)
    Tell(finger.pressed, &PointerTarget::PointerClick, pointer);
  Tell(finger.dragged, &PointerTarget::DragEnd, pointer);
}

void Release(const Event& event) {
  // The release may be at a new place, so the last step of a drag is delivered first.
  Move(event);
  const Finger* found = FindFinger(event.id);
  if (!found) return;
  // Copied and taken off the list before listeners run, so the finger is no longer down for them.
  const Finger finger = *found;
  std::erase_if(fingers, [&](const Finger& f) { return f.id == event.id; });
  if (Input::Touch* touch = FindTouch(event.id)) touch->phase = Input::Phase::Ended;
  LetGo(finger, /*mayClick=*/true);
}

void Handle(const Event& event) {
  switch (event.kind) {
    case Event::Press: return Press(event);
    case Event::Move: return Move(event);
    case Event::Release: return Release(event);
    case Event::Back: back = true; return;
    case Event::Type:
      if (TextInput* typing = TextInput::Focused()) typing->Type(event.text);
      return;
    case Event::Erase:
      if (TextInput* typing = TextInput::Focused()) typing->Erase();
      return;
  }
}

// A finger that went down or up in this frame does anything else only in the next one: a slow frame must not move the
// place where it went down.
bool MustWait(const Event& event) {
  // Press, move and release arriving together take two frames: the press alone in the first, the
  // others in the second. A new press with the same id then waits for a third.
  if (event.kind != Event::Press && event.kind != Event::Move && event.kind != Event::Release) return false;
  const Input::Touch* touch = FindTouch(event.id);
  return touch && (touch->phase == Input::Phase::Began || touch->phase == Input::Phase::Ended);
}

void LetAllGo() {
  waiting.clear();
  touches.clear();
  // The list is emptied before listeners run. They hear `PointerUp` and `DragEnd`, but no click.
  for (const Finger& finger : std::exchange(fingers, {})) LetGo(finger, /*mayClick=*/false);
}

}  // namespace

// Polling goes quiet at once, but targets hear that their fingers are gone only in the next
// `Deliver`.
void Input::SetOn(bool value) { on = value; }
bool Input::IsOn() { return on; }
bool Input::BackPressed() { return on && back; }

const std::vector<Input::Touch>& Input::Touches() {
  static const std::vector<Touch> none;
  return on ? touches : none;
}

bool Input::OverWidget(Vec2 screen) { return VisualAt(screen) != nullptr; }

PointerTarget* Input::TargetAt(Vec2 screen) {
  const Visual* visual = VisualAt(screen);
  // A blocked visual still stops the search: the touch does not fall through to what lies behind
  // it.
  if (!visual || !IsInteractable(visual->object)) return nullptr;
  return NearestTarget(visual->object);
}

void Input::PressAt(Vec2 screen, int id) { waiting.push_back({Event::Press, id, screen}); }
void Input::MoveTo(Vec2 screen, int id) { waiting.push_back({Event::Move, id, screen}); }
void Input::ReleaseAt(Vec2 screen, int id) { waiting.push_back({Event::Release, id, screen}); }
void Input::PressBack() { waiting.push_back({Event::Back}); }
void Input::TypeText(std::string_view text) { waiting.push_back({Event::Type, 0, {}, std::string(text)}); }
void Input::EraseText() { waiting.push_back({Event::Erase}); }

void Input::Deliver() {
  back = false;
  if (ofPlayer) glances.Take();
  // Must come before new events: Began and Ended last for one delivery, and `MustWait` goes by
  // them.
  std::erase_if(touches, [](const Touch& touch) { return touch.phase == Phase::Ended; });
  for (Touch& touch : touches) touch.phase = Phase::Held;
  // `on` is asked before each event, because a listener may switch input off midway; the rest is
  // then dropped below.
  while (on && !waiting.empty() && !MustWait(waiting.front())) {
    const Event event = std::move(waiting.front());
    waiting.pop_front();
    Handle(event);
  }
  if (!on) LetAllGo();
}

}  // namespace engine
