/*
 * Lets the player choose a language by tapping a button. Opening the popup gives the buttons their
 * callback, shows those whose language is offered and marks the current one. A tap goes through
 * ButtonLanguage::Select, which changes the language, has the popup put out all the buttons,
 * lights its own and then has the version line rewritten.
 */
#include "framework/text/LanguagePopup.h"

#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/frames/HUD.h"
#include "framework/text/LanguageSystem.h"

namespace Vastel {

// ---- ButtonLanguage

void ButtonLanguage::WhenCreated() {
  button_ = Get<ButtonBase>();
  button_->AddEvent({this, &ButtonLanguage::Select});
}

void ButtonLanguage::LoadLanguage(Callback<> actionChangerLanguage) {
  actionChangerLanguage_ = actionChangerLanguage;
  const LanguageSetting* setting = LanguageSetting::Ins();
  object->SetActive(setting && setting->Contains(Type));
  // Show uses button_, which WhenCreated sets, so the button has to be created before this is
  // called.
  Show(Type == LanguageSystem::Instance()->Type);
}

void ButtonLanguage::Select() {
  // Has to be asked before the change, for afterwards Type is already the new language.
  bool changes = Type != LanguageSystem::Instance()->Type;
  // This call returns nothing; failure shows only in Type keeping its old value, which the next
  // line looks for.
  if (changes) LanguageSystem::Instance()->ChangeLanguage(Type);
  if (Type != LanguageSystem::Instance()->Type) return;  // its file is broken
  actionChangerLanguage_();
  Show(true);
  if (changes) onSelected();
}

void ButtonLanguage::Show(bool selected) {
  button_->SetIcon(selected ? spriteSelect : spriteUnselect);
  button_->SetColor(selected ? selectColor : unselectColor);
  txtName->color = selected ? unselectColor : selectColor;
}

// ---- LanguagePopup

void LanguagePopup::AddEvent() {
  for (auto& button : buttonLanguages) button->onSelected = {this, &LanguagePopup::OnChangeLanguage};
  btnClose->AddEvent({this, &LanguagePopup::ClosePopup});
  if (tap2Hide) tap2Hide->AddEvent({this, &LanguagePopup::ClosePopup});
}

void LanguagePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  for (auto& button : buttonLanguages) button->LoadLanguage({this, &LanguagePopup::ResetAllButtonLanguage});
  // The language may have changed since the popup was last open, so the version line is written on
  // each opening.
  OnChangeLanguage();
}

void LanguagePopup::ResetAllButtonLanguage() {
  for (auto& button : buttonLanguages) button->UnSlect();
}

void LanguagePopup::OnChangeLanguage() {
  versionText->text = Language::GetKey("uilanguage_version", "Version:") + " " + Use().device->AppVersion();
}

void LanguagePopup::ClosePopup() {
  // Held in a local, so that the step after Hide doesn't have to ask this popup for its layer.
  Ref<HUDLayer> layer = Hud;
  Hide();
  layer->ShowNamed("SettingPopup");
}

FIELDS(ButtonLanguage, Component, Type, txtName, spriteSelect, spriteUnselect, selectColor, unselectColor)
FIELDS(LanguagePopup, TweenFrame, btnClose, buttonLanguages, versionText)

}  // namespace Vastel
