#pragma once
#include <string>
#include <vector>

#include "engine/Tween.h"
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// Where a transition starts or ends, as its kind needs it: a number, [x, y], "#colour" or a text.
struct TweenValue {
  bool given = false;
  Vec2 vector;
  Color color;
  std::string text;
  void ReadFrom(const Json& json, class engine::Reading& reading);
};

// One change of one thing while a screen or an object of the battle appears, leaves or plays.
struct TweenTransition {
  enum class Kind : uint8_t {
    Fade,            // a CanvasGroup
    Alpha,           // a picture or text
    Color,           // a picture or text
    FillAmount,      // an image
    AnchorPosition,  // a widget's place in its parent
    SizeDelta,       // a widget's size
    Scale,
    Rotate,
    Text,            // letter by letter
    Active,          // shows or hides the target when its time is over
    MoveDirection,   // from where it is, in the world
    PunchPosition,
    PunchRotation,
    PunchScale,
    ShakePosition,
    ShakeRotation,
    ShakeScale
  };
  Kind kind = Kind::Fade;
  Ref<SceneObject> target;  // left out: the object of the player
  TweenValue from;          // left out: it starts from what it finds
  TweenValue to;            // of a punch or shake: how far it goes
  float delay = 0, duration = 0.5f;  // seconds
  Ease ease = Ease::Linear;
  Curve curve;              // replaces the ease
  bool speedBase = false;   // `duration` is a speed, in units a second
  int loops = 1;            // 0 or less: for ever
  Loop loopType = Loop::Restart;
  int vibrato = 10;         // swings of a punch or shake
  Tween tween;

  float TotalDuration() const;
  void ResetState();
  void DoTransition(bool ignoreTimeScale, Callback<> onCompleted, bool restart);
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
  void Play() { Play({}, true); }
  virtual void Play(Callback<> onCompleted, bool restart);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
};

// The same for screens. It always follows real time: a popup also opens while the game is paused.
class FrameTweenAnimation : public TransitionAnimation {
 public:
  FrameTweenAnimation() { ignoreTimeScale = true; }
  using TransitionAnimation::Play;
  void Play(Callback<> onCompleted, bool restart) override;  // without `restart` it goes on from where things are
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
