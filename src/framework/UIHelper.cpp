/*
 * Gathers small steps that screens share: whether two widgets meet, scrolling a list to a child,
 * work after a delay or some frames, and reading taps on the battle. Scrolling to a child first
 * measures where the list would stand, then hands that position to the second FocusAt, which moves
 * it there over time. Touches are read afresh at each call, so nothing is kept between calls.
 */
#include "framework/UIHelper.h"

#include "engine/Input.h"
#include "engine/Services.h"
#include "engine/Tween.h"

namespace Vastel {

namespace {

// From the lower to the upper end, or from left to right, in the world.
std::pair<float, float> Extent(const Rect* rect, bool isHorizon) {
  Box box = rect->Bounds();
  Vec2 low = rect->object->ToWorld({box.x, box.y}), high = rect->object->ToWorld({box.x + box.w, box.y + box.h});
  return isHorizon ? std::pair{low.x, high.x} : std::pair{low.y, high.y};
}

// The one finger on the screen, in a given phase and on no widget.
bool SingleTouch(Input::Phase phase) {
  const auto& touches = Input::Touches();
  // A second finger makes this false for both, whatever their phases are.
  return touches.size() == 1 && touches[0].phase == phase && !Input::OverWidget(touches[0].screen);
}

Routine AfterFrames(int numberFrame, Callback<> onComplete) {
  for (int i = 0; i < numberFrame; i++) co_await NextFrame();
  onComplete();
}

}  // namespace

bool UIHelper::InVisible(const Rect* source, const Rect* target, bool isHorizon) {
  auto [low, high] = Extent(source, isHorizon);
  auto [targetLow, targetHigh] = Extent(target, isHorizon);
  // Two ranges meet when each begins no later than the other ends: 0 to 2 and 2 to 5 give true, 0
  // to 2 and 3 to 5 false.
  return low <= targetHigh && high >= targetLow;
}

float UIHelper::GetVerticalNormalizedPositionAt(ScrollView* scroll, Rect* target) {
  float now = scroll->Normalized();
  // The list is really moved to the child, read, and put back before returning, so its position
  // must not be changed in between.
  scroll->Show(target);
  float there = scroll->Normalized();
  scroll->SetNormalized(now);
  return there;
}

void UIHelper::FocusAt(ScrollView* scroll, Rect* child, float time) {
  // Tweens must end before measuring, as the position read now is where the new one starts.
  KillTweens(scroll->object);
  FocusAt(scroll, GetVerticalNormalizedPositionAt(scroll, child), time);
}

void UIHelper::FocusAt(ScrollView* scroll, float endValue, float time) {
  Change(scroll, scroll->Normalized(), endValue, time, {scroll, &ScrollView::SetNormalized}).With(Ease::InOutCubic);
}

void EngineHelper::DelayWait(Component* component, float delay, Callback<> onComplete) {
  After(delay, component, std::move(onComplete)).Real(false);
}

void EngineHelper::DelayFrame(Component* component, int numberFrame, Callback<> onComplete) {
  component->Start(AfterFrames(numberFrame, std::move(onComplete)));
}

bool InputUtils::IsPointerOverUIObject() {
  const auto& touches = Input::Touches();
  return !touches.empty() && Input::OverWidget(touches[0].screen);
}

bool InputUtils::PointerDown() { return SingleTouch(Input::Phase::Began); }
bool InputUtils::PointerUp() { return SingleTouch(Input::Phase::Ended); }

bool Networks::IsInternetAvaiable() { return Use().network->Reachable(); }

}  // namespace Vastel
