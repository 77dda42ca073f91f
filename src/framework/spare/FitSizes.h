#pragma once
#include "framework/frames/ScreenFit.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Makes a popup smaller on short phones, so that it fits.
class PopupFitSize : public Component {
 public:
  bool Auto = true;
  void Solve();
  void WhenStarted() override;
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

}  // namespace Vastel
