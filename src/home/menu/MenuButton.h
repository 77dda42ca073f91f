#pragma once
#include <string>

#include "data/TutorialRS.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

// A button of the home menu: it knows the popup of its feature and from when on the player may see it. To stand in the
// menu's layout is all that it needs.
class MenuButton : public ButtonBase {
 public:
  std::string screen;            // the popup's class
  GameProgressStep fromStep{};   // the first one at which it shows
  bool forDevelopers = false;    // only with the developer setting
  bool needsRoom = false;        // hidden while the column before it is full
  Ref<GameCondition> condition;  // the feature's own test, if it has one
  Ref<GameAction> action;        // opens the feature, where showing its popup is not enough
  bool isPutAway = false;        // whatever the above say

  void Refresh(bool hasRoom = true);  // shows or hides it
  void WhenStarted() override;

 private:
  void Open();
};

}  // namespace Vastel
