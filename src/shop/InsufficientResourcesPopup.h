#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Says how many gems are missing, and leads to where they are sold.
class InsufficientResourcesPopup : public TweenFrame {
 public:
  Ref<ButtonBase> btnGo;  // not in a battle
  Ref<Text> txtContent;

  void UpdateUI(int value);
  void AddEvent() override;

 private:
  void Go();
};

}  // namespace Vastel
