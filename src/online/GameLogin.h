#pragma once
#include <string>

#include "framework/core/Singleton.h"
#include "framework/widgets/LockbarNotify.h"
#include "online/LoginViews.h"

namespace Vastel {

// Where every start of the game passes: as a guest, or with the platform's games service and a copy of the progress on
// the server. It stays for the settings and for every save that is mirrored.
class GameLogin : public SingletonBindAlive<GameLogin> {
 public:
  Ref<SceneObject> mainFrame, warningGroup;
  Ref<SceneObject> startsAnew;  // in the warning, when there is something to lose
  Ref<ButtonBase> loginButton, signinGuest, cancelSignGuest, confirmSignGuest;
  Ref<LockbarNotify> lockbar;
  Ref<Text> version;
  Ref<SceneObject> fetching;  // says at the start that the account's save is on its way
  Ref<LoginMessage> loginMessage;
  Ref<DownloadDataPopup> downloadView;

  void OnAwake() override;
  void WhenStarted() override;

  void LoginGuest(bool automatic);  // else with a new game
  void LoginGPSFromSetting();
  bool IsFetching() const { return isFetching_; }  // the account's save
  void Logout();
  void ForceLogout();
  void CancelSignIn();  // neither of two saves was chosen
  static std::string GetUserId();
  void UploadUserData();       // each save, while the player plays with an account
  void ForceUploadUserData();  // also a guest's
  void ForceUploadUserProfile();

 private:
  void ShowPanel();
  void HidePanel();
  void WaitForNetwork();
  bool AutoLogin();
  void ShowWarning();
  void HideWarning() { warningGroup->SetActive(false); }
  void LoginGPS();
  bool CheckInitPGS();  // also tries to set the games service up, and tells the player to wait
  void Authenticated(bool success);
  void Download(Callback<std::string> done, Callback<std::string> failed);
  void Downloaded(std::string reply);
  void DownloadFailed(std::string);
  void OpenAccount();
  void UseCloudSave(std::string document);
  void KeepLocalSave();
  bool StoreCloudSave(const std::string& document);  // false: it found no place
  void SendLocalSave();
  void ActionOnSignIn();
  void LoadDataComplete();
  void AuthenticatedFromSetting(bool success);
  void DownloadedFromSetting(std::string reply);
  void AskWhichSave();
  void KeepProgress();
  void ReplaceProgress(std::string document);
  void EmptyPlayer();
  void StoreUserId();
  void Notice(const std::string& text);

  bool serviceReady_ = false, isFetching_ = false;
  std::string lateSave_;  // the account's, about which the player has yet to be asked
  Tween networkWait_;
};

}  // namespace Vastel
