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

// A picture with a box cut out of it: the dimmed screen around what a player is to look at.
class ImageCutoutMask : public Image {
 public:
  Optional<Rect> hole;
  void Draw(Painter& painter) override;
};

}  // namespace Vastel
