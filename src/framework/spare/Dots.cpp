/*
 * Shows notification dots while game conditions hold. A channel's update makes the listeners check
 * their conditions again and switch their graphics. In UINotiListeners the search and the display
 * share the member index, so CheckToShow must leave it on the chosen entry before it calls
 * SetNotiStatus.
 */
#include "framework/spare/Dots.h"

#include "engine/content/Fields.h"

namespace Vastel {

using UINotiListener = UINotiListeners::UINotiListener;

RECORD(UINotiListener, clickButton, noti, notiRegister, condition)
FIELDS(ARegisterNoti, NotiRegister, eventRegisters)
FIELDS(NotiListener, NotiDot, notificationGraphic, registers, conditions)
FIELDS(UINotiListeners, Component, uiNotiListner)

namespace {

// A missing condition counts as one that doesn't hold. The others are asked without a target, so a
// GameConditionOn is false here: its cast of null gives null.
bool Holds(GameCondition* condition) { return condition && condition->CheckCondition(nullptr); }

}  // namespace

void ARegisterNoti::WhenLoaded() {
  if (eventRegisters > 0)
    EventDispatcher::Instance()->AddListener(eventRegisters, {this, &NotiRegister::OnNotificationUpdated});
}

void NotiListener::WhenStarted() {
  for (const auto& channel : registers) ListenTo(channel);
  AssignClick();
}

bool NotiListener::CheckConditions() { return std::ranges::any_of(conditions, Holds); }

void NotiListener::SetNotificationGraphicState(bool show) {
  if (notificationGraphic) notificationGraphic->SetActive(show);
}

void UINotiListeners::WhenStarted() {
  for (const UINotiListener& entry : uiNotiListner) {
    if (entry.notiRegister) entry.notiRegister->onUpdate.AddOnce({this, &UINotiListeners::CheckToShow});
    if (entry.clickButton) entry.clickButton->AddEvent({this, &UINotiListeners::CheckToShow});
  }
}

void UINotiListeners::CheckToShow() {
  // Updates that come while the object is inactive are dropped; WhenEnabled checks again later.
  if (!object->IsActive()) return;
  // Stops at the first entry that holds: with false, true, true, index stays at 1 and only that
  // dot lights up.
  for (index = 0; index < uiNotiListner.size(); index++)
    if (CheckConditions()) return SetNotiStatus(true);
  SetNotiStatus(false);
}

bool UINotiListeners::CheckConditions() {
  return index < uiNotiListner.size() && Holds(uiNotiListner[index].condition);
}

void UINotiListeners::SetNotiStatus(bool show) {
  for (size_t i = 0; i < uiNotiListner.size(); i++)
    if (uiNotiListner[i].noti) uiNotiListner[i].noti->SetActive(show && i == index);
}

}  // namespace Vastel
