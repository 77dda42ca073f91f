/*
 * Shows the rules one page at a time, with a row of tabs to turn them. WhenCreated links each tab
 * to the popup and to its page; Select then keeps pages and tab colours in step.
 */
#include "battle/screens/PopupHowtoPlay.h"

#include "engine/content/Fields.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

FIELDS(ButtonHowToPlay, Component, txtDes, imgButton)
FIELDS(PopupHowtoPlay, Component, listTab, buttonHowToPlays, animShow, animHide, btnClose, cSelected, cNormal)

void ButtonHowToPlay::Select() {
  // The colours belong to the popup, so WhenCreated must have set the link first.
  imgButton->color = popup->cSelected;
  txtDes->color = Palette::Paper;
}

void ButtonHowToPlay::UnSelect() {
  imgButton->color = popup->cNormal;
  txtDes->color = Palette::Haze;
}

void PopupHowtoPlay::WhenCreated() {
  btnClose->AddEvent({this, &PopupHowtoPlay::Hide});
  for (size_t i = 0; i < buttonHowToPlays.size(); i++) {
    buttonHowToPlays[i]->popup = this;
    // Index 0 opens page 1; i is captured by value, so each button keeps its own page.
    buttonHowToPlays[i]->Need<ButtonBase>()->AddEvent({this, [this, i] { TurnTo(static_cast<int>(i) + 1); }});
  }
}

void PopupHowtoPlay::Show() {
  object->SetActive(true);
  // Select rather than TurnTo, so opening makes no page sound.
  Select(1);
  animShow->Play();
}

void PopupHowtoPlay::Hide() {
  // A second tap during the closing animation is ignored; the object goes off when it ends.
  if (!animHide->IsPlaying()) animHide->Play({this, [this] { object->SetActive(false); }}, /*restart=*/true);
}

void PopupHowtoPlay::TurnTo(int page) {
  PlaySound("page");
  Select(page);
}

void PopupHowtoPlay::Select(int page) {
  for (size_t i = 0; i < listTab.size(); i++) listTab[i]->SetActive(static_cast<int>(i) + 1 == page);
  for (size_t i = 0; i < buttonHowToPlays.size(); i++) {
    ButtonHowToPlay* tab = buttonHowToPlays[i];
    static_cast<int>(i) + 1 == page ? tab->Select() : tab->UnSelect();
  }
}

}  // namespace Vastel
