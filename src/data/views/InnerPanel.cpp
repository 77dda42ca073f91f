/*
 * Opens and closes a window by fading and scaling it together, with open_ as the state that both
 * directions share.
 */
#include "data/views/InnerPanel.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(InnerPanel, Component, panel, btnClose, tap2Hide)

void InnerPanel::WhenCreated() {
  btnClose->AddEvent({this, &InnerPanel::Hide});
  tap2Hide->AddEvent({this, &InnerPanel::Hide});
}

void InnerPanel::Show() {
  open_ = true;
  object->SetActive(true);
  Need<CanvasGroup>()->alpha = 0;
  panel->local.scale = {};
  Animate(1);
}

bool InnerPanel::Hide() {
  // A second call during the fade answers false and doesn't restart it.
  if (!std::exchange(open_, false)) return false;
  Animate(0).Then({this, [this] { object->SetActive(false); }});
  return true;
}

Tween InnerPanel::Animate(float to) {
  constexpr float kSeconds = 0.2f;
  const Ref<CanvasGroup> group = Need<CanvasGroup>();
  // Callers set open_ first, so a closing window stops taking input at once.
  group->interactable = open_;
  tween_.Kill();
  KillTweens(panel);
  Scale(panel, to, kSeconds).Real();
  tween_ = Change(group, &group->alpha, to, kSeconds).Real();
  return tween_;
}

}  // namespace Vastel
