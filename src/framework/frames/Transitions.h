#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Where a transition starts or ends, as its property needs it: a number, [x, y], "#colour" or a text.
struct TweenValue {
  bool given = false;
  std::array<float, 4> numbers{};
  std::string text;
  void ReadFrom(const Json& json, class engine::Reading& reading);
};

// One change of one thing while a screen or an object of the battle appears, leaves or plays.
struct TweenTransition {
  enum class Property : uint8_t {
    Fade,   // of a CanvasGroup
    Alpha,  // of a picture or text
    Color,
    FillAmount,      // of an image
    AnchorPosition,  // of a widget, from its anchor
    SizeDelta,
    Position,  // in the world
    LocalPosition,
    Scale,
    Rotation,  // degrees
    Text,      // written letter by letter
    Active     // 1 shows, 0 hides it when the time is over
  };
  enum class Motion : uint8_t {
    To,
    By,     // `to` is added to where it starts
    Punch,  // `to` away and back, swinging
    Shake
  };
  enum class Scramble : uint8_t { None, All, Uppercase, Lowercase, Numerals, Custom };
  Property property = Property::Fade;
  Motion motion = Motion::To;
  Name part;        // the nearest object of that name; left out: the whole
  TweenValue from;  // left out: it starts from what it finds
  TweenValue to;
  float delay = 0, duration = 0.5f;  // seconds
  Ease ease = Ease::Linear;
  Curve cuver;             // replaces the ease
  bool speedBase = false;  // `duration` is a speed, in units a second
  int loops = 1;           // 0 or less: for ever
  Loop loopType = Loop::Restart;
  bool snapping = false;                   // to whole numbers
  int vibrato = 10;                        // swings of a punch or shake
  float elasticity = 1;                    // how far a punch swings to the other side, 0 to 1
  float randomness = 90;                   // of a shake; 0: it keeps to one line
  bool fadeOut = false;                    // a shake gets weaker
  Scramble scrambleMode = Scramble::None;  // what stands in for the letters of a text that are still to come
  std::string scrambleChars;               // of Custom

  float TotalDuration() const;

  // What the player below keeps here while it plays.
  Ref<SceneObject> target;
  std::array<float, 4> start{};
  bool started = false;
  Tween tween;
};

// Plays a set of transitions together and reports once, when the longest has ended.
class TransitionAnimation : public Component {
 public:
  std::vector<TweenTransition> transitions;
  bool ignoreTimeScale = false;
  bool autoPlay = false;  // whenever its object appears
  bool autoHide = false;  // ends when its object is hidden

  void Initialize();  // puts the longest transition first
  void ResetState();
  void Stop(bool onComplete = false);
  void Play() { Play({}, /*restart=*/true); }
  virtual void Play(Callback<> onCompleted, bool restart);
  bool IsPlaying() const;

  void WhenEnabled() override;
  void WhenDisabled() override;

 protected:
  virtual SceneObject* Whole() const { return object; }
  void StartAll(Callback<> onCompleted);

 private:
  SceneObject* FindPart(Name part) const;
  void StartOne(TweenTransition& transition, Callback<> onCompleted);
  static void Advance(TweenTransition& transition, float progress);
};

// The same for screens: it moves parts of the frame it lies in. It always follows real time, because popups also open
// while the game is paused.
class FrameTweenAnimation : public TransitionAnimation {
 public:
  FrameTweenAnimation() { ignoreTimeScale = true; }
  using TransitionAnimation::Play;
  void Play(Callback<> onCompleted, bool restart) override;  // without `restart` it goes on from where things are

 protected:
  SceneObject* Whole() const override;
};

// Short fades and zooms from wherever things are. They answer what they change.
namespace TweenExtension {
Visual* To(Visual* graphic, float endValue, float time, Callback<> onCompleted = {});
Visual* To(Visual* graphic, float startValue, float endValue, float time);
Visual* To(Visual* graphic, float endValue, float time, int number, Callback<> onCompleted);  // there and back
CanvasGroup* To(CanvasGroup* canvas, float endValue, float time);  // the only one in real time
CanvasGroup* To(CanvasGroup* canvas, float endValue, float time, Callback<> onCompleted);
CanvasGroup* To(CanvasGroup* canvas, float startValue, float endValue, float time);
Camera* To(Camera* camera, float endValue, float time, Callback<> onCompleted = {});
}  // namespace TweenExtension

// Writes a label as if it were typed.
namespace RichTextReveal {
Tween DoText(Text* text, float duration, int indexStart = 0);
}

}  // namespace Vastel
