#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A white flash over something that has just appeared.
class WhiteFrameEffect : public Component {
 public:
  Ref<Image> frame;
  float delayTime = 0.05f, duration = 0.25f;  // seconds
  void Show(Callback<> onCompleted = {});

 private:
  Tween fade_, grow_;
};

// A ring that grows and fades.
class FadeEffect : public Component {
 public:
  Ref<Image> image;
  float delayOnStart = 0;
  void Play();
  void Pause();

 private:
  Tween fade_, grow_;
};

// A spark that runs along the points of a closed path for ever, looking where it goes.
class PathMoveOnUI : public Component {
 public:
  std::vector<Ref<SceneObject>> rects;  // the points
  Ref<SceneObject> rectMove;            // the spark
  float speed = 10;                     // world units a second
  int indexStart = 0;
  void StartMove();

 private:
  void MoveToNext();
  size_t next_ = 0;
  Tween move_, turn_;
};

// Sends out rings from a pool, one after the other.
class SpreadEffectUI : public Component {
 public:
  Ref<SceneObject> effectPrefab, parrent;
  float duration = 1, deltaTime = 0.5f, multiSpread = 2;  // life of a ring, time between two, how far it grows
  float maxAlpha = 1, minAlpha = 0;
  bool autoPlay = false, active = false;
  void UpdateUI(bool status);
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void SendRing();
  float untilNext_ = 0;
};

// Moves its object around the four corners of a frame.
class UiEffectMoving : public Component {
 public:
  float timeMovePerEdge = 0.1f;
  Ref<SceneObject> originPos, pos41, pos12, pos23, pos34;
  void WhenEnabled() override;
  void WhenDisabled() override { move_.Kill(); }

 private:
  void MoveOn();
  int edge_ = 0;
  Tween move_;
};

// A picture that slides past without end.
class ScrollBG : public Component {
 public:
  float scrollSpeed = 0.5f;  // tiles a second
  Vec2 origin{1, 1};         // how much of that speed goes across, and how much up
  void EachFrame() override;
};

// Turns its object without end.
class AutoRotate : public Component {
 public:
  Vec2 speedRange{90, 90};       // degrees a second, clockwise: drawn from here
  bool igroneScaleTime = false;  // goes on while the game is paused
  bool canChangeOnEnable = false;
  void ChangeSpeedRandom();
  void WhenCreated() override { ChangeSpeedRandom(); }
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  float rotateSpeed_ = 0;
};

// A flash of light that runs over a picture again and again.
class AutoStartShinyEffect : public Component {
 public:
  float duration = 0.3f, deltaCall = 2;  // seconds of one flash, and between two
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Shine();
  Tween timer_, shine_;
};

// Ends its object after a while.
class AutoDestroy : public Component {
 public:
  enum class HideType : uint8_t { Destroy, Disable, Pool };
  HideType hideType = HideType::Destroy;
  float timeLife = 1;
  bool activeOnEnable = false;
  void StartAutoDestroy(float seconds, HideType type);
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  float left_ = 0;
};

// Holds an effect that others play.
class EffectContainer : public Component {
 public:
  Ref<Particles> effect;
  void Play() { effect->Play(); }
};

// Moves the sparks beside it under the finger that comes down.
class TouchFX : public Component {
 public:
  void EachFrame() override;
};

// Takes away the trail of something that jumps from one place to another.
class HideTrail : public Component {
 public:
  Ref<Particles> trail;
  void Hide() { trail->Stop(true); }
  void Show();

 private:
  Routine ShowSoon();
};

// A view that can be greyed out.
class GreyG : public Component {
 public:
  std::vector<Ref<Image>> graphics;
  std::vector<Ref<Text>> txt;
  void Action(bool grey);

 private:
  std::vector<Color> colors_;  // of the texts while they are not grey
};

// A picture with a box cut out of it: the dimmed screen around what a player is to look at.
class ImageCutoutMask : public Image {
 public:
  Optional<Rect> hole;
  void Draw(Painter& painter) override;
};

// Lets touches pass through the clear parts of the picture beside it.
class HitTestMinimumThreshold : public Component {
 public:
  void WhenStarted() override { Need<Image>()->touchAlpha = 0.5f; }
};

// A ground that is as wide as the text on it.
class ImageFixText : public Component {
 public:
  Ref<Rect> myRect;
  Ref<Text> myText;
  int offset = 50, maxLength = 11, posY = 68, startValue = 0;  // px a letter; letters; height; width for 6 letters
  void SetText(const std::string& value);
  void UpdateUI();
};

}  // namespace Vastel
