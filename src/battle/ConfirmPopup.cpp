/*
 * Runs two popups: a question with two answers, and the paged rules of the game. Init fills the
 * question but does not show it; the buttons are wired once in WhenStarted and run the actions
 * that the last Init left. In the rules, Select keeps the visible page and the highlighted tab
 * button in step, counting pages from 1.
 */
#include "battle/ConfirmPopup.h"

#include "battle/PopupHowtoPlay.h"
#include "engine/Fields.h"

namespace Vastel {

FIELDS(ConfirmPopup, TweenFrame, confirmButton, cancelButton, closeButton, titleText, contentText, confirmText, cancelText)
FIELDS(ButtonHowToPlay, Component, txtDes, imgButton)
FIELDS(PopupHowtoPlay, Component, buttons, listTab, buttonHowToPlays, animShow, animHide, btnClose, cSelected, cNormal)

// ---- ConfirmPopup

ConfirmPopup* ConfirmPopup::Init(Callback<> onYes, Callback<> onNo, const std::string& title, const std::string& content,
                                 const std::string& btnConfirmTitle, const std::string& btnCancelTitle, bool hideOnYes,
                                 bool hideOnNo, bool btnClose) {
  successAction = std::move(onYes);
  failAction = std::move(onNo);
  titleText->text = title;
  contentText->text = content;
  confirmText->text = btnConfirmTitle;
  cancelText->text = btnCancelTitle;
  // An empty text hides its part: with btnCancelTitle empty there is no cancel button. The close
  // button has no text and goes by its own flag.
  titleText->object->SetActive(!title.empty());
  confirmButton->object->SetActive(!btnConfirmTitle.empty());
  cancelButton->object->SetActive(!btnCancelTitle.empty());
  closeButton->object->SetActive(btnClose);
  hideOnClickYes = hideOnYes;
  hideOnClickNo = hideOnNo;
  return this;
}

void ConfirmPopup::WhenStarted() {
  confirmButton->AddEvent({this, &ConfirmPopup::Yes});
  cancelButton->AddEvent({this, &ConfirmPopup::No});
  closeButton->AddEvent({this, &ConfirmPopup::Close});
}

void ConfirmPopup::Yes() {
  // The action runs while the popup is still open; with hideOnClickYes false it stays open and can
  // be answered again.
  successAction();
  if (hideOnClickYes) Close();
}

void ConfirmPopup::No() {
  failAction();
  if (hideOnClickNo) Close();
}

// The close button comes straight here and runs neither action, so closing is not the same as
// answering no.
void ConfirmPopup::Close() { Hide(); }

// ---- The rules of the game

void ButtonHowToPlay::Select() {
  imgButton->color = popup->cSelected;
  txtDes->color.a = 1;
}

void ButtonHowToPlay::UnSelect() {
  imgButton->color = popup->cNormal;
  txtDes->color.a = 0.4f;
}

void PopupHowtoPlay::WhenStarted() {
  btnClose->AddEvent({this, &PopupHowtoPlay::Hide});
  for (size_t i = 0; i < buttons.size(); i++)
    buttons[i]->AddEvent({this, [this, i] { Select(static_cast<int>(i) + 1); }});
}

void PopupHowtoPlay::Show() {
  object->SetActive(true);
  Select(1);
  if (animShow) animShow->Play({}, true);
}

void PopupHowtoPlay::Hide() {
  // The popup stays active until the animation ends, or nothing of it would be seen.
  if (animHide) animHide->Play({this, [this] { object->SetActive(false); }}, true);
  else object->SetActive(false);
}

void PopupHowtoPlay::Select(int page) {
  // Page 2 leaves only listTab[1] active; a page outside the list would hide them all.
  for (size_t i = 0; i < listTab.size(); i++) listTab[i]->SetActive(static_cast<int>(i) + 1 == page);
  for (size_t i = 0; i < buttonHowToPlays.size(); i++) {
    ButtonHowToPlay* tab = buttonHowToPlays[i];
    // Must come before Select and UnSelect, which read their colors through popup.
    tab->popup = this;
    static_cast<int>(i) + 1 == page ? tab->Select() : tab->UnSelect();
  }
}

}  // namespace Vastel
