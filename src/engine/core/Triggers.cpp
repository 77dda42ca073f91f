#include "engine/core/Triggers.h"

#include <bit>
#include <tuple>

#include "engine/content/Fields.h"

namespace engine {

FIELDS(Collider, Component, radius, size, offset, notices, silent)

namespace {

// What a collider covers: a box with round corners. A circle is one without sides, a box one without a radius.
struct Area {
  Vec2 center, half;
  float radius = 0;
};

constexpr float kNever = 2;  // times within a step go from 0 to 1

Area AreaOf(const Collider& collider) {
  const Pose& own = collider.object->local;
  Vec2 center = collider.offset == Vec2{} ? own.position : own.Apply(collider.offset);
  Vec2 scale = own.scale;
  for (const SceneObject* o = collider.object->parent(); o; o = o->parent()) {
    center = o->local.Apply(center);
    scale = scale * o->local.scale;
  }
  scale = {std::abs(scale.x), std::abs(scale.y)};
  if (collider.size == Vec2{}) return {center, {}, collider.radius * std::max(scale.x, scale.y)};
  return {center, collider.size * scale / 2, 0};
}

// The same question for all shapes: whether a point lies in an area around (0, 0).
bool Covers(Vec2 half, float radius, Vec2 point) {
  float x = std::max(std::abs(point.x) - half.x, 0.0f), y = std::max(std::abs(point.y) - half.y, 0.0f);
  return x * x + y * y <= radius * radius;
}
bool Touch(const Area& a, const Area& b) { return Covers(a.half + b.half, a.radius + b.radius, a.center - b.center); }

// When a point that moves straight from one place to another comes into an area around (0, 0).
float TouchTime(Vec2 half, float radius, Vec2 from, Vec2 to) {
  if (Covers(half, radius, from)) return 0;
  Vec2 way = to - from, corner;
  if (half != Vec2{}) {
    float enters = 0, leaves = 1;
    auto pass = [&](float from, float way, float edge) {
      if (way == 0) return std::abs(from) <= edge;
      float one = (-edge - from) / way, other = (edge - from) / way;
      enters = std::max(enters, std::min(one, other));
      leaves = std::min(leaves, std::max(one, other));
      return enters <= leaves;
    };
    if (!pass(from.x, way.x, half.x + radius) || !pass(from.y, way.y, half.y + radius)) return kNever;
    Vec2 at = from + way * enters;
    if (std::abs(at.x) <= half.x || std::abs(at.y) <= half.y) return enters;
    corner = {std::copysign(half.x, at.x), std::copysign(half.y, at.y)};
  }
  float length = way.LengthSquared(), along = Dot(corner - from, way);
  float under = along * along - length * ((corner - from).LengthSquared() - radius * radius);
  if (under < 0 || along <= 0) return kNever;
  float time = (along - std::sqrt(under)) / length;
  return time <= 1 ? time : kNever;
}

struct Slot {
  Collider* collider = nullptr;  // null when nobody has it
  uint32_t since = 0;            // grows with each collider that is switched on
  Area area;
  Vec2 before;  // the centre one step ago, of one that listens
  TouchListener* told = nullptr;
  Ref<Component> listener;         // the same
  std::vector<uint64_t> touching;  // a bit for each slot: whom it was told to touch
};

// The corners of all that a collider passed in a step.
struct Bounds {
  Vec2 low, high;
  int slot;
  uint32_t since;
  bool fresh = true;   // it was switched on since the last step
  uint64_t kind = 0;   // the bit of its tag
  uint64_t wants = 0;  // the bits of the tags it wants to be told of; none when it does not listen
};

// A listener touched another one or let it go. Both are known by when they were switched on, too, because until it is
// told their slots may have new owners.
struct StateChange {
  float time;  // within the step
  uint32_t listenerSince, otherSince;
  int listener, other;
  Ref<Collider> collider;  // the other one
  bool operator<(const StateChange& o) const {
    return std::tie(time, listenerSince, otherSince) < std::tie(o.time, o.listenerSince, o.otherSince);
  }
};

std::vector<Slot> slots;
std::vector<int> freeSlots;
std::vector<Bounds> line;  // from the lowest to the highest, as they were in the last step
std::vector<StateChange> begins, ends;
uint32_t switchedOn = 0;

bool IsSame(int slot, uint32_t since) { return slots[slot].collider && slots[slot].since == since; }

// Tags as bits; should there ever be more than 64, the last ones share one.
uint64_t KindOf(Name tag) {
  static std::vector<Name> tags;
  size_t index = std::find(tags.begin(), tags.end(), tag) - tags.begin();
  if (index == tags.size()) tags.push_back(tag);
  return uint64_t{1} << std::min<size_t>(index, 63);
}
uint64_t WantsOf(const Collider& collider) {
  uint64_t wants = 0;
  for (Name tag : collider.notices) wants |= KindOf(tag);
  return wants ? wants : ~uint64_t{0};
}

uint64_t BitOf(int slot) { return uint64_t{1} << slot % 64; }
bool IsTouching(int listener, int other) { return slots[listener].touching[other / 64] & BitOf(other); }
void SetTouching(int listener, int other, bool touching) {
  uint64_t& bits = slots[listener].touching[other / 64];
  bits = touching ? bits | BitOf(other) : bits & ~BitOf(other);
}

void Note(std::vector<StateChange>& changes, float time, int listener, int other) {
  changes.push_back({time, slots[listener].since, slots[other].since, listener, other, slots[other].collider});
}

int SwitchOn(Collider* collider) {
  if (freeSlots.empty()) {
    int first = static_cast<int>(slots.size());
    slots.resize(first + 64);
    for (Slot& slot : slots) slot.touching.resize(slots.size() / 64);
    for (int i = first + 63; i >= first; i--) freeSlots.push_back(i);
  }
  int index = freeSlots.back();
  freeSlots.pop_back();
  Slot& slot = slots[index];
  slot.collider = collider;
  slot.since = ++switchedOn;
  if (!collider->silent) line.push_back({{}, {}, index, slot.since});
  return index;
}

void SwitchOff(int index) {
  for (const Bounds& other : line) {
    if (!other.wants || !IsTouching(other.slot, index)) continue;
    SetTouching(other.slot, index, false);
    Note(ends, 0, other.slot, index);
  }
  std::fill(slots[index].touching.begin(), slots[index].touching.end(), 0);
  slots[index].collider = nullptr;
  freeSlots.push_back(index);
}

void Welcome(Bounds& bounds) {
  Slot& slot = slots[bounds.slot];
  slot.area = AreaOf(*slot.collider);
  slot.told = slot.collider->Get<TouchListener>();
  slot.listener = dynamic_cast<Component*>(slot.told);
  bounds.kind = KindOf(slot.collider->object->tag);
  bounds.wants = slot.told ? WantsOf(*slot.collider) : 0;
  bounds.fresh = false;
}

// Only who listens is followed along its way: a fighter that is put elsewhere touches nothing in between.
void Locate(Bounds& bounds) {
  Slot& slot = slots[bounds.slot];
  const Area area = AreaOf(*slot.collider);
  const Vec2 now = area.center, before = bounds.wants ? slot.area.center : now;
  const Vec2 reach = area.half + Vec2{area.radius, area.radius};
  bounds.low = Vec2{std::min(now.x, before.x), std::min(now.y, before.y)} - reach;
  bounds.high = Vec2{std::max(now.x, before.x), std::max(now.y, before.y)} + reach;
  slot.before = before;
  slot.area = area;
}

// Little changes from step to step, so that sorting by insertion has hardly anything to do.
void SortLine() {
  auto isLower = [](const Bounds& one, const Bounds& other) { return one.low.y < other.low.y; };
  for (auto next = line.begin(); next != line.end(); next++) {
    if (next == line.begin() || !isLower(*next, *(next - 1))) continue;
    const Bounds bounds = *next;
    auto to = std::upper_bound(line.begin(), next, bounds, isLower);
    std::move_backward(to, next, next + 1);
    *to = bounds;
  }
}

void Compare(const Bounds& listener, const Bounds& other) {
  const bool areNear = (other.low.x <= listener.high.x) & (listener.low.x <= other.high.x) &
                       (other.low.y <= listener.high.y) & (listener.low.y <= other.high.y);
  if (!areNear || !(listener.wants & other.kind) || listener.slot == other.slot) return;
  if (IsTouching(listener.slot, other.slot)) return;
  const Slot &a = slots[listener.slot], &b = slots[other.slot];
  const float time = TouchTime(a.area.half + b.area.half, a.area.radius + b.area.radius, a.before - b.before,
                               a.area.center - b.area.center);
  if (time <= 1) Note(begins, time, listener.slot, other.slot);
}

// Shots listen and nobody listens to them, so listeners lie on a line of their own and are not held against their like.
// Only neighbours can touch.
void FindBegins() {
  static std::vector<Bounds> listeners;
  listeners.clear();
  uint64_t wanted = 0;
  float tallest = 0;
  for (const Bounds& each : line) {
    if (!each.wants) continue;
    listeners.push_back(each);
    wanted |= each.wants;
    tallest = std::max(tallest, each.high.y - each.low.y);
  }
  constexpr float kSpare = 0.01f;  // world units, for what rounding takes
  auto first = listeners.begin();
  for (const Bounds& other : line) {
    if (!(other.kind & wanted)) continue;
    while (first != listeners.end() && first->low.y + tallest + kSpare < other.low.y) first++;
    for (auto it = first; it != listeners.end() && it->low.y <= other.high.y; it++) Compare(*it, other);
  }
}

void FindEnds(int listener) {
  const Slot& slot = slots[listener];
  for (size_t word = 0; word < slot.touching.size(); word++)
    for (uint64_t bits = slot.touching[word]; bits; bits &= bits - 1) {
      int other = static_cast<int>(word) * 64 + std::countr_zero(bits);
      if (Touch(slot.area, slots[other].area)) continue;
      SetTouching(listener, other, false);
      Note(ends, 0, listener, other);
    }
}

template <class F>
void Tell(int listener, F call) {
  Component* component = slots[listener].listener;
  if (!component || !component->IsLive()) return;
  try {
    call(*slots[listener].told);
  } catch (...) {
    ReportFailure("touch", component);
  }
}

// Who is told may switch colliders off; what that ends waits for the next step.
void TellEnds() {
  std::sort(ends.begin(), ends.end());
  size_t count = ends.size();
  for (size_t i = 0; i < count; i++) {
    StateChange end = ends[i];
    if (end.collider && IsSame(end.listener, end.listenerSince))
      Tell(end.listener, [&](TouchListener& told) { told.TouchEnds(*end.collider); });
  }
  ends.erase(ends.begin(), ends.begin() + count);
}

void TellBegins() {
  std::sort(begins.begin(), begins.end());
  for (const StateChange& begin : begins) {
    if (!IsSame(begin.listener, begin.listenerSince) || !IsSame(begin.other, begin.otherSince)) continue;
    SetTouching(begin.listener, begin.other, true);
    Tell(begin.listener, [&](TouchListener& told) { told.TouchBegins(*begin.collider); });
  }
  begins.clear();
}

// What is found is ordered by a number, and equals by when they were switched on.
template <class F>
void Search(std::vector<Collider*>& found, F order) {
  static std::vector<std::tuple<float, uint32_t, Collider*>> hits;
  hits.clear();
  for (const Slot& slot : slots)
    if (slot.collider)
      if (float place = order(AreaOf(*slot.collider)); place < kNever)
        hits.push_back({place, slot.since, slot.collider});
  std::sort(hits.begin(), hits.end());
  found.clear();
  for (auto& hit : hits) found.push_back(std::get<2>(hit));
}

}  // namespace

bool Collider::Contains(Vec2 world) const { return Touch(AreaOf(*this), {world}); }
bool Collider::Touches(const Collider& other) const { return Touch(AreaOf(*this), AreaOf(other)); }

void Collider::WhenEnabled() { slot_ = SwitchOn(this); }
void Collider::WhenDisabled() { SwitchOff(slot_); }

void Triggers::Step() {
  std::erase_if(line, [](const Bounds& bounds) { return !IsSame(bounds.slot, bounds.since); });
  for (Bounds& bounds : line) {
    if (bounds.fresh) Welcome(bounds);
    Locate(bounds);
  }
  SortLine();
  FindBegins();  // first: the way out of one begins inside it and is no new touch
  for (const Bounds& one : line)
    if (one.wants) FindEnds(one.slot);
  TellEnds();
  TellBegins();
}

void Triggers::AtPoint(Vec2 world, std::vector<Collider*>& found) { InCircle(world, 0, found); }

void Triggers::InCircle(Vec2 center, float radius, std::vector<Collider*>& found) {
  Search(found, [&](const Area& area) { return Touch(area, {center, {}, radius}) ? 0 : kNever; });
}

void Triggers::AlongCircle(Vec2 from, Vec2 to, float radius, std::vector<Collider*>& found) {
  Search(found, [&](const Area& area) {
    return TouchTime(area.half, area.radius + radius, from - area.center, to - area.center);
  });
}

}  // namespace engine
