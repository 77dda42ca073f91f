/*
 * Changes values over time and calls back when that is done. Make puts a tween into two places: an
 * Active in `running`, walked every frame, and a Detail, found through an id that also holds a
 * generation, so that a handle to an ended tween finds nothing. RunTweens ends those whose target
 * has a new life, moves the simplest ones itself and hands the others to Advance, which goes
 * through delay, start value, legs and easing to Show. Ending frees the Detail at once, but the
 * Active stays as a gap until CloseGaps. Setters and callbacks may make or end tweens, so
 * references don't outlive them.
 */
#include "engine/core/Tween.h"

#include <algorithm>

#include "engine/core/Life.h"
#include "engine/platform/Services.h"

namespace engine {
namespace {

// WorldPlace to Path must stay together: Current takes the target for a SceneObject in just that
// range.
enum class Kind : uint8_t {
  Value2,  // two floats at `value`
  Value1,  // one float
  Value4,  // a colour
  WorldPlace,
  WorldX,
  WorldY,
  WorldTurn,
  Path,
  Set,    // only a setter is called
  Swing,  // away from two floats at `value` and back
  Call    // nothing changes: a delayed call
};

// What every frame touches, packed; the rest stands in a Detail.
struct Active {
  void* value;
  Entity* target;
  // Once the target's mark shows another number, the tween is ended without touching `value`,
  // which may point into the target.
  uint32_t life;            // the target's when it was made
  uint32_t detail;          // its place in `details`
  float elapsed, duration;  // of the running leg: all of an endless one would outgrow a float
  Vec2 from, change;
  SceneObject* about;  // the object whose tweens it counts among
  Kind kind;
  Ease ease;
  bool simple : 1;  // nothing but `value = from + change * eased`
  bool real : 1;
  // Its Detail may already serve another tween, so nothing may be read through `detail` any more.
  bool ended : 1;
  bool paused : 1;
};

struct Detail {
  // Goes up when a tween takes the place and again when it leaves, so it is odd while in use: 1
  // for the first tween, 2 when free, 3 for the second.
  uint32_t generation = 0;
  uint32_t place = 0;  // in `running`
  float delay = 0;
  // A negative `repeats` means endless.
  int repeats = 1, leg = 0;  // how many legs, and how many of them are over
  Loop loop = Loop::Restart;
  bool started = false, relative = false, turnAlong = false, hasCurve = false;
  Color colorFrom, colorTo;
  Vec2 to;
  int swings = 0;
  std::vector<Vec2> path;  // smooth: through its points; straight: from one to the next
  bool straight = false, bezier = false;
  Curve curve;
  Callback<> then;
  Callback<float> setFloat;
  Callback<Vec2> setVec2;
  Callback<Color> setColor;
};

constexpr float kMoment = 1e-4f;  // seconds; what takes no longer, or isn't a number, happens at once
constexpr size_t kUsualPath = 4;  // points; any tween's memory may later serve one that follows a path

std::vector<Active> running;  // in the order in which they were made
std::vector<Detail> details;
std::vector<uint32_t> freeDetails;
bool advancing = false;

uint64_t IdOf(uint32_t detail) { return uint64_t(details[detail].generation) << 32 | detail; }

// The low half of an id is the place of the Detail, the high half its generation. A place that was
// freed or given to another tween has moved on, so an old id yields null.
Active* Find(uint64_t id) {
  auto index = static_cast<uint32_t>(id);
  if (!id || index >= details.size() || details[index].generation != id >> 32) return nullptr;
  Active& r = running[details[index].place];
  return r.ended ? nullptr : &r;
}

SceneObject* ObjectOf(Entity* entity) {
  if (auto* component = dynamic_cast<Component*>(entity)) return component->object;
  return dynamic_cast<SceneObject*>(entity);
}

// The reference holds only until the next Make, which may move `running`; the same goes for
// references into `details`. The tween does nothing before RunTweens reaches it, which leaves time
// to describe it through its handle.
Active& Make(Kind kind, Entity* target, SceneObject* about, void* value, Vec2 to, float seconds) {
  uint32_t index;
  if (freeDetails.empty()) {
    index = static_cast<uint32_t>(details.size());
    details.emplace_back().path.reserve(kUsualPath);
  } else {
    index = freeDetails.back();
    freeDetails.pop_back();
  }
  Detail& d = details[index];
  d.generation++;
  d.place = static_cast<uint32_t>(running.size());
  d.to = to;
  Active r{value,
           target,
           target ? target->Mark().life : 0,
           index,
           0,
           seconds > kMoment ? seconds : 0,
           {},
           {},
           about,
           kind,
           Ease::OutQuad,
           false,
           false,
           false,
           false};
  running.push_back(r);
  return running.back();
}

// Resets all but the generation and the memory of the path. The callbacks are destroyed here, so
// one that is to be called must be copied first.
void Free(Active& r) {
  Detail& d = details[r.detail];
  std::vector<Vec2> path = std::move(d.path);  // keeps its memory
  path.clear();
  uint32_t generation = d.generation + 1;
  d = Detail{};
  d.generation = generation;
  d.path = std::move(path);
  freeDetails.push_back(r.detail);
}

void End(Active& r) {
  // Freeing twice would put the same place into `freeDetails` twice, and two tweens would then
  // share it.
  if (r.ended) return;
  r.ended = true;
  Free(r);
}

// Kinds that change a single number keep it in x, also WorldY.
Vec2 Current(const Active& r) {
  auto* object = static_cast<SceneObject*>(r.kind >= Kind::WorldPlace && r.kind <= Kind::Path ? r.target : nullptr);
  switch (r.kind) {
    case Kind::Value2:
    case Kind::Swing: return *static_cast<Vec2*>(r.value);
    case Kind::Value1: return {*static_cast<float*>(r.value), 0};
    case Kind::WorldPlace:
    case Kind::Path: return object->Position();
    case Kind::WorldX: return {object->Position().x, 0};
    case Kind::WorldY: return {object->Position().y, 0};
    case Kind::WorldTurn: return {object->Rotation(), 0};
    default: return r.from;
  }
}

// Takes the start value at the moment in which it first advances.
void Begin(Active& r, Detail& d) {
  d.started = true;
  if (r.kind == Kind::Value4) d.colorFrom = *static_cast<Color*>(r.value);
  if (r.kind == Kind::Call || r.kind == Kind::Value4) return;
  r.from = Current(r);
  // A world turn goes by DeltaAngle instead of the plain difference. For a swing, `to` holds its
  // strength, which is an offset from the start already.
  if (r.kind == Kind::WorldTurn) r.change = {DeltaAngle(r.from.x, d.to.x), 0};
  else if (r.kind == Kind::Swing || d.relative) r.change = d.to;
  else r.change = d.to - r.from;
  // The caller gives only the points after the start. With it in front, the three points of a
  // Bezier curve become the four that PathPoint reads.
  if (r.kind == Kind::Path) d.path.insert(d.path.begin(), r.from);
  // The short way in RunTweens knows neither legs nor curves, so only a tween without them may
  // take it.
  r.simple = r.kind == Kind::Value2 && d.repeats == 1 && !d.hasCurve;
}

// Every stretch between two points gets the same share of time, however long it is. With 5 points,
// t = 0.6 gives along = 2.4: the stretch from p[2] to p[3], at u = 0.4. It needs at least two
// points, the start included.
Vec2 CatmullRom(const std::vector<Vec2>& p, float t) {
  int last = static_cast<int>(p.size()) - 1;
  float along = t * last;
  // At t = 1 this keeps to the last stretch with u = 1. An ease that overshoots gives a u outside
  // 0 to 1 and so runs on past the end of the curve.
  int i = std::clamp(static_cast<int>(along), 0, last - 1);
  float u = along - i;
  Vec2 b = p[i], c = p[i + 1];
  // The first and the last stretch lack a neighbour, so one is mirrored from the two points at
  // hand.
  Vec2 a = i > 0 ? p[i - 1] : b * 2 - c, d = i + 2 <= last ? p[i + 2] : c * 2 - b;
  return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (b * 3 - a - c * 3 + d) * (u * u * u)) * 0.5f;
}

Vec2 AlongStraight(const std::vector<Vec2>& p, float t) {
  float whole = 0;
  for (size_t i = 1; i < p.size(); i++) whole += Distance(p[i - 1], p[i]);
  float left = t * whole;
  for (size_t i = 1; i < p.size(); i++) {
    float leg = Distance(p[i - 1], p[i]);
    // The last leg takes whatever is left, so rounding can't run off the list. A leg without
    // length would divide by zero.
    if (left <= leg || i + 1 == p.size()) return leg > 0 ? Lerp(p[i - 1], p[i], left / leg) : p[i];
    left -= leg;
  }
  return p.back();
}

Vec2 PathPoint(const Detail& d, float t) {
  if (d.bezier) {
    float u = 1 - t;
    return d.path[0] * (u * u * u) + d.path[1] * (3 * u * u * t) + d.path[2] * (3 * u * t * t) +
           d.path[3] * (t * t * t);
  }
  return d.straight ? AlongStraight(d.path, t) : CatmullRom(d.path, t);
}

// Sets what lies at part `t` of the way, already eased.
void Show(Active& r, Detail& d, float t) {
  Vec2 value = r.from + r.change * t;
  auto* object = static_cast<SceneObject*>(r.target);
  switch (r.kind) {
    case Kind::Value2: *static_cast<Vec2*>(r.value) = value; break;
    case Kind::Value1: *static_cast<float*>(r.value) = value.x; break;
    case Kind::Value4: *static_cast<Color*>(r.value) = Lerp(d.colorFrom, d.colorTo, t); break;
    case Kind::WorldPlace: object->SetPosition(value); break;
    case Kind::WorldX: object->SetPosition({value.x, object->Position().y}); break;
    case Kind::WorldY: object->SetPosition({object->Position().x, value.x}); break;
    case Kind::WorldTurn: object->SetRotation(value.x); break;
    case Kind::Path: {
      Vec2 before = object->Position(), now = PathPoint(d, t);
      object->SetPosition(now);
      // The direction comes from the distance really moved; in a tiny step it would mean nothing,
      // so the old rotation stays. Angles count from straight up.
      if (d.turnAlong && Distance(before, now) > 1e-4f) object->SetRotation(SignedAngle({0, 1}, now - before));
      break;
    }
    // The sine gives the swings and 1 - t lets them die down, so it ends where it began. With 2
    // swings it stands at 0.75 of the strength at t = 0.25 and at -0.25 at t = 0.75.
    case Kind::Swing:
      *static_cast<Vec2*>(r.value) = r.from + r.change * (std::sin(t * kPi * d.swings) * (1 - t));
      break;
    case Kind::Set:
      // Called through a copy: the setter may end this very tween, which resets the Detail, or
      // make new ones, which may move it.
      if (d.setFloat) Callback<float>(d.setFloat).Try("tween", value.x);
      else if (d.setVec2) Callback<Vec2>(d.setVec2).Try("tween", value);
      else if (d.setColor) Callback<Color>(d.setColor).Try("tween", Lerp(d.colorFrom, d.colorTo, t));
      break;
    case Kind::Call: break;
  }
}

// Turns the part of a leg into what Show expects. An odd Yoyo leg runs the same easing backwards:
// a quarter into it gives the eased value of 0.75. Incremental adds the legs that are over, so the
// middle of leg 2 with linear easing gives 2.5 times the change. Swings ignore ease and curve.
float LegPart(const Active& r, const Detail& d, float part, int leg) {
  bool back = d.loop == Loop::Yoyo && leg % 2;
  if (r.kind == Kind::Swing) return back ? 1 - part : part;
  float eased = d.hasCurve ? d.curve.At(back ? 1 - part : part) : Eased(r.ease, back ? 1 - part : part);
  return d.loop == Loop::Incremental ? eased + leg : eased;
}

// Ends it and then calls back: the callback may start others or look whether this one still runs.
void Finish(size_t i) {
  Detail& d = details[running[i].detail];
  Callback<> then = d.then;
  End(running[i]);
  then.Try("tween end");
}

void Advance(size_t i, float seconds) {
  Active& r = running[i];
  Detail& d = details[r.detail];
  if (d.delay > 0) {
    d.delay -= seconds;
    if (d.delay > 0) return;
    // What the step has left after the delay counts for the tween: with 0.03 to wait and a step of
    // 0.05, it advances by 0.02.
    seconds = -d.delay;
    d.delay = 0;
  }
  // Only after the delay, so it starts from the value of that moment and not from the one when it
  // was made.
  if (!d.started) Begin(r, d);
  r.elapsed += seconds;
  // One step may finish several legs: with a duration of 0.5, an elapsed time of 1.3 makes 2 legs
  // and leaves 0.3.
  const int legs = r.duration > 0 ? static_cast<int>(r.elapsed / r.duration) : 0;
  r.elapsed -= legs * r.duration;
  d.leg += legs;
  // A duration of 0 ends it at once, whatever the number of repeats, unless it is endless.
  const bool over = d.repeats >= 0 && (d.leg >= d.repeats || r.duration == 0);
  // The last picture is the end of the last leg, not the start of one after it. For a Yoyo with 2
  // repeats that is leg 1 at part 1, which LegPart turns back into 0: the start value.
  const int leg = over ? std::max(d.repeats - 1, 0) : d.leg;
  const float part = over || r.duration == 0 ? 1 : std::clamp(r.elapsed / r.duration, 0.0f, 1.0f);
  // Taken before Show, since a setter may leave `r` and `d` dangling. Afterwards only the id and
  // the index are used, and a tween that its setter killed doesn't call back.
  const uint64_t id = IdOf(r.detail);
  Show(r, d, LegPart(r, d, part, leg));
  if (over && Find(id)) Finish(i);
}

// Keeps the order and corrects `place`, without which ids would lead to the wrong tween. It must
// not run while RunTweens walks the list by index.
void CloseGaps() {
  size_t to = 0;
  for (Active& r : running) {
    if (r.ended) continue;
    if (&running[to] != &r) running[to] = r;
    details[r.detail].place = static_cast<uint32_t>(to++);
  }
  running.resize(to);
}

void CompleteAt(size_t i) {
  Active& r = running[i];
  Detail& d = details[r.detail];
  // An endless one has no last value to jump to, so it just ends, without its callback.
  if (d.repeats < 0) return End(r);
  uint64_t id = IdOf(r.detail);
  if (r.target && Entity::MarkOf(r.target).life != r.life) return End(r);
  // A tween that is still waiting out its delay has no start value yet.
  if (!d.started) Begin(r, d);
  int leg = std::max(d.repeats - 1, 0);
  Show(running[i], details[running[i].detail], LegPart(running[i], details[running[i].detail], 1, leg));
  if (Find(id)) Finish(i);
}

Tween Handle(const Active& r) { return Tween(IdOf(r.detail)); }

template <class Set, class V>
Tween MakeSetter(Entity* owner, V from, V to, float seconds, Set Detail::*slot, Set set) {
  Active& r = Make(Kind::Set, owner, ObjectOf(owner), nullptr, {}, seconds);
  Detail& d = details[r.detail];
  d.*slot = std::move(set);
  // The start value is given, so Begin is skipped, and with it whatever Relative would change.
  d.started = true;
  if constexpr (std::is_same_v<V, Color>) d.colorFrom = from, d.colorTo = to;
  else if constexpr (std::is_same_v<V, Vec2>) r.from = from, r.change = to - from;
  else r.from = {from, 0}, r.change = {to - from, 0};
  return Handle(r);
}

// The strength travels as `to`, which Begin takes for the change without subtracting the start.
Tween MakeSwing(SceneObject* object, Vec2* value, Vec2 strength, float seconds, int swings) {
  Active& r = Make(Kind::Swing, object, object, value, strength, seconds);
  details[r.detail].swings = std::max(swings, 1);
  return Handle(r).With(Ease::Linear);
}

}  // namespace

float Eased(Ease ease, float t) {
  // The other two shapes come from the one that starts slowly: `out` mirrors it, `both` puts a
  // half of each together. InOutQuad at 0.25 is 0.5 squared, halved: 0.125.
  auto out = [](float t, auto in) { return 1 - in(1 - t); };
  auto both = [](float t, auto in) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; };
  auto quad = [](float t) { return t * t; };
  auto cubic = [](float t) { return t * t * t; };
  auto quint = [](float t) { return t * t * t * t * t; };
  auto sine = [](float t) { return 1 - std::cos(t * kPi / 2); };
  // The formula gives 2 to the power of -10 at 0, so the start is set to exactly 0 to avoid a
  // small jump.
  auto expo = [](float t) { return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1)); };
  // Dips below 0 first, to about -0.09 at t = 0.5, so values pass beyond their start or goal on
  // purpose.
  auto back = [](float t) { return t * t * (2.70158f * t - 1.70158f); };
  switch (ease) {
    case Ease::Linear: return t;
    case Ease::OutQuad: return t * (2 - t);
    case Ease::InQuad: return quad(t);
    case Ease::InOutQuad: return both(t, quad);
    case Ease::InCubic: return cubic(t);
    case Ease::OutCubic: return out(t, cubic);
    case Ease::InOutCubic: return both(t, cubic);
    case Ease::InSine: return sine(t);
    case Ease::OutSine: return out(t, sine);
    case Ease::InOutSine: return both(t, sine);
    case Ease::InQuint: return quint(t);
    case Ease::OutQuint: return out(t, quint);
    case Ease::InOutQuint: return both(t, quint);
    case Ease::InExpo: return t >= 1 ? 1 : expo(t);
    case Ease::OutExpo: return t <= 0 ? 0 : out(t, expo);
    case Ease::InBack: return back(t);
    case Ease::OutBack: return out(t, back);
    case Ease::InOutBack: return both(t, back);
    case Ease::InFlash: return quad(t);
  }
  return t;
}

// Expects the points by rising x. Outside of them the first or last y holds, and without points
// the curve is a straight line. With (0, 0), (0.5, 1) and (1, 0), t = 0.25 gives 0.5.
float Curve::At(float t) const {
  if (points.empty()) return t;
  if (t <= points.front().x) return points.front().y;
  for (size_t i = 1; i < points.size(); i++)
    if (t <= points[i].x) {
      float span = points[i].x - points[i - 1].x;
      return span > 0 ? Lerp(points[i - 1].y, points[i].y, (t - points[i - 1].x) / span) : points[i].y;
    }
  return points.back().y;
}

void Life::RunTweens() {
  advancing = true;
  bool gaps = false;
  // Tweens made by callbacks during the pass lie past `n` and begin in the next one.
  for (size_t i = 0, n = running.size(); i < n; i++) {
    Active& r = running[i];
    // Must come before anything is written, as `value` may point into the target.
    if (!r.ended && r.target && Entity::MarkOf(r.target).life != r.life) End(r);
    if (r.ended) {
      gaps = true;
      continue;
    }
    float seconds = r.real ? Time::realDelta : Time::delta;
    if (r.paused || seconds == 0) continue;
    // The step that would reach the end goes to Advance, which shows the exact goal and calls
    // back.
    if (r.simple && r.elapsed + seconds < r.duration) {
      r.elapsed += seconds;
      float t = r.elapsed / r.duration;
      t = r.ease == Ease::OutQuad ? t * (2 - t) : Eased(r.ease, t);
      *static_cast<Vec2*>(r.value) = r.from + r.change * t;
      continue;
    }
    Advance(i, seconds);
    // Read afresh through the index, because callbacks may have moved the list and left `r`
    // dangling.
    gaps |= running[i].ended;
  }
  advancing = false;
  if (gaps) CloseGaps();
}

void Life::ClearTweens() {
  KillAllTweens();
  // When a callback calls this in the middle of RunTweens, the gaps are left for that pass to
  // close.
  if (!advancing) CloseGaps();
}

// ---- Describing and ending

Tween& Tween::With(Ease ease) {
  if (Active* r = Find(id_)) r->ease = ease;
  return *this;
}
Tween& Tween::With(const Curve& curve) {
  if (Active* r = Find(id_)) {
    details[r->detail].curve = curve;
    details[r->detail].hasCurve = true;
  }
  return *this;
}
Tween& Tween::Delay(float seconds) {
  if (Active* r = Find(id_)) details[r->detail].delay = seconds;
  return *this;
}
Tween& Tween::Real(bool real) {
  if (Active* r = Find(id_)) r->real = real;
  return *this;
}
Tween& Tween::Repeat(int times, Loop kind) {
  if (Active* r = Find(id_)) {
    details[r->detail].repeats = times;
    details[r->detail].loop = kind;
    // It may have begun as a simple one, and the short way would ignore the repeats.
    r->simple = false;
  }
  return *this;
}
Tween& Tween::Relative() {
  // Read once, in Begin, so it has to be set before the tween first advances.
  if (Active* r = Find(id_)) details[r->detail].relative = true;
  return *this;
}
// Replaces an earlier callback. It is called when the tween runs out or is completed, but not when
// it is killed or its target is gone.
Tween& Tween::Then(Callback<> call) {
  if (Active* r = Find(id_)) details[r->detail].then = std::move(call);
  return *this;
}
// The value stays where it is at this moment.
void Tween::Kill() {
  if (Active* r = Find(id_)) End(*r);
}
void Tween::Complete() {
  if (Active* r = Find(id_)) CompleteAt(r - running.data());
}
void Tween::SetPaused(bool paused) {
  if (Active* r = Find(id_)) r->paused = paused;
}
// One that waits out its delay counts as running, a paused one doesn't.
bool Tween::Running() const {
  auto* r = Find(id_);
  return r && !r->paused;
}
bool Tween::Exists() const { return Find(id_) != nullptr; }

// ---- What can change

Tween Move(SceneObject* o, Vec2 to, float seconds) {
  // Without a parent the local position is the world position, and as a Value2 the tween can go
  // the short way.
  if (!o->parent()) return MoveLocal(o, to, seconds);
  return Handle(Make(Kind::WorldPlace, o, o, nullptr, to, seconds));
}
// Show reads the other axis anew each time, so a MoveX and a MoveY can run on the same object
// together.
Tween MoveX(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::WorldX, o, o, nullptr, {to, 0}, seconds));
}
Tween MoveY(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::WorldY, o, o, nullptr, {to, 0}, seconds));
}
Tween MoveLocal(SceneObject* o, Vec2 to, float seconds) {
  return Handle(Make(Kind::Value2, o, o, &o->local.position, to, seconds));
}
Tween MoveLocalX(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::Value1, o, o, &o->local.position.x, {to, 0}, seconds));
}
Tween MoveLocalY(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::Value1, o, o, &o->local.position.y, {to, 0}, seconds));
}
Tween Scale(SceneObject* o, Vec2 to, float seconds) {
  return Handle(Make(Kind::Value2, o, o, &o->local.scale, to, seconds));
}
// Goes by the plain difference: from 350 to 10 it turns back by 340 degrees. TurnTo goes by
// DeltaAngle instead.
Tween Turn(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::Value1, o, o, &o->local.rotation, {to, 0}, seconds));
}
Tween TurnTo(SceneObject* o, float to, float seconds) {
  return Handle(Make(Kind::WorldTurn, o, o, nullptr, {to, 0}, seconds));
}

Tween MoveAlong(SceneObject* o, std::initializer_list<Vec2> points, float seconds, bool turn, bool straight) {
  Active& r = Make(Kind::Path, o, o, nullptr, {}, seconds);
  Detail& d = details[r.detail];
  d.path.assign(points);
  d.turnAlong = turn;
  d.straight = straight;
  return Handle(r).With(Ease::Linear);
}
Tween MoveBezier(SceneObject* o, Vec2 control1, Vec2 control2, Vec2 to, float seconds) {
  Active& r = Make(Kind::Path, o, o, nullptr, {}, seconds);
  details[r.detail].path = {control1, control2, to};
  details[r.detail].bezier = true;
  return Handle(r);
}

Tween PunchPosition(SceneObject* o, Vec2 strength, float seconds, int swings) {
  return MakeSwing(o, &o->local.position, strength, seconds, swings);
}
Tween PunchScale(SceneObject* o, float strength, float seconds, int swings) {
  return MakeSwing(o, &o->local.scale, {strength, strength}, seconds, swings);
}
Tween ShakePosition(SceneObject* o, Vec2 strength, float seconds, int swings) {
  return MakeSwing(o, &o->local.position, strength, seconds, swings);
}
Tween ShakeRotation(SceneObject* o, float degrees, float seconds, int swings) {
  // The resting angle is read now and not when the tween first advances, so a delay doesn't change
  // where it swings around.
  float rest = o->local.rotation;
  LifeRef<SceneObject> object = o;
  return Change(o, 0.0f, 1.0f, seconds, Callback<float>([=](float t) {
                  object->local.rotation = rest + degrees * std::sin(t * kPi * swings) * (1 - t);
                }))
      .With(Ease::Linear);
}

Tween Change(Entity* owner, float from, float to, float seconds, Callback<float> set) {
  return MakeSetter(owner, from, to, seconds, &Detail::setFloat, std::move(set));
}
Tween Change(Entity* owner, Vec2 from, Vec2 to, float seconds, Callback<Vec2> set) {
  return MakeSetter(owner, from, to, seconds, &Detail::setVec2, std::move(set));
}
Tween Change(Entity* owner, Color from, Color to, float seconds, Callback<Color> set) {
  return MakeSetter(owner, from, to, seconds, &Detail::setColor, std::move(set));
}
// `value` must stay valid for as long as the owner keeps its life, which is all that is checked
// before writing.
Tween Change(Entity* owner, float* value, float to, float seconds) {
  return Handle(Make(Kind::Value1, owner, ObjectOf(owner), value, {to, 0}, seconds));
}
Tween Change(Entity* owner, Vec2* value, Vec2 to, float seconds) {
  return Handle(Make(Kind::Value2, owner, ObjectOf(owner), value, to, seconds));
}
Tween Change(Entity* owner, Color* value, Color to, float seconds) {
  Active& r = Make(Kind::Value4, owner, ObjectOf(owner), value, {}, seconds);
  details[r.detail].colorTo = to;
  return Handle(r);
}

Tween After(float seconds, Entity* owner, Callback<> call) {
  // It counts among no object's tweens, so KillTweens and CompleteTweens for the owner's object
  // pass it by, but it still ends with the owner's life. Without an owner nothing but its end or a
  // kill stops it.
  Active& r = Make(Kind::Call, owner, nullptr, nullptr, {}, seconds);
  // Goes on at time scale 0, unless Real(false) is called on the handle.
  r.real = true;
  return Handle(r).Then(std::move(call));
}

// Only marks them as ended; the entries leave the list in a later CloseGaps, so this may be called
// from a tween's callback.
void KillTweens(SceneObject* object) {
  for (size_t i = 0, n = running.size(); i < n; i++)
    if (running[i].about == object && !running[i].ended) End(running[i]);
}
void CompleteTweens(SceneObject* object) {
  // Callbacks may make new tweens for the same object; these lie past `n` and are left to run.
  for (size_t i = 0, n = running.size(); i < n; i++)
    if (running[i].about == object && !running[i].ended) CompleteAt(i);
}
void CompleteAllTweens() {
  for (size_t i = 0, n = running.size(); i < n; i++)
    if (!running[i].ended) CompleteAt(i);
}
void KillAllTweens() {
  for (Active& r : running) End(r);
}

}  // namespace engine
