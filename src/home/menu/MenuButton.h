#pragma once
#include <string>

#include "framework/widgets/Noti.h"

namespace Vastel {

// A button of the home menu: it knows the popup of its feature and from when on the player may see it.
class MenuButton : public ButtonBase {
 public:
  std::string screen;            // the popup's class
  int fromStep = 0;              // the first GameProgressStep at which it shows
  bool forDevelopers = false;    // only with the developer setting
  Ref<GameCondition> condition;  // the feature's own test, if it has one
  Ref<GameAction> action;        // opens the feature, where showing its popup is not enough

  void Open();
  void Refresh(bool hasRoom = true);  // shows or hides it
};

}  // namespace Vastel
