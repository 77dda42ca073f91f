/*
 * Decides which save the player goes on with, and leads from the login screen into the game. A
 * guest goes straight to loading the local save; a signed-in player's copy is first fetched from
 * the server and compared with the one on the device. PSave::PlayAsAccount is the gate between the
 * two: it turns true only when one save has been chosen, and until then a signed-in player's
 * uploads are held back. Signing in from the settings takes its own path, which leaves the running
 * game alone until the player has answered.
 */
#include "online/GameLogin.h"

#include <nlohmann/json.hpp>

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/NotificationUI.h"
#include "online/GameURL.h"
#include "online/PSave.h"
#include "online/SaveUpload.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(GameLogin, Component, mainFrame, warningGroup, startsAnew, loginButton, signinGuest, cancelSignGuest,
       confirmSignGuest, lockbar, version, fetching, loginMessage, downloadView)

namespace {

bool HasSave() { return Use().files->Exists(GameURL::DataPath) || Use().files->Exists(GameURL::PreviousDataPath); }

void ShowIntro() {
  if (Links().tellStory()) return;
  Toast(Language::GetKey("noti_Intronotexist", "Intro not exist!"));
  SceneLoader::Instance()->ForceLoadGameScene();
}

void TellSettings() { Dispatch(EventKey::OnLoginGPSFinish); }

}  // namespace

// ---- The start

void GameLogin::OnAwake() {
  Time::scale = 1;
  // Only a logout empties the device. Preferences that were lost say nothing about the save.
  if (!PSave::FirstOpenGame.IsStored() && HasSave()) PSave::FirstOpenGame = false;
  // This also finishes a logout that was cut short: Logout sets the flag at once, but the files go
  // only a second later in EmptyPlayer.
  if (PSave::FirstOpenGame) {
    Use().preferences->DeleteAll();
    HandleFile::DeleteOldData();
  }
  loginButton->AddEvent({this, &GameLogin::LoginGPS});
  signinGuest->AddEvent({this, &GameLogin::ShowWarning});
  cancelSignGuest->AddEvent({this, &GameLogin::HideWarning});
  confirmSignGuest->AddEvent({this, [this] { LoginGuest(/*automatic=*/false); }});
  if (Use().network->Reachable()) serviceReady_ = Use().games->SetUp();
  EventDispatcher::Instance()->AddListener(EventKey::OnLoadHomeScene, {this, &GameLogin::AskWhichSave});
}

void GameLogin::WhenStarted() {
  if (LanguageSystem::Initialized()) LanguageSystem::Instance()->LoadDataLocalLanguage();  // no save is loaded yet
  version->text = Language::GetKey("uisetting_version", "version ") + Use().device->AppVersion();
  // Returns before any login is tried, so that nothing is loaded or written over the save.
  if (SaveLoad::IsUnreadable())
    return downloadView->Show(Language::GetKey("login_unreadable",
                                               "Your progress is on this device, but can't be read. It stays "
                                               "untouched. Please close the game and check its folder."));
  if (!AutoLogin()) ShowPanel();
}

void GameLogin::ShowWarning() {
  // The extra warning is for a device with a save, which confirming would delete.
  startsAnew->SetActive(HasSave());
  warningGroup->SetActive(true);
}

// Whoever signed in before comes back the same way, as soon as there is a network.
bool GameLogin::AutoLogin() {
  // A sign-in writes "." to this file and a logout writes an empty text, so anything but white
  // space means that someone signed in.
  bool remembered = HandleFile::ReadString(GameURL::AutoLogin).find_first_not_of(" \r\n\t") != std::string::npos;
  if (PSave::FirstOpenGame || !(remembered || HasSave()) || !Use().network->Reachable()) return false;
  if (PSave::PlayAsAccount) LoginGPS();
  else LoginGuest(/*automatic=*/true);
  // True means that a login was begun, not that it succeeded; a failed one brings the panel back
  // itself.
  return true;
}

void GameLogin::ShowPanel() {
  mainFrame->SetActive(true);
  WaitForNetwork();
}

void GameLogin::HidePanel() {
  mainFrame->SetActive(false);
  HideWarning();
}

// The panel's guest button starts a new game: a returning player must not need it only because the network was late.
void GameLogin::WaitForNetwork() {
  networkWait_.Kill();
  if (Use().network->Reachable()) return;
  networkWait_ = After(1, this, [this] {
    // Looks again each second while the panel is open. The chain ends when a login begins, when
    // the panel is closed, or when the network is there but AutoLogin has nobody to bring back.
    if (mainFrame->activeSelf() && !AutoLogin()) WaitForNetwork();
  });
}

void GameLogin::Notice(const std::string& text) {
  lockbar->object->SetActive(true);
  lockbar->SetContent(text, 0.5f)->Show();
}

// ---- As a guest

void GameLogin::LoginGuest(bool automatic) {
  // Only a guest who confirmed the warning starts anew; an automatic login goes on with the save
  // that is there.
  if (!automatic) HandleFile::DeleteOldData();
  HandleFile::WriteString(GameURL::AutoLogin, ".");
  PSave::PlayAsAccount = false;
  ActionOnSignIn();
}

void GameLogin::ActionOnSignIn() {
  PSave::FirstOpenGame = false;
  HidePanel();
  RM::Instance()->LoadAllData({this, &GameLogin::LoadDataComplete});
}

void GameLogin::LoadDataComplete() {
  // Set here as well because ReplaceProgress comes here without passing through ActionOnSignIn.
  PSave::FirstOpenGame = false;
  HidePanel();
  const TutorialRS* tutorial = GameRS::Ins()->Tut;
  if (tutorial->IsTutGameDone) return SceneLoader::Instance()->LoadHomeScene();
  SceneLoader::Instance()->ActiveLoading(false);
  if (tutorial->IsIntro) SceneLoader::Instance()->ForceLoadGameScene();
  else ShowIntro();
}

// ---- With the games service

bool GameLogin::CheckInitPGS() {
  if (serviceReady_) return true;
  if (Use().network->Reachable()) serviceReady_ = Use().games->SetUp();
  Notice(GameDefine::WaitForGPS);
  return serviceReady_;
}

void GameLogin::LoginGPS() {
  if (!CheckInitPGS()) return ShowPanel();
  HidePanel();  // a guest's game must not begin meanwhile
  Use().games->Authenticate({this, &GameLogin::Authenticated});
}

void GameLogin::Authenticated(bool success) {
  if (!success) {
    Notice(GameDefine::LoginFail);
    return ShowPanel();
  }
  HandleFile::WriteString(GameURL::AutoLogin, ".");
  Notice(GameDefine::LoginSuccess);
  Download({this, &GameLogin::Downloaded}, {this, &GameLogin::DownloadFailed});
}

void GameLogin::Download(Callback<std::string> done, Callback<std::string> failed) {
  // Wraps both callbacks, so that the fetching state is cleared before either goes on, whether the
  // request succeeded or failed.
  const auto answered = [this](Callback<std::string> next) {
    return Callback<std::string>(this, [this, next](std::string reply) {
      isFetching_ = false;
      fetching->SetActive(false);
      next(reply);
    });
  };
  isFetching_ = true;
  fetching->SetActive(!SaveLoad::Instance()->loaded);  // else the settings say so, and nothing lies over the game
  GameURL::Post(GameURL::DownloadData, GetUserId(), {{"version", GameURL::DefaultVersion}}, answered(done),
                answered(failed));
}

void GameLogin::Downloaded(std::string reply) {
  SaveLoad::ReadDocument();  // a damaged save is mended before it is weighed or sent
  switch (GameURL::JudgeSave(reply)) {
    case GameURL::CloudSave::Unreadable: return DownloadFailed(reply);
    case GameURL::CloudSave::None: return OpenAccount();
    case GameURL::CloudSave::Found: break;
  }
  switch (SaveUpload::Compare(GetUserId(), reply, SaveLoad::LoadStringLocalData())) {
    case SaveUpload::Newer::Server: return UseCloudSave(reply);
    case SaveUpload::Newer::Device: return KeepLocalSave();
    case SaveUpload::Newer::Unclear:
      return loginMessage->Open(reply, {this, &GameLogin::UseCloudSave}, {this, &GameLogin::KeepLocalSave});
  }
}

void GameLogin::DownloadFailed(std::string) {
  LogWarning("the player's save could not be fetched");
  // Nothing is loaded or sent here. Going on with the local save could later put an older state
  // over the one on the server.
  downloadView->Show(Language::GetKey(
      "login_notfetched",
      "Your progress could not be fetched from the server. Please close the game and try again later."));
}

void GameLogin::OpenAccount() {
  ForceUploadUserProfile();
  KeepLocalSave();
}

void GameLogin::UseCloudSave(std::string document) {
  if (!StoreCloudSave(document))
    return downloadView->Show(Language::GetKey(
        "login_noroom",
        "Your progress is safe on the server, but this device has no room for it. Please make some and start again."));
  ActionOnSignIn();
}

void GameLogin::KeepLocalSave() {
  SendLocalSave();
  ActionOnSignIn();
}

// ---- One of the two saves goes on. Only from here on are saves sent to the account.

bool GameLogin::StoreCloudSave(const std::string& document) {
  // Writing comes first: if it fails, the account isn't marked as chosen and the callers can still
  // back out.
  if (!SaveLoad::SaveLocalData(document)) return false;
  SaveUpload::ServerHas(GetUserId(), document);
  PSave::PlayAsAccount = true;
  StoreUserId();
  return true;
}

void GameLogin::SendLocalSave() {
  // The flag has to be set before the upload, since UploadUserData turns a signed-in player away
  // without it.
  PSave::PlayAsAccount = true;
  StoreUserId();
  UploadUserData();
}

// ---- From the settings

void GameLogin::LoginGPSFromSetting() {
  if (CheckInitPGS()) Use().games->Authenticate({this, &GameLogin::AuthenticatedFromSetting});
  else TellSettings();
}

void GameLogin::AuthenticatedFromSetting(bool success) {
  Notice(success ? GameDefine::LoginSuccess : GameDefine::LoginFail);
  if (success) Download({this, &GameLogin::DownloadedFromSetting}, {this, [](std::string) { TellSettings(); }});
  // Told once now, while the download may still be under way, and again when its answer arrives.
  TellSettings();
}

void GameLogin::DownloadedFromSetting(std::string reply) {
  TellSettings();
  switch (GameURL::JudgeSave(reply)) {
    case GameURL::CloudSave::Unreadable: return LogWarning("the account's save could not be read");
    case GameURL::CloudSave::None: ForceUploadUserProfile(); return KeepProgress();
    case GameURL::CloudSave::Found: lateSave_ = std::move(reply); return AskWhichSave();
  }
}

// The server may answer when the player is in a battle already; then the question waits until it is over.
void GameLogin::AskWhichSave() {
  if (lateSave_.empty() || SceneLoader::Instance()->IsBattleUnderWay()) return;
  // Called both when the answer arrives and whenever the home screen loads. The exchange empties
  // lateSave_, so the question is asked once for each download.
  loginMessage->Open(std::exchange(lateSave_, {}), {this, &GameLogin::ReplaceProgress},
                     {this, &GameLogin::KeepProgress});
}

void GameLogin::KeepProgress() {
  SendLocalSave();
  TellSettings();
}

void GameLogin::ReplaceProgress(std::string document) {
  // If the server's copy can't be stored, the player is signed out and the running game goes on
  // with its own save.
  if (!StoreCloudSave(document)) return CancelSignIn();
  TellSettings();
  SceneLoader::Instance()->ActiveLoading(true);
  // The data in memory is reset before the stored document is loaded, so that the old progress
  // doesn't carry over into the new one.
  GameRS::Ins()->Reload();
  RM::Instance()->LoadAllData({this, &GameLogin::LoadDataComplete});
}

// ---- Signing out

void GameLogin::ForceLogout() {
  PSave::PlayAsAccount = false;
  Use().games->SignOut();
}

void GameLogin::CancelSignIn() {
  ForceLogout();
  // Without a loaded save there is no game to return to, so the panel has to offer the choice
  // again.
  if (!SaveLoad::Instance()->loaded) ShowPanel();
  TellSettings();
}

void GameLogin::Logout() {
  Use().preferences->DeleteAll();
  // Has to follow DeleteAll, which would wipe the flag too.
  PSave::FirstOpenGame = true;
  ForceLogout();
  GameRS::Ins()->Reload();  // from here on nothing is saved
  SceneLoader::Instance()->LoadLoginScene({}, /*loadAsyn=*/false);
  // The files are deleted only after the reload has stopped saving; otherwise a late save could
  // write the old progress back.
  After(1, this, {this, &GameLogin::EmptyPlayer});
}

void GameLogin::EmptyPlayer() {
  ShowPanel();
  HandleFile::WriteString(GameURL::AutoLogin, "");
  HandleFile::DeleteOldData();
}

// ---- The server's copy

std::string GameLogin::GetUserId() {
  // A guest's name takes five characters of the device id from the third on: "abcdefgh" gives
  // "guestcdefg".
  return Use().games->SignedIn() ? Use().games->PlayerId() : "guest" + Use().device->Id().substr(2, 5);
}

void GameLogin::UploadUserData() {
  // Signed in, but not yet decided which save counts: the account's one must not be touched.
  if (Use().games->SignedIn() && !PSave::PlayAsAccount) return;
  SaveUpload::Instance()->Send(GetUserId(), SaveLoad::Instance()->NewestText());
}

void GameLogin::ForceUploadUserData() {
  // Before a save is loaded there is no progress in memory worth sending.
  if (SaveLoad::Instance()->loaded) UploadUserData();
}

void GameLogin::ForceUploadUserProfile() {
  GameURL::Post(GameURL::UploadUserProfile, GetUserId(),
                {{"name", GameRS::Ins()->Profile->pName}, {"avatar", "2"}, {"token", ""}},
                {this, [this](std::string) { StoreUserId(); }});
}

void GameLogin::StoreUserId() { HandleFile::WriteString(GameURL::UserIdPath, GetUserId()); }

// The variable exists for its initializer, which hooks the upload into saving at program start.
// From then on a save by an account player is also sent to the server; a guest's save isn't sent
// by this hook. Asking Initialized first keeps a save from reaching for a login object that isn't
// there.
[[maybe_unused]] static const bool uploadLinked = [] {
  Above().saved = [] {
    if (PSave::PlayAsAccount && GameLogin::Initialized()) GameLogin::Instance()->UploadUserData();
  };
  return true;
}();

}  // namespace Vastel
