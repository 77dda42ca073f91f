/*
 * Shows or hides dots by asking their condition again whenever something may have changed. Button
 * clicks, channels and game events all lead to CheckToShow, which hands the answer of
 * CheckConditions to the graphic. An EventNotiRegister turns its event keys into channel updates
 * once it is loaded, and an ANotiListener subscribes when it starts.
 */
#include "framework/widgets/Noti.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(GameAction, DataAsset)
FIELDS(GameCondition, DataAsset)
FIELDS(NotiRegister, DataAsset)
FIELDS(EventNotiRegister, NotiRegister, eventRegisters)
FIELDS(NotiDot, Component, clickButton)
FIELDS(ANotiListener, NotiDot, noti, notiRegister, condition, eventRegisters)

// ---- Registers

void EventNotiRegister::WhenLoaded() {
  for (int key : eventRegisters)
    EventDispatcher::Instance()->AddListener(key, {this, &NotiRegister::OnNotificationUpdated});
}

// ---- One dot

void NotiDot::CheckToShow() {
  // A hidden dot skips the question; WhenEnabled asks it when the dot appears.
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

void ANotiListener::WhenStarted() {
  ListenTo(notiRegister);
  AssignClick();
  if (eventRegisters > 0) EventDispatcher::Instance()->AddListener(eventRegisters, {this, &NotiDot::CheckToShow});
}

// Without a condition the answer is no, so the dot stays hidden.
bool ANotiListener::CheckConditions() { return condition && condition->CheckCondition(nullptr); }

void ANotiListener::SetNotificationGraphicState(bool show) {
  if (noti) noti->SetActive(show);
}

}  // namespace Vastel
