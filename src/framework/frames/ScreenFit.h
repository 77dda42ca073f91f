#pragma once
#include <vector>

#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// How tall a phone is: its height divided by its width, in classes.
enum class ResolutionType : uint8_t { R16_9, R10_19, R18_9, R19_9, R20_9, R21_9, R22_9, Other };
ResolutionType ResolutionOf(float width, float height);
ResolutionType ScreenResolution();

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
