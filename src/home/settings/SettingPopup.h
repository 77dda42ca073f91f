#pragma once
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

// Sound, language and the account. Opening it also sends the progress to the server.
class SettingPopup : public TweenFrame {
 public:
  Ref<SwitchButton> soundButton, musicButton, vibrateButton;
  Ref<ButtonBase> languageButton, loginButton, logOutButton, closeButton;
  Ref<Text> textCurrentLanguage, versionText, accountText;

  void AddOnClose(Callback<> action) { onClose_ = std::move(action); }
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  static void ShowComingSoon();

 private:
  void OnClose() { OnBack(); }
  void OpenLanguagePopup();
  void UpdateLoginUI();
  void ShowAccount();
  void Login();
  void Logout();
  void OnConfirmLogout();
  Callback<> onClose_;
};

}  // namespace Vastel
