/*
 * Turns pointer events into a press that shrinks the button and a click that runs its callbacks.
 * PointerDown starts the shrinking, PointerUp ends it and restores the scale noted in WhenStarted.
 * PointerClick goes through only while the button is interactable and HUDManager holds no lock,
 * and sets that lock afterwards, which is how one click holds back the other buttons. TabBase
 * keeps this handling and adds the looks of a chosen tab.
 */
#include "framework/widgets/ButtonBase.h"

#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/Constant.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(ButtonBase, PointerTarget, clickScale, buttonType, interactable)
FIELDS(TabBase, ButtonBase, txtTabName, imgBg, imgIcon, selectColor, unSelectColor, selectText, unSelectText, sprSelect,
       sprUnselect)

void ButtonBase::AddListener(Callback<> action, bool resetAll) {
  // AddEvent writes to the same list, so this drops its callbacks as well.
  if (resetAll) onClick.Clear();
  onClick.AddLast(std::move(action));
}

// ---- Looks

void ButtonBase::SetState(bool enable, bool setAlpha, bool setMat) {
  interactable = enable;
  // SetAlpha is virtual: on a tab this fades the name and the icon and leaves the ground as it is.
  if (setAlpha) SetAlpha(enable ? 1 : 0.5f);
  if (setMat) SetMat(enable);
}

void ButtonBase::SetAlpha(float value) {
  if (auto* image = Get<Image>()) image->color.a = value;
}
void ButtonBase::SetIcon(Sprite sprite) {
  if (auto* image = Get<Image>()) image->sprite = sprite;
}
void ButtonBase::SetChildIcon(Sprite sprite) {
  auto* image = object->children().empty() ? nullptr : object->children()[0]->Get<Image>();
  if (image) image->sprite = sprite;
}
void ButtonBase::SetColor(Color color) {
  if (auto* image = Get<Image>()) image->color = color;
}
void ButtonBase::SetMat(bool status) {
  std::vector<Image*> images;
  object->CollectInChildren(images);
  for (Image* image : images) image->look = status ? Look::Plain : Look::Grey;
}

// ---- Presses

void ButtonBase::WhenStarted() { originScale_ = object->local.scale; }

void ButtonBase::PointerDown(const Pointer&) {
  pointerDown_ = true;
  if (interactable) StartClick();
}

void ButtonBase::StartClick() {
  constexpr float kZoomInTime = 0.1f;  // seconds
  press_.Kill();                       // of another finger
  // Reckoned from originScale_ and not from the present scale, so a second press in mid-tween
  // doesn't shrink it further: 2 goes to 1.9 at 0.95 each time.
  if (clickScale != 1) press_ = Scale(object, originScale_ * clickScale, kZoomInTime).With(Ease::Linear).Real();
}

void ButtonBase::PointerUp(const Pointer&) {
  // interactable is not asked here, because a button switched off while held must still get its
  // scale back.
  if (!pointerDown_) return;
  pointerDown_ = false;
  press_.Kill();
  object->local.scale = originScale_;
}

// The click may end this button's own scene; the button stays whole until the frame is over.
void ButtonBase::PointerClick(const Pointer&) {
  if (!interactable || HUDManager::Instance()->IsLockButton) return;
  InvokeOnClick();
  if (buttonType == ButtonType::Tab && SoundManager::Initialized()) SoundManager::Instance()->TapChange();
  // The lock is also set when InvokeOnClick found no network and only showed the notice.
  HUDManager::Instance()->SetLockButton();
}

void ButtonBase::InvokeOnClick() {
  if (Use().network->Reachable()) onClick();
  else Toast(Constant::InternetNotAvalable());
}

void ButtonBase::Rest() {
  constexpr float kSeconds = 0.5f;
  // Only the flag changes, not the alpha or the material as in SetState, so the button looks the
  // same while it rests.
  interactable = false;
  After(kSeconds, this, {this, [this] { interactable = true; }});
}

// ---- Tabs

void TabBase::SetAlpha(float value) {
  if (txtTabName) txtTabName->color.a = value;
  if (imgIcon) imgIcon->color.a = value;
}

void TabBase::OnSelect(bool status, float alpha) {
  if (txtTabName) txtTabName->color = status ? selectText : unSelectText;
  // Has to follow the text colour, because assigning a whole colour overwrites its alpha.
  SetAlpha(alpha);
  if (Image* ground = imgBg ? imgBg.get() : Get<Image>()) {
    ground->color = status ? selectColor : unSelectColor;
    // Without sprSelect the tab keeps its sprite and changes only in colour.
    if (sprSelect) ground->sprite = status ? sprSelect : sprUnselect;
  }
  // This moves the tab among its parent's children, so a position there doesn't tell which tab it
  // is.
  if (status) object->SetLastSibling();
  else object->SetFirstSibling();
}

}  // namespace Vastel
