#include "engine/Triggers.h"

#include <array>
#include <bit>
#include <tuple>

#include "engine/Fields.h"

namespace engine {

FIELDS(Collider, Component, radius, size, offset, still)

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
  Vec2 way = to - from;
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
  Vec2 toCorner = Vec2{std::copysign(half.x, at.x), std::copysign(half.y, at.y)} - from;
  float length = way.LengthSquared(), along = Dot(toCorner, way);
  float under = along * along - length * (toCorner.LengthSquared() - radius * radius);
  if (under < 0 || along < 0) return kNever;
  float time = (along - std::sqrt(under)) / length;
  return time <= 1 ? time : kNever;
}

// The world is covered with lines of columns and rows, which repeat after 32. Two colliders can only touch when they
// share a column and a row.
constexpr float kLineWidth = 1;  // world units
uint32_t LinesBetween(float from, float to) {
  auto line = [](float at) {
    int whole = static_cast<int>(at / kLineWidth);
    return whole - (whole > at / kLineWidth);
  };
  int first = line(from), count = line(to) - first + 1;
  if (count < 1 || count > 31) return ~0u;
  return std::rotl((1u << count) - 1, first & 31);
}

struct Slot {
  Collider* collider = nullptr;   // null when nobody has it
  uint32_t since = 0;             // grows with each collider that is switched on
  Area area;
  Vec2 before;                    // the centre one step ago, of one that listens
  uint32_t columns = 0, rows = 0;
  Ref<Component> listener;
  TouchListener* told = nullptr;  // the same component
};

// Up to 64 slots, a bit for each.
struct Block {
  std::array<uint64_t, 32> columns{}, rows{};
  uint64_t moving = 0, fresh = 0, listening = 0;
  std::vector<uint64_t> touching;  // for each slot of all blocks: whom of this block it was told to touch
};

struct Begin {
  float time;
  int listener, other;
  uint32_t listenerSince, otherSince;
};
struct End {
  int listener;
  uint32_t listenerSince;
  Ref<Collider> other;  // may be off by now
};

std::vector<Slot> slots;
std::vector<int> freeSlots;
std::vector<Block> blocks;
std::vector<Begin> begins;
std::vector<End> ends;
uint32_t switchedOn = 0;

Block& BlockOf(int slot) { return blocks[slot / 64]; }
uint64_t BitOf(int slot) { return uint64_t{1} << slot % 64; }
template <class F>
void EachBit(uint64_t bits, F visit) {
  for (; bits; bits &= bits - 1) visit(std::countr_zero(bits));
}
template <class F>
void EachSlot(uint64_t Block::* kind, F visit) {
  for (size_t b = 0; b < blocks.size(); b++)
    EachBit(blocks[b].*kind, [&](int bit) { visit(static_cast<int>(b) * 64 + bit); });
}

int SwitchOn(Collider* collider) {
  if (freeSlots.empty()) {
    int first = static_cast<int>(slots.size());
    slots.resize(first + 64);
    blocks.emplace_back();
    for (Block& block : blocks) block.touching.resize(slots.size());
    for (int i = first + 63; i >= first; i--) freeSlots.push_back(i);
  }
  int index = freeSlots.back();
  freeSlots.pop_back();
  slots[index].collider = collider;
  slots[index].since = ++switchedOn;
  BlockOf(index).fresh |= BitOf(index);
  return index;
}

void SetLines(int index, uint32_t columns, uint32_t rows) {
  Slot& slot = slots[index];
  Block& block = BlockOf(index);
  EachBit(slot.columns ^ columns, [&](int line) { block.columns[line] ^= BitOf(index); });
  EachBit(slot.rows ^ rows, [&](int line) { block.rows[line] ^= BitOf(index); });
  slot.columns = columns;
  slot.rows = rows;
}

void SwitchOff(int index) {
  Slot& slot = slots[index];
  Block& block = BlockOf(index);
  uint64_t bit = BitOf(index);
  for (size_t i = 0; i < slots.size(); i++) {
    if (!(block.touching[i] & bit)) continue;
    block.touching[i] &= ~bit;
    ends.push_back({static_cast<int>(i), slots[i].since, slot.collider});
  }
  for (Block& b : blocks) b.touching[index] = 0;
  SetLines(index, 0, 0);
  for (uint64_t Block::* kind : {&Block::moving, &Block::fresh, &Block::listening}) block.*kind &= ~bit;
  slot.collider = nullptr;
  freeSlots.push_back(index);
}

// Only who listens is followed along its way: a fighter that is put elsewhere touches nothing in between.
void Locate(int index) {
  Slot& slot = slots[index];
  Vec2 before = slot.area.center;
  slot.area = AreaOf(*slot.collider);
  Vec2 now = slot.area.center, reach = slot.area.half + Vec2{slot.area.radius, slot.area.radius};
  slot.before = slot.told && !(BlockOf(index).fresh & BitOf(index)) ? before : now;
  SetLines(index, LinesBetween(std::min(now.x, slot.before.x) - reach.x, std::max(now.x, slot.before.x) + reach.x),
           LinesBetween(std::min(now.y, slot.before.y) - reach.y, std::max(now.y, slot.before.y) + reach.y));
}

void Welcome(int index) {
  Slot& slot = slots[index];
  slot.told = slot.collider->Get<TouchListener>();
  slot.listener = dynamic_cast<Component*>(slot.told);
  if (slot.told) BlockOf(index).listening |= BitOf(index);
  if (!slot.collider->still) BlockOf(index).moving |= BitOf(index);
  Locate(index);
}

// Notes whom a listener has touched or let go since the last step.
void Compare(int index) {
  const Slot& slot = slots[index];
  bool resting = !((BlockOf(index).moving | BlockOf(index).fresh) & BitOf(index));
  for (size_t b = 0; b < blocks.size(); b++) {
    Block& block = blocks[b];
    uint64_t columns = 0, rows = 0;
    EachBit(slot.columns, [&](int line) { columns |= block.columns[line]; });
    EachBit(slot.rows, [&](int line) { rows |= block.rows[line]; });
    uint64_t touching = block.touching[index], near = columns & rows & ~touching;
    if (resting) near &= block.moving | block.fresh;
    if (b == static_cast<size_t>(index) / 64) near &= ~BitOf(index);
    EachBit(near, [&](int bit) {
      int other = static_cast<int>(b) * 64 + bit;
      const Slot& o = slots[other];
      float time = TouchTime(slot.area.half + o.area.half, slot.area.radius + o.area.radius, slot.before - o.before,
                             slot.area.center - o.area.center);
      if (time <= 1) begins.push_back({time, index, other, slot.since, o.since});
    });
    EachBit(touching, [&](int bit) {
      const Slot& o = slots[b * 64 + bit];
      if (Touch(slot.area, o.area)) return;
      block.touching[index] &= ~(uint64_t{1} << bit);
      ends.push_back({index, slot.since, o.collider});
    });
  }
}

bool IsSame(int slot, uint32_t since) { return slots[slot].collider && slots[slot].since == since; }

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

// Walks by index: who is told may switch colliders off, whose ends then wait for the next step.
void TellEnds() {
  size_t count = ends.size();
  for (size_t i = 0; i < count; i++) {
    End end = ends[i];
    if (end.other && IsSame(end.listener, end.listenerSince))
      Tell(end.listener, [&](TouchListener& told) { told.TouchEnds(*end.other); });
  }
  ends.erase(ends.begin(), ends.begin() + count);
}

void TellBegins() {
  std::sort(begins.begin(), begins.end(), [](const Begin& a, const Begin& b) {
    return std::tie(a.time, a.listenerSince, a.otherSince) < std::tie(b.time, b.listenerSince, b.otherSince);
  });
  for (const Begin& begin : begins) {
    if (!IsSame(begin.listener, begin.listenerSince) || !IsSame(begin.other, begin.otherSince)) continue;
    BlockOf(begin.other).touching[begin.listener] |= BitOf(begin.other);
    Tell(begin.listener, [&](TouchListener& told) { told.TouchBegins(*slots[begin.other].collider); });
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
      if (float place = order(AreaOf(*slot.collider)); place < kNever) hits.push_back({place, slot.since, slot.collider});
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
  EachSlot(&Block::moving, Locate);
  EachSlot(&Block::fresh, Welcome);
  EachSlot(&Block::listening, Compare);
  for (Block& block : blocks) block.fresh = 0;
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
