/*
 * Runs three dialogs around signing in: the choice between two saves, a sign-out that waits for
 * the last upload, and a notice whose button quits the game. The first two keep the callbacks
 * given to Open and begin to hide before they run one. Their flags, asking_ and waiting_, turn
 * away answers that come too late.
 */
#include "online/LoginViews.h"

#include "data/Purchase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/widgets/NotificationUI.h"
#include "online/GameLogin.h"
#include "online/PSave.h"
#include "online/SaveUpload.h"

namespace Vastel {

FIELDS(LoginMessage, Component, btnLoad, btnKeep, btnClose, showAnimation, hideAnimation)
FIELDS(LogoutMessage, TweenFrame, text, sending, btnCancel, btnConfirm)
FIELDS(DownloadDataPopup, Component, message, btnQuit)

// ---- LoginMessage

void LoginMessage::WhenCreated() {
  btnLoad->AddEvent({this, &LoginMessage::Load});
  btnKeep->AddEvent({this, &LoginMessage::Keep});
  btnClose->AddEvent({this, &LoginMessage::Close});
}

void LoginMessage::Open(const std::string& data, Callback<std::string> onLoad, Callback<> onKeep) {
  data_ = data;
  onLoad_ = std::move(onLoad);
  onKeep_ = std::move(onKeep);
  asking_ = true;
  object->SetActive(true);
  // A hide from the last question may still be running, and its end would switch the object off
  // under the new one.
  hideAnimation->Stop();
  showAnimation->Play({}, /*restart=*/true);
}

bool LoginMessage::Hide() {
  // Only the first tap gets through. The buttons can still be there while the hide animation
  // plays, and a second tap then finds asking_ false and runs no callback.
  if (!std::exchange(asking_, false)) return false;
  showAnimation->Stop();
  hideAnimation->Play({this, [this] { object->SetActive(false); }}, /*restart=*/true);
  return true;
}

void LoginMessage::Load() {
  if (Hide()) onLoad_(data_);
}

void LoginMessage::Keep() {
  if (Hide()) onKeep_();
}

void LoginMessage::Close() {
  if (Hide()) GameLogin::Instance()->CancelSignIn();
}

// ---- LogoutMessage

void LogoutMessage::AddEvent() {
  btnCancel->AddEvent({this, &LogoutMessage::Cancel});
  btnConfirm->AddEvent({this, &LogoutMessage::Confirm});
}

void LogoutMessage::Open(Callback<> onCancel, Callback<> onConfirm) {
  onCancel_ = std::move(onCancel);
  onConfirm_ = std::move(onConfirm);
  Wait(false);
}

void LogoutMessage::OnHide(Callback<> onCompleted, bool instant) {
  // An upload can end after the dialog was closed; with the flag cleared, Sent ignores it and
  // nobody is signed out.
  waiting_ = false;
  TweenFrame::OnHide(onCompleted, instant);
}

void LogoutMessage::Cancel() {
  Hide();
  onCancel_();
}

// Signing out empties the device, so the account must have everything first.
void LogoutMessage::Confirm() {
  if (IsPurchaseOpen()) return Refuse(Constant::PurchaseOpen());
  Wait(true);
  // With nothing on its way WhenSent answers at once, inside this call. So waiting_ has to be true
  // before it, or Sent would drop the answer.
  SaveUpload::Instance()->WhenSent({this, &LogoutMessage::Sent});
}

void LogoutMessage::Wait(bool waiting) {
  waiting_ = waiting;
  text->SetActive(!waiting);
  sending->SetActive(waiting);
  btnConfirm->SetState(!waiting);
}

void LogoutMessage::Sent(bool arrived) {
  if (!waiting_) return;
  if (!arrived) return Refuse(Constant::InternetNotAvalable());
  // Stays true until the upload has arrived, so a refused sign-out leaves the player with the
  // account.
  PSave::PlayAsAccount = false;
  Hide();
  onConfirm_();
}

// Ends as a cancel does, so onCancel_ also runs when an open purchase or a failed upload stops the
// sign-out.
void LogoutMessage::Refuse(const std::string& why) {
  Toast(why);
  Cancel();
}

// ---- DownloadDataPopup

void DownloadDataPopup::WhenCreated() {
  btnQuit->AddEvent([] { Use().device->Quit(); });
}

void DownloadDataPopup::Show(const std::string& text) {
  message->text = text;
  object->SetActive(true);
  Ref<CanvasGroup> group = Get<CanvasGroup>();
  group->alpha = 0;
  Change(group, &group->alpha, 1, 1).Real();
}

}  // namespace Vastel
