/*
 * Plays lists of transitions that move, fade, colour or write parts of a scene object, and offers
 * a few short fades beside them. A player starts one tween per transition, running from 0 to 1,
 * and Advance turns that progress into numbers, which a table of read and write functions, indexed
 * by property, applies to the target. Only the first transition of the list carries the completion
 * callback, so Initialize has to sort the longest to the front before Play. Running tweens refer
 * to the list's elements, so the list must not change while they run.
 */
#include "framework/frames/Transitions.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <ranges>

#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"
#include "framework/core/RandomHelper.h"
#include "framework/frames/Frame.h"

namespace Vastel {

// The state of playing (target, start, started, tween) is left out of these fields; StartOne and
// Advance fill it.
RECORD(TweenTransition, property, motion, part, from, to, delay, duration, ease, cuver, speedBase, loops, loopType,
       snapping, vibrato, elasticity, randomness, fadeOut, scrambleMode, scrambleChars)
FIELDS(TransitionAnimation, Component, transitions, ignoreTimeScale, autoPlay, autoHide)
FIELDS(FrameTweenAnimation, TransitionAnimation)

void TweenValue::ReadFrom(const Json& json, Reading& reading) {
  // ResetState skips a `from` that was not given. A single number fills all four places, so 0.5
  // serves as alpha and also as an even scale of [0.5, 0.5].
  given = true;
  if (json.is_number()) return numbers.fill(json.get<float>());
  if (json.is_array()) return ReadValue(numbers, json, reading);
  ReadValue(text, json, reading);
  // A text that begins with # is kept as text and also read as a colour, because the property that
  // will use it is not known here.
  if (!text.starts_with('#')) return;
  Color color;
  ReadColor(color, json, reading);
  numbers = {color.r, color.g, color.b, color.a};
}

namespace {

using Numbers = std::array<float, 4>;

// How each property is read and written, in the order of TweenTransition::Property.
struct PropertyAccess {
  // TimeAtSpeed measures only these; Advance computes all four and lets the writer take what it
  // needs.
  size_t count;  // of its numbers
  Numbers (*read)(SceneObject&);
  void (*write)(SceneObject&, const Numbers&);
};

template <class T>
T& Part(SceneObject& object) {
  return *Ref<T>(object.Get<T>());
}
// The member is a template argument, so the lambdas capture nothing and can become the plain
// function pointers of the table.
template <class T, float T::*Member>
constexpr PropertyAccess Single() {
  return {1, [](SceneObject& o) { return Numbers{Part<T>(o).*Member}; },
          [](SceneObject& o, const Numbers& n) { Part<T>(o).*Member = n[0]; }};
}
Numbers Of(Vec2 v) { return {v.x, v.y}; }
Vec2 ToVec2(const Numbers& n) { return {n[0], n[1]}; }

// AccessOf uses the enum's value as the index, so a property added in the middle of the enum needs
// its row at the same place here.
const PropertyAccess kProperties[] = {
    Single<CanvasGroup, &CanvasGroup::alpha>(),
    {1, [](SceneObject& o) { return Numbers{Part<Visual>(o).color.a}; },
     [](SceneObject& o, const Numbers& n) { Part<Visual>(o).color.a = n[0]; }},
    {4,
     [](SceneObject& o) {
       Color c = Part<Visual>(o).color;
       return Numbers{c.r, c.g, c.b, c.a};
     },
     [](SceneObject& o, const Numbers& n) {
       Part<Visual>(o).color = {n[0], n[1], n[2], n[3]};
     }},
    Single<Image, &Image::fillAmount>(),
    {2, [](SceneObject& o) { return Of(Part<Rect>(o).anchoredPosition()); },
     [](SceneObject& o, const Numbers& n) { Part<Rect>(o).SetAnchoredPosition(ToVec2(n)); }},
    {2, [](SceneObject& o) { return Of(Part<Rect>(o).sizeDelta()); },
     [](SceneObject& o, const Numbers& n) { Part<Rect>(o).SetSizeDelta(ToVec2(n)); }},
    {2, [](SceneObject& o) { return Of(o.Position()); },
     [](SceneObject& o, const Numbers& n) { o.SetPosition(ToVec2(n)); }},
    {2, [](SceneObject& o) { return Of(o.local.position); },
     [](SceneObject& o, const Numbers& n) { o.local.position = ToVec2(n); }},
    {2, [](SceneObject& o) { return Of(o.local.scale); },
     [](SceneObject& o, const Numbers& n) { o.local.scale = ToVec2(n); }},
    {1, [](SceneObject& o) { return Numbers{o.local.rotation}; },
     [](SceneObject& o, const Numbers& n) { o.local.rotation = n[0]; }},
    // How many characters of the text are written.
    {1, [](SceneObject& o) { return Numbers{}; },
     [](SceneObject& o, const Numbers& n) { Part<Text>(o).visible = static_cast<int>(n[0]); }},
    {1, [](SceneObject& o) { return Numbers{o.activeSelf() ? 1.0f : 0.0f}; },
     [](SceneObject& o, const Numbers& n) { o.SetActive(n[0] > 0); }},
};

const PropertyAccess& AccessOf(const TweenTransition& t) { return kProperties[static_cast<size_t>(t.property)]; }

// The seconds of a transition whose `duration` is a speed.
float TimeAtSpeed(const TweenTransition& t) {
  const PropertyAccess& access = AccessOf(t);
  // Only To has a distance to cover from the present value; for the other motions the length of
  // `to` itself is the way.
  const Numbers start = t.motion == TweenTransition::Motion::To ? access.read(*t.target) : Numbers{};
  float way = 0;
  // Adds up the straight distance one number at a time: a move by 3 and 4 gives 5, which at a
  // speed of 10 takes half a second.
  for (size_t i = 0; i < access.count; i++) way = std::hypot(way, t.to.numbers[i] - start[i]);
  return way / t.duration;
}

// In UTF-16 units, as all lengths of texts.
int LengthOf(const std::string& text) {
  int length = 0;
  // Bytes that continue a UTF-8 character count nothing, and a lead byte from 0xF0 counts two, for
  // a surrogate pair. A plain letter, an accented one and an emoji give 1 + 1 + 2 = 4.
  for (unsigned char c : text) length += (c & 0xC0) != 0x80 ? 1 + (c >= 0xF0) : 0;
  return length;
}

// Where a punch or shake is at part `t` of its time, as a part of its strength. Each number shakes on its own.
float Swing(const TweenTransition& transition, size_t number, float t) {
  // Each unit of vibrato is half a wave. With 10, a punch at t = 0.05 stands at 0.95 of its
  // strength, and at 0.15 at -0.85 times the elasticity; an elasticity of 0 keeps it on one side.
  const float turns = t * kPi * transition.vibrato;
  if (transition.motion == TweenTransition::Motion::Punch) {
    const float swing = std::sin(turns) * (1 - t);
    return swing < 0 ? swing * transition.elasticity : swing;
  }
  // The wave need not end at zero: with vibrato 5 the first number would stop at sin(6.5 pi) = 1.
  // This puts the thing back where it started.
  if (t >= 1) return 0;
  // At randomness 90 the first number swings at 1.3 times the pace and the second at 2.0, so x and
  // y drift apart. At 0 they share one pace. Nothing is drawn by chance, so a shake repeats
  // exactly.
  const float swing = std::sin(turns * (1.3f + 0.7f * number * transition.randomness / 90));
  return transition.fadeOut ? swing * (1 - t) : swing;
}

void WriteWhole(Text& label, const std::string& text) {
  label.text = text;
  label.visible = -1;
}

// Puts random letters in the place of those that are not written yet.
void WriteScrambled(const TweenTransition& t) {
  const std::string upper = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", lower = "abcdefghijklmnopqrstuvwxyz", digits = "0123456789";
  // In the order of TweenTransition::Scramble, whose value is the index.
  const std::string sets[] = {"", upper + lower + digits, upper, lower, digits, t.scrambleChars};
  const std::string& letters = sets[static_cast<size_t>(t.scrambleMode)];
  if (letters.empty()) return;
  Text& label = Part<Text>(*t.target);
  std::string shown;
  int count = 0;
  for (char c : t.to.text) {
    // A character may take several bytes. One already written keeps them all, while one still to
    // come is replaced by a single letter at its first byte and its other bytes are dropped. With
    // "abc" and one visible, "a" and two random letters appear.
    const bool begins = (c & 0xC0) != 0x80;
    count += begins;
    if (count <= label.visible) shown += c;
    else if (begins) shown += RandomHelper::RandomInCollection(letters);
  }
  WriteWhole(label, shown);
}

}  // namespace

// The delay counts once, not per loop: 0.5 s twice after 0.2 s is 1.2 s. An endless transition
// counts as 2^31 seconds and so sorts ahead of ordinary ones.
float TweenTransition::TotalDuration() const { return loops <= 0 ? 2147483648.0f : duration * loops + delay; }

// ---- One transition

void TransitionAnimation::StartOne(TweenTransition& t, Callback<> onCompleted) {
  t.target = FindPart(t.part);
  // Makes Advance read the starting values at the tween's first step instead of here.
  t.started = false;
  if (t.property == TweenTransition::Property::Text) {
    Part<Text>(*t.target).text = t.to.text;
    Part<Text>(*t.target).visible = 0;
    // Text is animated as a count of characters from 0 to its length. This must be set before
    // TimeAtSpeed, which reads it as the distance.
    t.to.numbers[0] = static_cast<float>(LengthOf(t.to.text));
  }
  const float seconds = t.speedBase ? TimeAtSpeed(t) : t.duration;
  // The callback holds a reference into `transitions`, which is why the list has to stay put until
  // the tween is over.
  t.tween = Change(this, 0, 1, seconds, Callback<float>([&t](float progress) { Advance(t, progress); }));
  t.tween.With(t.ease).Delay(t.delay).Real(ignoreTimeScale).Then(onCompleted);
  if (!t.cuver.points.empty()) t.tween.With(t.cuver);
  if (t.loops != 1) t.tween.Repeat(t.loops <= 0 ? -1 : t.loops, t.loopType);
}

void TransitionAnimation::Advance(TweenTransition& t, float progress) {
  if (!t.target) return;
  const PropertyAccess& access = AccessOf(t);
  // Read once per play. By, Punch and Shake add to this fixed start at every step, so their
  // changes do not pile up.
  if (!t.started) t.start = access.read(*t.target);
  t.started = true;
  // Showing or hiding waits for the very end; on the way there an in-between number above 0 would
  // already count as shown.
  if (t.property == TweenTransition::Property::Active && progress < 1) return;
  Numbers now = t.start;
  // From 100 with `to` 20, half way gives 60 for To and 110 for By.
  for (size_t i = 0; i < now.size(); i++) {
    float to = t.to.numbers[i];
    switch (t.motion) {
      case TweenTransition::Motion::To: now[i] = Lerp(now[i], to, progress); break;
      case TweenTransition::Motion::By: now[i] += to * progress; break;
      case TweenTransition::Motion::Punch:
      case TweenTransition::Motion::Shake: now[i] += to * Swing(t, i, progress); break;
    }
    if (t.snapping) now[i] = std::round(now[i]);
  }
  access.write(*t.target, now);
  // Must follow the write, which has just set how many characters are visible; WriteScrambled
  // reads that count and then shows the whole mixed text.
  if (t.scrambleMode != TweenTransition::Scramble::None) WriteScrambled(t);
}

// ---- The players

SceneObject* TransitionAnimation::FindPart(Name part) const {
  // Climbs from the player's own object, trying each ancestor and then what Find reaches from it,
  // so the closest match wins. An unknown name is logged and moves the whole instead.
  if (!part) return Whole();
  for (SceneObject* o = object; o; o = o->parent()) {
    if (o->name == part) return o;
    if (SceneObject* found = o->Find(part.str())) return found;
  }
  LogWarning("{0} finds no {1} to move", object->Path(), part.str());
  return Whole();
}

void TransitionAnimation::Initialize() {
  // Sorting moves the elements that running tweens refer to, so these have to end first.
  // Transitions of equal length keep their order.
  Stop();
  std::ranges::stable_sort(transitions, std::greater{}, &TweenTransition::TotalDuration);
}

void TransitionAnimation::ResetState() {
  // A running tween would overwrite the values written below. Parts without a `from` stay as they
  // are.
  Stop();
  for (TweenTransition& t : transitions) {
    if (!t.from.given) continue;
    SceneObject& target = *FindPart(t.part);
    if (t.property == TweenTransition::Property::Text) WriteWhole(Part<Text>(target), t.from.text);
    else AccessOf(t).write(target, t.from.numbers);
  }
}

void TransitionAnimation::Stop(bool onComplete) {
  for (TweenTransition& t : std::views::reverse(transitions)) {  // the one that reports comes last
    if (onComplete) t.tween.Complete();
    else t.tween.Kill();
  }
}

void TransitionAnimation::StartAll(Callback<> onCompleted) {
  // An empty list reports at once, so that nobody waits for an end that no tween would bring.
  if (transitions.empty()) return onCompleted();
  for (size_t i = 0; i < transitions.size(); i++) StartOne(transitions[i], i == 0 ? onCompleted : Callback<>{});
}

void TransitionAnimation::Play(Callback<> onCompleted, bool restart) {
  ResetState();
  StartAll(onCompleted);
}

bool TransitionAnimation::IsPlaying() const {
  // TweenFrame blocks the player's input for as long as this holds.
  return std::ranges::any_of(transitions, [](const auto& t) { return t.tween.Exists(); });
}

void TransitionAnimation::WhenEnabled() {
  if (autoPlay) Play();
}

void TransitionAnimation::WhenDisabled() {
  // The tweens are dropped, not completed: parts stay where they were caught until the next Play.
  if (autoHide) Stop();
}

void FrameTweenAnimation::Play(Callback<> onCompleted, bool restart) {
  // Both ways stop the running tweens first, since ResetState begins with Stop.
  if (restart) ResetState();
  else Stop();
  StartAll(onCompleted);
}

SceneObject* FrameTweenAnimation::Whole() const {
  // A transition without a part moves the entire frame, even when the animation sits on a child of
  // it.
  auto* frame = GetInParents<Frame>();
  return frame ? frame->object : object;
}

// ---- Short fades and zooms

namespace TweenExtension {

Visual* To(Visual* graphic, float endValue, float time, Callback<> onCompleted) {
  Change(graphic, &graphic->color.a, endValue, time).Then(onCompleted);
  return graphic;
}
Visual* To(Visual* graphic, float startValue, float endValue, float time) {
  // Set before the tween is made, as that one starts from the present value.
  graphic->color.a = startValue;
  return To(graphic, endValue, time);
}
Visual* To(Visual* graphic, float endValue, float time, int number, Callback<> onCompleted) {
  Change(graphic, &graphic->color.a, endValue, time).Repeat(number, Loop::Yoyo).Then(onCompleted);
  return graphic;
}
CanvasGroup* To(CanvasGroup* canvas, float endValue, float time) {
  Change(canvas, &canvas->alpha, endValue, time).Real();
  return canvas;
}
CanvasGroup* To(CanvasGroup* canvas, float endValue, float time, Callback<> onCompleted) {
  Change(canvas, &canvas->alpha, endValue, time).Then(onCompleted);
  return canvas;
}
CanvasGroup* To(CanvasGroup* canvas, float startValue, float endValue, float time) {
  canvas->alpha = startValue;
  // The empty callback picks the overload that follows game time; without it the call would go to
  // the one in real time.
  return To(canvas, endValue, time, Callback<>{});
}
Camera* To(Camera* camera, float endValue, float time, Callback<> onCompleted) {
  Change(camera, &camera->size, endValue, time).Then(onCompleted);
  return camera;
}

}  // namespace TweenExtension

Tween RichTextReveal::DoText(Text* text, float duration, int indexStart) {
  text->visible = indexStart;
  auto show = [text](float count) { text->visible = static_cast<int>(count); };
  // The length is taken once, at the start. From index 10 of a text of 40, the count climbs evenly
  // from 10 to 40, cut to whole characters.
  return Change(text, static_cast<float>(indexStart), static_cast<float>(LengthOf(text->text)), duration,
                Callback<float>(show))
      .With(Ease::Linear);
}

}  // namespace Vastel
