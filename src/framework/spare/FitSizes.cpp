/*
 * Adapts widgets to the shape of the screen or of their parent. PopupFitSize can act by itself at
 * the start, while the other components wait for a call. AutoRectTransform also remembers the last
 * aspect ratio, so that asking again on an unchanged screen does nothing.
 */
#include "framework/spare/FitSizes.h"

#include "engine/content/Fields.h"

namespace Vastel {

using RectTransformCustom = AutoRectTransform::RectTransformCustom;

RECORD(RectTransformCustom, aspectRatioRange, anchorMin, anchorMax, anchoredPosition, sizeDelta, pivot)
FIELDS(PopupFitSize, Component, Auto)
FIELDS(CurrencyFitSize, Component, currency, zoneUI, homeUI, shopUI, cardUI)
FIELDS(SimpleScaleToFit, Component, m_FitMode)
FIELDS(AutoRectTransform, Component, customs)

void PopupFitSize::WhenStarted() {
  if (Auto) Solve();
}

void PopupFitSize::Solve() {
  constexpr float kScales[] = {0.85f, 0.9f, 0.95f};
  const auto type = static_cast<size_t>(ScreenResolution());
  // The first three ResolutionType values pick a scale by their position; any later one leaves the
  // popup's scale as it is.
  if (type < std::size(kScales)) object->local.scale = {kScales[type], kScales[type]};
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
  // A widget of 200 x 100 in a parent of 400 x 300 gives x = 2 and y = 3. Smallest takes 2 and
  // fits inside; Largest takes 3 and covers the parent.
  const float scale = m_FitMode == FitMode::Smallest ? std::min(x, y) : std::max(x, y);
  object->local.scale = {scale, scale};
}

void AutoRectTransform::Check() {
  const float aspect = static_cast<float>(Screen::width) / Screen::height;
  // The new ratio is stored even if no entry fits it. A change to customs alone therefore has no
  // effect until the ratio changes too.
  if (std::exchange(currentAspectRatio_, aspect) == aspect) return;
  // Both ends of a range count, and the first match wins, so the order of customs decides where
  // ranges overlap.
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
  // The empty first value is the aspect range, which has to be filled in before Check can choose
  // this entry.
  customs.push_back({{}, rect->anchorMin, rect->anchorMax, rect->anchoredPosition(), rect->sizeDelta(), rect->pivot});
}

}  // namespace Vastel
