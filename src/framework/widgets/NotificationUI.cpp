/*
 * Runs three separate displays: toasts, flying reward icons and the power counter. Toast fills the
 * one shared notice through SetContent and then starts it with Show. CollectItemInUI spaces out
 * its launches, and each launch takes a NotiItem from the pool, which flies, makes its target
 * pulse and returns itself to the pool. Power changes arrive as events and pass a guard that lets
 * one count run at a time.
 */
#include "framework/widgets/NotificationUI.h"

#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

FIELDS(NotificationUI, Component, toast, power, txtPower, cgPower, colorPower1, colorPower2, itemUi)
FIELDS(NotiItem, Component, imageIcon)
FIELDS(NotifyPopup, TweenFrame, goShop, action)

void NotificationUI::WhenStarted() {
  power->SetActive(false);
  Pool::RegisterPool(itemUi, 30);
  EventDispatcher::Instance()->AddListener<EventKey::EventChangePower>({this, &NotificationUI::ShowPowerChange});
}

// ---- Notices

void Toast(const std::string& text) {
  NotificationUI::Instance()->SetContent(text, 0.5f)->Show();
  PlaySound("toast");
}

NotificationUI* NotificationUI::SetContent(const std::string& text, float timeMove, bool showWithIcon,
                                           const std::string& iconContent) {
  toast->SetContent(text, timeMove, showWithIcon, iconContent);
  return this;
}

NotificationUI* NotificationUI::Show() {
  // A notice hides itself when it ends, and LockbarNotify::Show does nothing on a hidden object,
  // so it is activated first.
  toast->object->SetActive(true);
  toast->Show();
  return this;
}

// ---- Flying icons

void NotificationUI::CollectItemInUI(SceneObject* target, int itemId, int quantity) {
  constexpr float kBetween = 0.075f;  // seconds
  // The target may be gone before a delayed launch comes due. The LifeRef lets Launch notice that
  // and skip the icon.
  const Callback<> launch{this, [this, goal = LifeRef<SceneObject>(target), itemId] { Launch(goal, itemId); }};
  // Three icons start at 0, 0.075 and 0.15 s; a quantity of zero or less starts none.
  for (int i = 0; i < quantity; i++) After(i * kBetween, this, launch);
}

void NotificationUI::Launch(SceneObject* target, int itemId) {
  if (target) Pool::Spawn(itemUi, object)->Need<NotiItem>()->AnimationItem(target, itemId);
}

void NotiItem::AnimationItem(SceneObject* target, int id) {
  if (flying_) return;
  flying_ = true;
  imageIcon->sprite = Links().item(id).icon;
  imageIcon->color.a = 1;
  const Vec2 middle = object->parent()->Position();
  object->SetPosition(middle + Vec2{RandomHelper::Range(-1.5f, 1.5f), RandomHelper::Range(-1.5f, 1.5f)});
  object->local.scale = {};
  Start(Fly(target));
}

Routine NotiItem::Fly(LifeRef<SceneObject> target) {
  // Grows until 0.2 s, settles until 0.4 s and travels until 0.7 s, which is what the wait below
  // covers. The destination is read once here, so a target that moves later is not followed.
  Scale(object, 1.25f, 0.2f).With(Ease::OutBack);
  Scale(object, 1, 0.2f).With(Ease::Linear).Delay(0.2f);
  Move(object, target->Position(), 0.3f).With(Ease::InOutSine).Delay(0.4f);
  co_await Wait(0.7f);
  PlaySound("coin");
  // Must be cleared before the object goes back to the pool, or AnimationItem would return at once
  // on its next use.
  flying_ = false;
  Change(imageIcon, &imageIcon->color.a, 0, 0.25f);
  Scale(object, 2, 0.3f);
  if (target) {
    Scale(target, 1.1f, 0.1f);
    Scale(target, 1, 0.1f).Delay(0.1f);
  }
  co_await Wait(0.3f);
  Pool::Recycle(object);
}

// ---- The team's power

void NotificationUI::ShowPowerChange(EventKey::EventChangePower change) {
  // A change that comes during a count is dropped, not queued. Equal values would take the colour
  // of a fall.
  if (onAnimationPower_ || Links().battleScreens()) return;
  txtPower->color = change.NewPower > change.OldPower ? colorPower1 : colorPower2;
  Start(CountPower(static_cast<float>(change.OldPower), static_cast<float>(change.NewPower)));
}

Routine NotificationUI::CountPower(float from, float to) {
  const Callback<float> write{this, &NotificationUI::WritePower};
  onAnimationPower_ = true;
  power->SetActive(true);
  // Shows the old number while the panel fades in; the count starts after that 0.2 s and ends at
  // 0.5 s, when the wait is over.
  write(from);
  cgPower->alpha = 0;
  Change(cgPower, &cgPower->alpha, 1, 0.2f);
  Change(this, from, to, 0.3f, write).Delay(0.2f);
  co_await Wait(0.5f);
  Change(cgPower, &cgPower->alpha, 0, 0.2f).With(Ease::InQuint);
  co_await Wait(0.2f);
  power->SetActive(false);
  onAnimationPower_ = false;
}

// The cast cuts off the fraction, so the values between the two ends show as whole numbers.
void NotificationUI::WritePower(float value) { txtPower->text = std::to_string(static_cast<int>(value)); }

// ---- The way to the shop

void NotifyPopup::AddEvent() {
  goShop->AddEvent({this, [this] {
                      if (action) action->Execute();
                    }});
  if (tap2Hide) tap2Hide->AddEvent({this, [this] { Hide(); }});
}

}  // namespace Vastel
