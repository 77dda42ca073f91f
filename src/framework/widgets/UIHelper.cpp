/*
 * Gathers the geometry behind lists and taps. Widget corners are taken in the world and turned
 * into a box in the view's space, where a child's distance from the middle becomes a part of the
 * scrollable way. FocusAt animates the list to the position that results. Positions here rise as
 * coordinates do, so both accessors flip the value of a vertical list. The tap checks read the
 * current touches and leave out those over widgets.
 */
#include "framework/widgets/UIHelper.h"

#include "engine/platform/Services.h"
#include "engine/ui/Input.h"

namespace Vastel {

namespace {

// The one finger on the screen, in a given phase and on no widget.
bool SingleTouch(Input::Phase phase) {
  const auto& touches = Input::Touches();
  // A second finger makes this false for both, so PointerDown and PointerUp ignore gestures with
  // several fingers.
  return touches.size() == 1 && touches[0].phase == phase && !Input::OverWidget(touches[0].screen);
}

// What a list is seen through.
const Rect& ViewOf(const ScrollView* scroll) { return *Ref<Rect>(Rect::Of(scroll->content->object->parent())); }

float PositionAt(const ScrollView* scroll, const Rect* target, int axis) {
  Arranger::ArrangeAll();  // rows that came in this frame count
  const Rect& view = ViewOf(scroll);
  const Vec2 offset = view.Bounds().Center() - UIHelper::TransformBoundsTo(target, view.object).Center();
  const float way = UIHelper::NormalizeScrollDistance(scroll, axis, axis == 0 ? offset.x : offset.y);
  // For a vertical view 600 high with content 1600 high, 1000 is hidden. A row centred 300 below
  // the middle gives an offset of 300 and a way of 0.3, so a list at its top goes from 1 to 0.7.
  // The clamp stops rows near an end from scrolling past it.
  return std::clamp(UIHelper::NormalizedPosition(scroll) - way, 0.0f, 1.0f);
}

}  // namespace

// ---- Places

std::array<Vec2, 4> RectTransformExtension::GetCorners(const Rect* rect) {
  const Box box = rect->Bounds();
  const Pose pose = rect->object->World();
  // The pose is applied to each corner, so rotation and scale of the widget are included.
  return {pose.Apply({box.x, box.y}), pose.Apply({box.x, box.y + box.h}), pose.Apply({box.x + box.w, box.y + box.h}),
          pose.Apply({box.x + box.w, box.y})};
}

bool UIHelper::InVisible(const Rect* source, const Rect* target, bool isHorizon) {
  const auto a = RectTransformExtension::GetCorners(source), b = RectTransformExtension::GetCorners(target);
  // Compares corners 0 and 2 as the low and high ends, which holds for widgets that are neither
  // turned nor mirrored.
  return isHorizon ? a[0].x <= b[2].x && a[2].x >= b[0].x : a[0].y <= b[2].y && a[2].y >= b[0].y;
}

Box UIHelper::TransformBoundsTo(const Rect* source, const SceneObject* target) {
  if (!source) return {};
  auto corners = RectTransformExtension::GetCorners(source);
  for (Vec2& corner : corners) corner = target->ToLocal(corner);
  // Takes the extremes of all four corners, since after a rotation any of them may be the
  // outermost.
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
  const auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
  return {left.x, low.y, right.x - left.x, high.y - low.y};
}

// ---- Scrolling

float UIHelper::NormalizedPosition(const ScrollView* scroll) {
  return scroll->vertical ? 1 - scroll->Normalized() : scroll->Normalized();
}

void UIHelper::SetNormalizedPosition(ScrollView* scroll, float position) {
  scroll->SetNormalized(scroll->vertical ? 1 - position : position);
}

float UIHelper::NormalizeScrollDistance(const ScrollView* scroll, int axis, float distance) {
  const Rect& view = ViewOf(scroll);
  const Vec2 hidden = TransformBoundsTo(scroll->content, view.object).Size() - view.Size();
  const float way = axis == 0 ? hidden.x : hidden.y;
  // Content that fits into the view has nothing to scroll. The answer 0 avoids a division by zero
  // and leaves the list where it stands.
  return way > 0 ? distance / way : 0;
}

float UIHelper::GetVerticalNormalizedPositionAt(const ScrollView* scroll, const Rect* target) {
  return PositionAt(scroll, target, 1);
}

float UIHelper::GetHorizotalNormalizedPositionAt(const ScrollView* scroll, const Rect* target) {
  return PositionAt(scroll, target, 0);
}

Tween RectTransformExtension::FocusAt(ScrollView* scroll, const Rect* rt, float time) {
  // An earlier scroll still under way would write the same position, so it is ended first. The
  // overload with an end value does not do this itself.
  KillTweens(scroll->object);
  // `vertical` serves as the axis: true is 1, up and down, and false is 0, across.
  return FocusAt(scroll, PositionAt(scroll, rt, scroll->vertical), time);
}

Tween RectTransformExtension::FocusAt(ScrollView* scroll, float endValue, float time) {
  auto set = [scroll](float position) { UIHelper::SetNormalizedPosition(scroll, position); };
  // Starts from where the list stands now, and each step goes through SetNormalizedPosition, so
  // endValue is 1 for the top of a vertical list.
  return Change(scroll, UIHelper::NormalizedPosition(scroll), endValue, time, Callback<float>(set))
      .With(Ease::InOutCubic);
}

// ---- Taps

bool InputUtils::IsPointerOverUIObject() {
  const auto& touches = Input::Touches();
  return !touches.empty() && Input::OverWidget(touches[0].screen);
}

bool InputUtils::MouseButtonDown() {
  const auto& touches = Input::Touches();
  // Looks at the first touch alone, so further fingers do not matter here.
  return !touches.empty() && touches[0].phase == Input::Phase::Began && !IsPointerOverUIObject();
}

bool InputUtils::PointerDown() { return SingleTouch(Input::Phase::Began); }
bool InputUtils::PointerUp() { return SingleTouch(Input::Phase::Ended); }

bool Networks::IsInternetAvaiable() { return Use().network->Reachable(); }

}  // namespace Vastel
