#pragma once
#include "engine/Visuals.h"
#include "framework/ScreenFit.h"
#include "framework/Singleton.h"

namespace Vastel {

// What a screen of some shape shows of the board.
struct ScreenShape {
  ResolutionType resolutionType = ResolutionType::R18_9;
  float CameraSize = 9.5f;             // world units up and down from the camera
  float SwipeUpValue = -4;             // camera height over the recruit board
  float SwipeDownValue = 5.3f;         // over the fight
  static ScreenShape Of(float ratio);  // height / width
};

// Fits the battle's camera to the screen.
class CameraIngameFitSize : public SingletonBind<CameraIngameFitSize> {
 public:
  Optional<Camera> cam;
  float ratio = 0;
  ScreenShape shape;

  void WhenStarted() override;
  void SetData();
  void Solve();
  static ResolutionType GetResolutionType(float value) { return ScreenShape::Of(value).resolutionType; }
  void PlayIntro();
};

// The same for the other screens.
class CameraFitSize : public SingletonBind<CameraFitSize> {
 public:
  Optional<Camera> cam;
  Optional<CurrencyFitSize> currency;
  float ratio = 0;
  ScreenShape shape;

  void WhenStarted() override;
  void SetData();
  void Solve();
};

}  // namespace Vastel
