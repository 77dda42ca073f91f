/*
 * Behaviour for buttons, a switch, advertisements and a progress bar. The swipe and hold buttons
 * keep flags between press, release and click to decide which callbacks run. Requests for an
 * advertisement go through ShowAdOrSkip, which grants the reward at once when advertisements are
 * removed. The bar runs a routine that moves the fill to its target and then fires a callback
 * once.
 */
#include "framework/widgets/Widgets.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUD.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(ButtonBack, Component, frame)
FIELDS(ButtonClose, ButtonBack)
FIELDS(SwipeButton, PointerTarget, interactable, clickScale)
FIELDS(HoldButton, PointerTarget, interactable)
FIELDS(SwitchButton, ButtonBase, on, off)
FIELDS(AdsButton, Component, objectFree, objectAds, textPriceValue)
FIELDS(FillAmountBase, Component, processImage, processText, speed)

// ---- Closing a frame

void ButtonBack::WhenCreated() {
  if (!frame) frame = GetInParents<Frame>();
  // Close is virtual, so this binding also reaches ButtonClose::Close, which therefore needs no
  // WhenCreated of its own.
  if (auto* button = Get<ButtonBase>()) button->AddEvent({this, &ButtonBack::Close});
}

void ButtonBack::Close() {
  if (frame && frame->Hud) frame->Hud->Back();
}

void ButtonClose::Close() {
  if (frame && frame->Hud) frame->Hud->Hide(frame);
}

// ---- Swiping and holding

void SwipeButton::PointerDown(const Pointer& pointer) {
  if (!interactable) return;
  pointerDown_ = true;
  downPos_ = pointer.world;
  Scale(object, clickScale, kPress).Real();
}

void SwipeButton::PointerUp(const Pointer& pointer) {
  if (!interactable || !pointerDown_) return;
  pointerDown_ = false;
  Scale(object, 1, kPress).Real();
  Vec2 way = pointer.world - downPos_;
  // A way of (0.5, 0.3) is a swipe, while (0.1, 0) and (3, 1.2) count as taps. Each accepted
  // release writes the flag anew, which also clears the last swipe.
  swiping_ = std::abs(way.x) > kFar && std::abs(way.y) < kLevel;
  if (!swiping_) return;
  if (way.x > 0) OnSwipeRight();
  else OnSwipeLeft();
}

void SwipeButton::PointerClick(const Pointer&) { Start(Click()); }

Routine SwipeButton::Click() {
  // The frame of waiting lets PointerUp set swiping_ first, whichever of the two events is
  // delivered earlier.
  co_await NextFrame();
  if (interactable && !swiping_) onClick();
}

void HoldButton::AddListener(Callback<> action, bool resetAll) {
  if (resetAll) onClick.Clear();
  onClick.AddLast(std::move(action));
}

void HoldButton::PointerDown(const Pointer&) {
  if (!interactable) return;
  pointerDown_ = true;
  InvokeOnHold();
}

void HoldButton::PointerUp(const Pointer&) {
  if (!interactable || !pointerDown_) return;
  pointerDown_ = false;
  InvokeOnRelease();
}

void HoldButton::PointerClick(const Pointer&) {
  if (!interactable || invoked_) return;
  // Set before the listeners run, so that one of them can call ResetInvokeState and have the next
  // click count.
  invoked_ = true;
  InvokeOnClick();
}

// ---- The switch

void SwitchButton::Bind(bool (*isOn)(), void (*set)(bool)) {
  isOn_ = isOn;
  // The state is asked for at each click and never stored here: when isOn_ answers false, the
  // click calls set(true), and the faces then show what the getter answers, even if the setter
  // refused.
  AddEvent({this, [this, set] {
              set(!isOn_());
              ShowState();
            }});
  ShowState();
}

void SwitchButton::ShowState() {
  on->SetActive(isOn_());
  off->SetActive(!isOn_());
}

// ---- Advertisements

void AdsButton::UpdateState() {
  bool free = Links().adsFree();
  if (objectFree) objectFree->SetActive(free);
  if (objectAds) objectAds->SetActive(!free);
}

void AdsButton::UpdatePriceValue(const std::string& des) {
  if (textPriceValue) textPriceValue->text = des;
}

static void ShowAdOrSkip(Callback<> onEarned, Callback<> onFailed) {
  if (!Links().adsFree()) return Links().showAd(onEarned, onFailed);
  // Without a callback there is nothing to earn, so the success event is not sent either.
  if (!onEarned) return;
  Dispatch(EventKey::OnWatchRewardAdSuccess);  // as after a watched one
  onEarned();
}

void AdsButton::ShowRewardAds(Callback<> actionCompleted, Callback<> Close) { ShowAdOrSkip(actionCompleted, Close); }

bool WatchAd(Callback<> onEarned, Callback<> onFailed) {
  const bool ready = Links().adsFree() || Links().adReady();
  if (ready) ShowAdOrSkip(onEarned, onFailed);
  else Toast(Language::GetKey("noti_pleasetryagainafter5s", "Please try again after 5s!"));
  // True means that the request was passed on, not that the reward was earned; that is told by the
  // callbacks.
  return ready;
}

// ---- The bar

void FillAmountBase::FillAmountBar(Image* img, float fillAmount) {
  // Only the top is capped: 1.3 shows a full bar and 100%. The cast drops the fraction, so 0.999
  // reads 99%.
  float shown = std::min(fillAmount, 1.0f);
  img->fillAmount = shown;
  if (processText) processText->text = Fmt("{0}%", static_cast<int>(shown * 100));
}

void FillAmountBase::FillBar(float startPct, float endPct) {
  FillAmountBar(processImage, startPct);
  HandleBarChanged(endPct);
}

// A hidden bar keeps its value.
void FillAmountBase::HandleBarChanged(float pct) {
  if (!object->IsActive()) return;
  // The run before must end first, or two routines would write the same fill. Its completion
  // callback stays in place for the new run.
  StopRoutines();
  Start(ChangingAmountBar(pct));
}

// A target above 1 takes the time of the whole way. It goes on while the game is paused.
Routine FillAmountBase::ChangingAmountBar(float pct) {
  isComplete = false;
  // The position is kept in `now` because the image's own fill stops at 1, and a target of 1.5
  // could not be reached from there. With steps of 0.1, a way from 0 to 0.25 shows 0.1 and 0.2;
  // the rest is less than a step, so the loop ends and the exact target is set below. copysign
  // makes it run downwards as well.
  for (float now = processImage->fillAmount; std::abs(pct - now) > speed * Time::realDelta;) {
    now += std::copysign(speed * Time::realDelta, pct - now);
    FillAmountBar(processImage, now);
    co_await NextFrame();
  }
  FillAmountBar(processImage, pct);
  Completed();
}

void FillAmountBase::Completed() {
  isComplete = true;
  // The field is emptied before the call, so an action that the callback adds for the next run is
  // not wiped.
  std::exchange(onComplete_, {})();
}

}  // namespace Vastel
