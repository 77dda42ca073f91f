#include "framework/widgets/Noti.h"

#include "engine/content/Fields.h"

namespace Vastel {

using UINotiListener = UINotiListeners::UINotiListener;

FIELDS(GameAction, DataAsset)
FIELDS(GameCondition, DataAsset)
FIELDS(NotiRegister, DataAsset)
FIELDS(EventNotiRegister, NotiRegister, eventRegisters)
FIELDS(ARegisterNoti, NotiRegister, eventRegisters)
FIELDS(NotiDot, Component, clickButton)
FIELDS(NotiListener, NotiDot, notificationGraphic, registers, conditions)
FIELDS(ANotiListener, NotiDot, noti, notiRegister, condition, eventRegisters)
RECORD(UINotiListener, clickButton, noti, notiRegister, condition)
FIELDS(UINotiListeners, Component, uiNotiListner)

namespace {

bool Holds(GameCondition* condition) { return condition && condition->CheckCondition(nullptr); }

}  // namespace

// ---- Registers

void EventNotiRegister::WhenLoaded() {
  for (int key : eventRegisters)
    EventDispatcher::Instance()->AddListener(key, {this, &NotiRegister::OnNotificationUpdated});
}

void ARegisterNoti::WhenLoaded() {
  if (eventRegisters > 0)
    EventDispatcher::Instance()->AddListener(eventRegisters, {this, &NotiRegister::OnNotificationUpdated});
}

// ---- One dot

void NotiDot::CheckToShow() {
  if (object->IsActive()) SetNotificationGraphicState(CheckConditions());
}

void NotiDot::AssignClick() {
  if (clickButton) clickButton->AddEvent({this, &NotiDot::CheckToShow});
}

void NotiDot::UnassignClick() {
  if (clickButton) clickButton->RemoveEvent({this, &NotiDot::CheckToShow});
}

void NotiDot::ListenTo(NotiRegister* channel) {
  if (channel) channel->onUpdate.Add({this, &NotiDot::CheckToShow});
}

void NotiListener::WhenStarted() {
  for (const auto& channel : registers) ListenTo(channel);
  AssignClick();
}

bool NotiListener::CheckConditions() { return std::ranges::any_of(conditions, Holds); }

void NotiListener::SetNotificationGraphicState(bool show) {
  if (notificationGraphic) notificationGraphic->SetActive(show);
}

void ANotiListener::WhenStarted() {
  ListenTo(notiRegister);
  AssignClick();
  if (eventRegisters > 0) EventDispatcher::Instance()->AddListener(eventRegisters, {this, &NotiDot::CheckToShow});
}

bool ANotiListener::CheckConditions() { return Holds(condition); }

void ANotiListener::SetNotificationGraphicState(bool show) {
  if (noti) noti->SetActive(show);
}

// ---- Several dots

void UINotiListeners::WhenStarted() {
  for (const UINotiListener& entry : uiNotiListner) {
    if (entry.notiRegister) entry.notiRegister->onUpdate.AddOnce({this, &UINotiListeners::CheckToShow});
    if (entry.clickButton) entry.clickButton->AddEvent({this, &UINotiListeners::CheckToShow});
  }
}

void UINotiListeners::CheckToShow() {
  if (!object->IsActive()) return;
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
