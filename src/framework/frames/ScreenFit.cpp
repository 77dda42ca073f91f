#include "framework/frames/ScreenFit.h"

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

using TransformResolutionInfo = TransformFitSize::TransformResolutionInfo;
using RectTransformCustom = AutoRectTransform::RectTransformCustom;

FIELDS(PopupFitSize, Component, Auto)
RECORD(TransformResolutionInfo, Type, Anchor, SizeDelta)
FIELDS(TransformFitSize, Component, delayTime, Target, Data)
FIELDS(CurrencyFitSize, Component, currency, zoneUI, homeUI, shopUI, cardUI)
FIELDS(SimpleScaleToFit, Component, m_FitMode)
RECORD(RectTransformCustom, aspectRatioRange, anchorMin, anchorMax, anchoredPosition, sizeDelta, pivot)
FIELDS(AutoRectTransform, Component, customs)
FIELDS(UIAutoVisible, Component, isHorizon)

ResolutionType ResolutionOf(float width, float height) {
  constexpr float kAbove[] = {1.8f, 1.95f, 2.1f, 2.2f, 2.3f, 2.4f, 2.5f};  // height / width, from R10_19 on
  const float ratio = height / width;
  return static_cast<ResolutionType>(std::ranges::count_if(kAbove, [ratio](float limit) { return ratio > limit; }));
}

ResolutionType ScreenResolution() {
  return ResolutionOf(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
}

void PopupFitSize::WhenStarted() {
  if (Auto) Solve();
}

void PopupFitSize::Solve() {
  constexpr float kScales[] = {0.85f, 0.9f, 0.95f};
  const auto type = static_cast<size_t>(ScreenResolution());
  if (type < std::size(kScales)) object->local.scale = {kScales[type], kScales[type]};
}

void TransformFitSize::WhenStarted() {
  if (delayTime > 0) After(delayTime, this, {this, &TransformFitSize::Solve});
  else Solve();
}

void TransformFitSize::Solve() {
  const auto entry = std::ranges::find(Data, ScreenResolution(), &TransformResolutionInfo::Type);
  if (entry == Data.end()) return;
  Rect* rect = Target ? Target.get() : Rect::Of(object);
  rect->SetAnchoredPosition(entry->Anchor);
  rect->SetSizeDelta(entry->SizeDelta);
}

void CurrencyFitSize::Solve(ResolutionType type) {
  if (type != ResolutionType::R16_9) return;
  currency->SetAnchoredPosition({0, 100});
  const struct {
    Ref<Rect> panel;
    Vec2 position, size;
  } places[] = {
      {zoneUI, {0, 280}, {1080, 893}}, {homeUI, {0, 25}, {0, -290}}, {shopUI, {}, {}}, {cardUI, {0, -10}, {0, -20}}};
  for (const auto& place : places) {
    place.panel->SetAnchoredPosition(place.position);
    place.panel->SetSizeDelta(place.size);
  }
}

void SimpleScaleToFit::CalculateAndApplyScaling() {
  const Rect* around = Rect::Of(object->parent());
  const Rect* own = Rect::Of(object);
  if (!around || !own) return;
  const float x = around->Size().x / own->Size().x, y = around->Size().y / own->Size().y;
  const float scale = m_FitMode == FitMode::Smallest ? std::min(x, y) : std::max(x, y);
  object->local.scale = {scale, scale};
}

void AutoRectTransform::Check() {
  const float aspect = static_cast<float>(Screen::width) / Screen::height;
  if (std::exchange(currentAspectRatio_, aspect) == aspect) return;
  const auto custom = std::ranges::find_if(
      customs, [aspect](const auto& c) { return c.aspectRatioRange.x <= aspect && aspect <= c.aspectRatioRange.y; });
  if (custom == customs.end()) return;
  Rect* rect = Rect::Of(object);
  rect->pivot = custom->pivot;
  rect->SetAnchors(custom->anchorMin, custom->anchorMax);
  rect->SetAnchoredPosition(custom->anchoredPosition);
  rect->SetSizeDelta(custom->sizeDelta);
}

void AutoRectTransform::Add() {
  const Rect* rect = Rect::Of(object);
  customs.push_back({{}, rect->anchorMin, rect->anchorMax, rect->anchoredPosition(), rect->sizeDelta(), rect->pivot});
}

void UIAutoVisible::WhenCreated() {
  canvas_ = Get<Canvas>();
  if (canvas_) return;
  canvas_ = object->Add<Canvas>();
  canvas_->inherits = true;
}

void UIAutoVisible::CheckVisible(Rect* view) {
  canvas_->SetEnabled(UIHelper::InVisible(Rect::Of(object), view, isHorizon));
}

}  // namespace Vastel
