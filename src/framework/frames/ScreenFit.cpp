/*
 * Places a rect by a table of screen shapes, and switches a canvas on or off by whether its rect
 * lies in view.
 */
#include "framework/frames/ScreenFit.h"

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

using TransformResolutionInfo = TransformFitSize::TransformResolutionInfo;

RECORD(TransformResolutionInfo, Type, Anchor, SizeDelta)
FIELDS(TransformFitSize, Component, delayTime, Target, Data)
FIELDS(UIAutoVisible, Component, isHorizon)

ResolutionType ResolutionOf(float width, float height) {
  constexpr float kAbove[] = {1.8f, 1.95f, 2.1f, 2.2f, 2.3f, 2.4f, 2.5f};  // height / width, from R10_19 on
  const float ratio = height / width;
  // The number of limits exceeded is the enum value, so limits and enumerators must keep the same
  // rising order. A screen of 1080 x 2400 has ratio 2.22, above the first four limits, which gives
  // 4.
  return static_cast<ResolutionType>(std::ranges::count_if(kAbove, [ratio](float limit) { return ratio > limit; }));
}

ResolutionType ScreenResolution() {
  return ResolutionOf(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
}

void TransformFitSize::WhenStarted() {
  if (delayTime > 0) After(delayTime, this, {this, &TransformFitSize::Solve});
  else Solve();
}

void TransformFitSize::Solve() {
  const auto entry = std::ranges::find(Data, ScreenResolution(), &TransformResolutionInfo::Type);
  // A shape without an entry keeps the layout it has; of several entries for one shape the first
  // counts.
  if (entry == Data.end()) return;
  Rect* rect = Target ? Target.get() : Rect::Of(object);
  rect->SetAnchoredPosition(entry->Anchor);
  rect->SetSizeDelta(entry->SizeDelta);
}

void UIAutoVisible::WhenCreated() {
  canvas_ = Get<Canvas>();
  // A canvas that is there already keeps its own settings.
  if (canvas_) return;
  canvas_ = object->Add<Canvas>();
  canvas_->inherits = true;
}

void UIAutoVisible::CheckVisible(Rect* view) {
  // Only the canvas is switched; the object itself stays active.
  canvas_->SetEnabled(UIHelper::InVisible(Rect::Of(object), view, isHorizon));
}

}  // namespace Vastel
