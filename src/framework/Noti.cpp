/*
 * Decides when notification dots show. Channels, buttons and game events call CheckToShow on a
 * listener, which asks its conditions again and switches its graphics. NotiCondition looks its
 * answer up by name in a table that Answer fills. Listeners hook themselves up when they start.
 */
#include "framework/Noti.h"

#include <algorithm>
#include <unordered_map>

#include "engine/Fields.h"
#include "framework/EventDispatcher.h"

namespace Vastel {

using UINotiListener = UINotiListeners::UINotiListener;

FIELDS(GameAction, DataAsset)
FIELDS(GameCondition, DataAsset)
FIELDS(NotiCondition, GameCondition, about)
FIELDS(NotiRegister, DataAsset)
FIELDS(EventNotiRegister, NotiRegister, eventRegisters)
FIELDS(NotiListener, Component, clickButton, notificationGraphic, registers, conditions)
FIELDS(ANotiListener, NotiListener, eventRegisters)
RECORD(UINotiListener, clickButton, noti, notiRegister, condition)
FIELDS(UINotiListeners, Component, uiNotiListner)

namespace {

// Built inside the function, so that Answer can be called from static initializers of other source
// files, whatever their order.
std::unordered_map<std::string, std::function<bool()>>& Answers() {
  static std::unordered_map<std::string, std::function<bool()>> answers;
  return answers;
}

// An empty entry counts as no. Dots pass no target, so a GameConditionOn, whose cast of null
// fails, answers no here.
bool Holds(GameCondition* condition) { return condition && condition->CheckCondition(nullptr); }

}  // namespace

bool NotiCondition::Answer(const std::string& about, std::function<bool()> answer) {
  // A second answer under the same name replaces the first. The returned true only lets a static
  // constant make the call.
  Answers()[about] = std::move(answer);
  return true;
}

bool NotiCondition::CheckCondition(Entity*) {
  auto found = Answers().find(about);
  return found != Answers().end() && found->second();
}

void EventNotiRegister::WhenLoaded() {
  for (int key : eventRegisters)
    EventDispatcher::Instance()->AddListener(key, {this, &EventNotiRegister::OnNotificationUpdated});
}

// ---- One dot

void NotiListener::WhenStarted() {
  for (const auto& channel : registers)
    if (channel) channel->onUpdate.Add({this, &NotiListener::CheckToShow});
  if (clickButton) clickButton->AddEvent({this, &NotiListener::CheckToShow});
}

void NotiListener::CheckToShow() {
  // An inactive dot skips the check; WhenEnabled makes up for it later.
  if (object->IsActive()) SetNotificationGraphicState(CheckConditions());
}

bool NotiListener::CheckConditions() {
  // Asks in order and stops at the first yes. Without conditions the dot stays hidden.
  return std::ranges::any_of(conditions, [](const auto& condition) { return Holds(condition); });
}

void NotiListener::SetNotificationGraphicState(bool show) {
  if (notificationGraphic) notificationGraphic->SetActive(show);
}

void ANotiListener::WhenStarted() {
  NotiListener::WhenStarted();
  // Comes on top of the channels and the button that the base class hooks up.
  if (eventRegisters > 0)
    EventDispatcher::Instance()->AddListener(eventRegisters, {this, &ANotiListener::CheckToShow});
}

// ---- Several dots

void UINotiListeners::WhenStarted() {
  for (const UINotiListener& entry : uiNotiListner) {
    if (entry.notiRegister) entry.notiRegister->onUpdate.Add({this, &UINotiListeners::CheckToShow});
    if (entry.clickButton) entry.clickButton->AddEvent({this, &UINotiListeners::CheckToShow});
  }
}

void UINotiListeners::CheckToShow() {
  if (!object->IsActive()) return;
  bool shown = false;
  for (const UINotiListener& entry : uiNotiListner) {
    // After the first yes the later conditions are not even asked, and their dots are switched
    // off: no, yes, yes shows the second alone. An entry without a dot still takes the place if
    // its condition holds.
    bool show = !shown && Holds(entry.condition);
    if (entry.noti) entry.noti->SetActive(show);
    shown |= show;
  }
}

}  // namespace Vastel
