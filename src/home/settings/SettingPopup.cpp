/*
 * Binds the switches straight to the sound settings and keeps the account area in step with the
 * login. Opening the popup saves and uploads first, then fills the texts. A login started here
 * ends in an event, upon which UpdateLoginUI redraws the account and gives input back; a logout
 * goes through a question first.
 */
#include "home/settings/SettingPopup.h"

#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/LanguagePopup.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/NotificationUI.h"
#include "online/GameLogin.h"
#include "online/PSave.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(SettingPopup, TweenFrame, soundButton, musicButton, vibrateButton, languageButton, loginButton, logOutButton,
       closeButton, textCurrentLanguage, versionText, accountText)

namespace {

// Turning it on gives one vibration as a sample. The setting is stored first, so it is already on
// by then.
void OnClickVibrate(bool on) {
  SoundManager::SetVibrateEnable(on);
  if (on) Use().device->Vibrate();
}

// The local save comes first, so the upload follows a fresh save.
void SaveAndUpload() {
  SaveLoad::Instance()->SaveLocal();
  GameLogin::Instance()->ForceUploadUserData();
}

// Looks up the current type in the list of languages, and falls back to English when no entry
// matches.
std::string CurrentLanguageName() {
  for (const auto& language : LanguageSetting::Ins()->langauges)
    if (language.Type == LanguageSystem::Instance()->Type) return language.Description;
  return "English";
}

}  // namespace

void SettingPopup::AddEvent() {
  // Each switch gets a pair of functions, one that reads the setting and one that writes it, so
  // the popup holds no copy of the state.
  soundButton->Bind(SoundManager::SoundEffectEnable, SoundManager::SetSoundEffectEnable);
  musicButton->Bind(SoundManager::BackgroundMusicEnable, SoundManager::SetBackgroundMusicEnable);
  vibrateButton->Bind(SoundManager::VibrateEnable, OnClickVibrate);
  closeButton->AddEvent({this, &SettingPopup::OnClose});
  tap2Hide->AddEvent({this, &SettingPopup::OnClose});
  languageButton->AddEvent({this, &SettingPopup::OpenLanguagePopup});
  loginButton->AddEvent({this, &SettingPopup::Login});
  logOutButton->AddEvent({this, &SettingPopup::Logout});
  EventDispatcher::Instance()->AddListener(EventKey::OnLoginGPSFinish, {this, &SettingPopup::UpdateLoginUI});
}

void SettingPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  SaveAndUpload();
  ShowAccount();
  textCurrentLanguage->text = CurrentLanguageName();
  versionText->text = Language::GetKey("uisetting_version", "version ") + Use().device->AppVersion();
}

void SettingPopup::ShowComingSoon() { Toast(Constant::ComingSoon()); }

Frame* SettingPopup::OnBack() {
  // Emptied before the call, so the callback runs once even if it leads back here.
  std::exchange(onClose_, {})();
  return Hide();
}

void SettingPopup::OpenLanguagePopup() {
  // Hides directly instead of through OnBack, so onClose_ does not run on the way to the
  // languages.
  Hide();
  Hud->Show<LanguagePopup>();
}

// ---- The account

void SettingPopup::ShowAccount() {
  // Fetching goes before signed in: while it lasts the text speaks of fetching, whichever button
  // is shown, and the login button is disabled.
  const bool signedIn = PSave::PlayAsAccount, fetching = GameLogin::Instance()->IsFetching();
  loginButton->object->SetActive(!signedIn);
  loginButton->SetState(!fetching, /*setAlpha=*/false, /*setMat=*/true);
  logOutButton->object->SetActive(signedIn);
  accountText->text = fetching ? Language::GetKey("login_fetching", "Fetching your progress...")
                      : signedIn
                          ? Language::GetKey("uisetting_account_kept", "Your progress is kept with your account.")
                          : Language::GetKey("uisetting_account_guest", "Sign in to keep your progress on any device.");
}

void SettingPopup::UpdateLoginUI() {
  if (!Showed) return;
  ShowAccount();
  HUDManager::IgnoreUserInput(false);
}

void SettingPopup::Login() {
  // Checked before input is blocked, because offline no login would start and no event would come
  // to unblock it.
  if (!Use().network->Reachable()) return Toast(GameDefine::InternetDisconnected);
  // Stays blocked until OnLoginGPSFinish reaches UpdateLoginUI with the popup showing.
  HUDManager::IgnoreUserInput(true);
  SaveLoad::Instance()->SaveLocal();
  GameLogin::Instance()->LoginGPSFromSetting();
}

void SettingPopup::Logout() {
  // Uploads before the question is asked, while the account is still signed in.
  SaveAndUpload();
  Hud->Show<LogoutMessage>()->Open(/*onCancel=*/{}, {this, &SettingPopup::OnConfirmLogout});
}

void SettingPopup::OnConfirmLogout() {
  GameRS::Ins()->Profile->ResetName();
  GameLogin::Instance()->Logout();
  ShowAccount();
}

}  // namespace Vastel
