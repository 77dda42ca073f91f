#pragma once
#include <vector>

#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// How tall a phone is: its height divided by its width, in classes.
enum class ResolutionType : uint8_t { R16_9, R10_19, R18_9, R19_9, R20_9, R21_9, R22_9, Other };
ResolutionType ResolutionOf(float width, float height);
ResolutionType ScreenResolution();

// Makes a popup smaller on short phones, so that it fits.
class PopupFitSize : public Component {
 public:
  bool Auto = true;
  void Solve();
  void WhenStarted() override;
};

// Gives a widget another place on some phones.
class TransformFitSize : public Component {
 public:
  struct TransformResolutionInfo {
    ResolutionType Type;
    Vec2 Anchor, SizeDelta;
  };
  float delayTime = 0;    // seconds, real time
  Optional<Rect> Target;  // left out: its own object's
  std::vector<TransformResolutionInfo> Data;
  void WhenStarted() override;

 private:
  void Solve();
};

// Moves the panels of the home screen together on the shortest phones.
class CurrencyFitSize : public Component {
 public:
  Ref<Rect> currency, zoneUI, homeUI, shopUI, cardUI;
  void Solve(ResolutionType type);
};

// Scales a widget until it fits into, or covers, the one around it.
class SimpleScaleToFit : public Component {
 public:
  enum class FitMode : uint8_t { Smallest, Largest };
  FitMode m_FitMode = FitMode::Smallest;
  void CalculateAndApplyScaling();
};

// Gives a widget the place that was noted for the screen's shape, whenever it is asked to.
class AutoRectTransform : public Component {
 public:
  struct RectTransformCustom {
    Vec2 aspectRatioRange;  // width / height, from and to
    Vec2 anchorMin, anchorMax, anchoredPosition, sizeDelta, pivot;
  };
  std::vector<RectTransformCustom> customs;
  void Check();
  void Add();  // notes the present place, for no shape yet

 private:
  float currentAspectRatio_ = 0;
};

// Draws a cell of a long list only while it lies inside the visible part.
class UIAutoVisible : public Component {
 public:
  bool isHorizon = false;
  void CheckVisible(Rect* view);
  void Invisible() { canvas_->SetEnabled(false); }
  void WhenCreated() override;

 private:
  Ref<Canvas> canvas_;
};

}  // namespace Vastel
