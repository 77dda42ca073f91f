#pragma once
#include "framework/frames/TweenFrame.h"
#include "framework/text/Language.h"

namespace Vastel {

// A button that chooses a language.
class ButtonLanguage : public Component {
 public:
  Languages Type = Languages::en;
  Ref<Text> txtName;
  Sprite spriteSelect, spriteUnselect;
  Color selectColor, unselectColor;  // of the ground; the name on it has the other one
  Callback<> onSelected;             // the language has changed

  void LoadLanguage(Callback<> actionChangerLanguage);  // which puts out all buttons before this one lights up
  void Select();
  void UnSlect() { Show(false); }
  void WhenCreated() override;

 private:
  void Show(bool selected);
  Ref<ButtonBase> button_;
  Callback<> actionChangerLanguage_;
};

// Where the player chooses the language. It leads back to the settings.
class LanguagePopup : public TweenFrame {
 public:
  Ref<ButtonBase> btnClose;
  std::vector<Ref<ButtonLanguage>> buttonLanguages;
  Ref<Text> versionText;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void ClosePopup();
  void ResetAllButtonLanguage();
  void OnChangeLanguage();  // the screens behind it hear of the change themselves
};

}  // namespace Vastel
