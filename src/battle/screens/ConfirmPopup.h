#pragma once
#include <string>

#include "framework/frames/TweenFrame.h"
#include "framework/text/Language.h"

namespace Vastel {

// Asks a question that can be answered with yes or no.
class ConfirmPopup : public TweenFrame {
 public:
  Callback<> successAction, failAction;
  Ref<ButtonBase> confirmButton, cancelButton, closeButton;
  Ref<Text> titleText, contentText, confirmText, cancelText;
  bool hideOnClickYes = true, hideOnClickNo = true;

  // A button without a label is left out, and so is an empty title.
  ConfirmPopup* Init(Callback<> successAction, Callback<> failAction, const std::string& title,
                     const std::string& content,
                     const std::string& btnConfirmTitle = Language::GetKey("uiconfirm_yes", "YES"),
                     const std::string& btnCancelTitle = Language::GetKey("uiconfirm_no", "NO"), bool hideOnYes = true,
                     bool hideOnNo = true, bool btnClose = false);
  void AdviseAgainst();  // after Init, when "yes" throws something away
  void WhenStarted() override;

 private:
  void SetMainButton(ButtonBase* main, ButtonBase* other);
  void Yes();
  void No();
  void Close();
};

}  // namespace Vastel
