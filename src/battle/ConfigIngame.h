#pragma once
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// Settings of a battle.
class ConfigIngame : public Component {
 public:
  bool immortal = false;  // nobody dies: the last hit point stays
  void Active();
  void SetImmortal(bool automatic, bool isOn);
};

// Chooses the picture behind the board.
class BackgroundManager : public Component {
 public:
  Ref<Image> bgIcon;
  void WhenStarted() override;
};

}  // namespace Vastel
