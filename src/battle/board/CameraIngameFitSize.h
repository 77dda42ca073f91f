#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Singleton.h"
#include "framework/frames/ScreenFit.h"

namespace Vastel {

// What a screen of some shape shows of the board.
struct ScreenShape {
  ResolutionType resolutionType = ResolutionType::R18_9;
  float CameraSize = 9.5f;             // world units up and down from the camera
  float SwipeUpValue = -4;             // camera height over the recruit board
  float SwipeDownValue = 5.3f;         // over the fight
  static ScreenShape Of(float ratio);  // height / width
};

// Fits a camera to the screen. T is its own class.
template <class T>
class CameraFit : public SingletonBind<T>, public ScreenShape {
 public:
  Optional<Camera> cam;  // the one on the same object if the scene names none
  float ratio = 0;

  void WhenStarted() override {
    SetData();
    Solve();
  }
  void SetData() {
    ratio = Screen::height / static_cast<float>(Screen::width);
    if (!cam) cam = this->template Get<Camera>();
  }
  virtual void Solve() {
    if (cam) static_cast<ScreenShape&>(*this) = Of(ratio);
  }
  static ResolutionType GetResolutionType(float value) { return Of(value).resolutionType; }
};

// The battle's camera.
class CameraIngameFitSize : public CameraFit<CameraIngameFitSize> {
 public:
  void PlayIntro();
};

}  // namespace Vastel
