/*
 * Shows one line of text that rises, fades and then hides itself. Show may interrupt an earlier
 * notice, since it starts with Hide, which kills both tweens.
 */
#include "framework/spare/NotificationText.h"

#include "engine/content/Fields.h"
#include "framework/debug/Logs.h"

namespace Vastel {

FIELDS(NotificationText, Component, text, errorColor, infoColor)

Ref<NotificationText> NotificationText::Instance;

void NotificationText::WhenCreated() {
  Instance = this;
  object->KeepAlive();
  place_ = text->object->local.position;
}

NotificationText* NotificationText::Show(const std::string& title, NoticeType type, bool log) {
  Hide();
  if (log) Logs::Log(title);
  text->text = title;
  // Setting the whole colour also brings back the alpha that the last fade took away.
  text->color = type == NoticeType::Info ? infoColor : errorColor;
  text->object->local.position = place_;
  text->object->SetActive(true);
  rise_ = MoveLocal(text->object, place_ + Vec2{0, 50}, 0.8f).Delay(0.2f).With(Ease::Linear).Real();
  // Both tweens end together after 1 second: 0.2 + 0.8 for the rise, 0.8 + 0.2 here.
  fade_ = Change(text, &text->color.a, 0, 0.2f).Delay(0.8f).With(Ease::Linear).Real();
  fade_.Then({this, &NotificationText::Hide});
  return this;
}

void NotificationText::Hide() {
  rise_.Kill();
  fade_.Kill();
  text->object->SetActive(false);
}

}  // namespace Vastel
