#pragma once
#include <string>

#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// Asks which of two saves shall go on: the one from the server or the one on this device.
class LoginMessage : public Component {
 public:
  Ref<ButtonBase> btnLoad, btnKeep, btnClose;
  Ref<FrameTweenAnimation> showAnimation, hideAnimation;
  void Open(const std::string& data, Callback<std::string> onLoad, Callback<> onKeep);
  void WhenCreated() override;

 private:
  void Load();
  void Keep();
  void Close();
  bool Hide();  // false: it is on its way out, and the question has its answer
  bool asking_ = false;
  std::string data_;
  Callback<std::string> onLoad_;
  Callback<> onKeep_;
};

// Asks before the player signs out.
class LogoutMessage : public TweenFrame {
 public:
  Ref<SceneObject> text, sending;  // the question, and what stands there until the account has everything
  Ref<ButtonBase> btnCancel, btnConfirm;
  void Open(Callback<> onCancel, Callback<> onConfirm);
  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void Cancel();
  void Confirm();
  void Wait(bool waiting);
  void Sent(bool arrived);
  void Refuse(const std::string& why);
  Callback<> onCancel_, onConfirm_;
  bool waiting_ = false;  // for the last save to reach the account
};

// Tells that the player's progress can't be reached; the game can only be closed.
class DownloadDataPopup : public Component {
 public:
  Ref<Text> message;
  Ref<ButtonBase> btnQuit;
  void Show(const std::string& text);
  void WhenCreated() override;
};

}  // namespace Vastel
