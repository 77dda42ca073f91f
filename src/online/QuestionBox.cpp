/*
 * Shows the questions of the platform services one at a time. Ask queues each with its callback,
 * the front one is on show, and Answer removes it, brings up the next and then passes the reply
 * on.
 */
#include "online/QuestionBox.h"

#include "engine/content/Fields.h"
#include "engine/platform/LocalServices.h"
#include "framework/frames/HUDManager.h"
#include "framework/text/Translated.h"

namespace Vastel {

FIELDS(QuestionBox, Component, box, question, btnYes, btnNo, yes, no)

void QuestionBox::WhenCreated() {
  btnYes->AddEvent({this, &QuestionBox::Yes});
  btnNo->AddEvent({this, &QuestionBox::No});
  translateQuestion = Translated;
  askPlayer = [self = Ref<QuestionBox>(this)](const PlayerQuestion& question, std::function<void(bool)> answer) {
    self->Ask(question, std::move(answer));
  };
}

void QuestionBox::WhenDestroyed() { askPlayer = nullptr; }

void QuestionBox::Ask(const PlayerQuestion& question, std::function<void(bool)> answer) {
  asked_.push_back({question, std::move(answer)});
  if (asked_.size() == 1) ShowNext();
}

void QuestionBox::ShowNext() {
  box->SetActive(!asked_.empty());
  if (asked_.empty()) return;
  HUDManager::IgnoreUserInput(false);  // a phone's own window takes taps while the game takes none
  const PlayerQuestion& next = asked_.front().question;
  question->text = next.text;
  yes->text = next.yes;
  no->text = next.no;
  btnYes->object->SetActive(!next.yes.empty());
  btnNo->object->SetActive(!next.no.empty());
  const bool advertisement = next.seconds > 0;
  // A question with a time limit counts as an advertisement: it answers yes by itself after those
  // seconds, and the back key is given no button.
  box->Need<BackKeyCover>()->answer = advertisement ? nullptr : btnNo.get();
  if (advertisement) wait_ = After(next.seconds, this, {this, &QuestionBox::Yes});
}

void QuestionBox::Answer(bool yes) {
  // Otherwise the timer of this question could answer the next one.
  wait_.Kill();
  if (asked_.empty()) return;
  auto answer = std::move(asked_.front().answer);
  asked_.pop_front();
  // The queue is in order before the callback runs, so the callback may ask again.
  ShowNext();
  answer(yes);
}

}  // namespace Vastel
