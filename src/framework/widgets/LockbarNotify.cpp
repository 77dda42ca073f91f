/*
 * Plays a notice as one timed pass: in, hold, out, reset. SetContent fills in the text and the
 * time of the way in, and Show then rewinds the widget and starts the pass, so content is set
 * first. The two tween handles are shared by both halves of the pass and by ResetState, which
 * kills them before it puts the widget back at its origin.
 */
#include "framework/widgets/LockbarNotify.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(LockbarNotify, Component, content, iconContent, icon, distanceMove, time, timeOut)

void LockbarNotify::WhenCreated() {
  group_ = Get<CanvasGroup>();
  if (!group_) group_ = object->Add<CanvasGroup>();
  if (Rect* rect = Rect::Of(object)) origin_ = rect->anchoredPosition();
}

LockbarNotify* LockbarNotify::SetOriginPos(float x, float y) {
  origin_ = {x, y};
  return this;
}

LockbarNotify* LockbarNotify::SetContent(const std::string& text, float timeMove, bool showWithIcon,
                                         const std::string& iconText) {
  content->text = text;
  time = timeMove;
  icon->SetActive(showWithIcon);
  content->object->SetActive(!showWithIcon);
  iconContent->text = iconText;
  return this;
}

LockbarNotify* LockbarNotify::Show() {
  if (!object->IsActive()) return this;
  ResetState();
  // ResetState has just hidden the object, so it is shown again before the pass starts.
  object->SetActive(true);
  Start(Pass());
  return this;
}

void LockbarNotify::ResetState() {
  move_.Kill();
  fade_.Kill();
  group_->alpha = 0;
  Rect::Of(object)->SetAnchoredPosition(origin_);
  object->SetActive(false);
}

// A routine keeps the order, because the start of a battle ends all tweens and a notice must still leave.
Routine LockbarNotify::Pass() {
  constexpr float kHold = 0.5f;  // seconds
  Fade(1, time);
  Rise(distanceMove, time);
  co_await WaitReal(time + kHold);
  // With time 1 and timeOut 0.5, the way out starts at 1.5 s. The fade takes 0.4 s and the rise
  // 0.5 s, so the notice is invisible shortly before it stops.
  Fade(0, timeOut - 0.1f);
  Rise(distanceMove / 2, timeOut);
  co_await WaitReal(timeOut);
  ResetState();
}

void LockbarNotify::Rise(float distance, float seconds) {
  // Counts from the present height, so the second rise continues where the first one ended.
  move_ = MoveLocalY(object, object->local.position.y + distance, seconds).Real();
}

void LockbarNotify::Fade(float alpha, float seconds) {
  fade_ = Change(group_, &group_->alpha, alpha, seconds).Real().With(Ease::Linear);
}

}  // namespace Vastel
