/*
 * Puts one question on the screen and sends the player's answer to the caller. Init writes the
 * labels, callbacks and flags of the question and lays out the two answer buttons; AdviseAgainst
 * may then exchange them. A click runs the matching callback and afterwards hides the popup,
 * unless Init was told to keep it open.
 */
#include "battle/screens/ConfirmPopup.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ConfirmPopup, TweenFrame, confirmButton, cancelButton, closeButton, titleText, contentText, confirmText,
       cancelText)

ConfirmPopup* ConfirmPopup::Init(Callback<> onYes, Callback<> onNo, const std::string& title,
                                 const std::string& content, const std::string& btnConfirmTitle,
                                 const std::string& btnCancelTitle, bool hideOnYes, bool hideOnNo, bool btnClose) {
  successAction = std::move(onYes);
  failAction = std::move(onNo);
  titleText->text = title;
  contentText->text = content;
  confirmText->text = btnConfirmTitle;
  cancelText->text = btnCancelTitle;
  titleText->object->SetActive(!title.empty());
  confirmButton->object->SetActive(!btnConfirmTitle.empty());
  cancelButton->object->SetActive(!btnCancelTitle.empty());
  closeButton->object->SetActive(btnClose);
  hideOnClickYes = hideOnYes;
  hideOnClickNo = hideOnNo;
  // Puts "yes" back in the main place if an earlier question was turned round by AdviseAgainst.
  SetMainButton(confirmButton, cancelButton);
  return this;
}

void ConfirmPopup::AdviseAgainst() { SetMainButton(cancelButton, confirmButton); }

// The main button is the gold one on the right.
void ConfirmPopup::SetMainButton(ButtonBase* main, ButtonBase* other) {
  // A main button already on the right stays there, so a repeated call changes nothing. Otherwise
  // place and look are exchanged together, and the gold stays on the right.
  if (main->object->local.position.x >= other->object->local.position.x) return;
  Text *mainLabel = main->GetInChildren<Text>(), *otherLabel = other->GetInChildren<Text>();
  std::swap(main->object->local.position, other->object->local.position);
  std::swap(main->Need<Image>()->color, other->Need<Image>()->color);
  std::swap(mainLabel->color, otherLabel->color);
  std::swap(mainLabel->fitHeight, otherLabel->fitHeight);
}

void ConfirmPopup::WhenStarted() {
  confirmButton->AddEvent({this, &ConfirmPopup::Yes});
  cancelButton->AddEvent({this, &ConfirmPopup::No});
  closeButton->AddEvent({this, &ConfirmPopup::Close});
}

void ConfirmPopup::Yes() {
  successAction();
  if (hideOnClickYes) Close();
}

void ConfirmPopup::No() {
  failAction();
  if (hideOnClickNo) Close();
}

// Neither callback runs here: the close button leaves the question unanswered.
void ConfirmPopup::Close() { Hide(); }

}  // namespace Vastel
