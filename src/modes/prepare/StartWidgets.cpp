/*
 * Small parts of the screen before a battle: a staggered fade-in, the difficulty tab and a hint
 * bubble. The tab's UpdateUI must run before its UpdateNoti, which relies on the stored status.
 */
#include "modes/prepare/StartWidgets.h"

#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"

namespace Vastel {

FIELDS(DifficultButton, ButtonBase, imgLock, diffName, textColor, noti)
FIELDS(PowerInfoRecommend, Component, buttonInfo, bubble)

void FadeInTurn(Component* screen, const std::vector<CanvasGroup*>& parts, float step) {
  // Starts one step early, so the first part has no delay: three parts at 0.1 start at 0, 0.1 and
  // 0.2 seconds.
  float delay = -step;
  for (CanvasGroup* part : parts) {
    delay += step;
    KillTweens(part->object);
    part->alpha = 0;
    Change(part, &part->alpha, 1, step).Delay(delay);
  }
  Tween lock = After(delay, screen, [] {});
  HUDManager::IgnoreUserInputWhile([lock] { return lock.Exists(); });
}

void DifficultButton::UpdateUI(Color color, bool openning, bool isSelecting) {
  status = openning;
  SetColor(color);
  imgLock->object->SetActive(!openning);
  diffName->color = isSelecting ? Palette::Paper : textColor;
}

// A locked tab never reaches the exchange, so its flag waits until the tab is open.
void DifficultButton::UpdateNoti(bool& isNew) { noti->SetActive(status && std::exchange(isNew, false)); }

void PowerInfoRecommend::WhenCreated() { buttonInfo->AddEvent({this, &PowerInfoRecommend::Toggle}); }

void PowerInfoRecommend::ResetInfo(bool synergyActive) {
  scaling_.Kill();
  bubble->local.scale = {};
  actived = false;
  if (!synergyActive) Toggle();
}

void PowerInfoRecommend::Toggle() {
  // A tap during the animation is ignored.
  if (scaling_.Exists()) return;
  actived = !actived;
  scaling_ = Scale(bubble, actived ? 1.0f : 0.0f, 0.2f).With(actived ? Ease::OutBack : Ease::Linear);
}

}  // namespace Vastel
