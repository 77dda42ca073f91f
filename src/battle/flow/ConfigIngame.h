#pragma once
#include "battle/board/BattleGround.h"

namespace Vastel {

// Settings of a battle.
class ConfigIngame : public Component {
 public:
  bool immortal = false;  // nobody dies: the last hit point stays
  void Active();
  void SetImmortal(bool automatic, bool isOn);
};

// Chooses the ground of the zone that is fought in.
class BackgroundManager : public Component {
 public:
  Ref<BattleGround> bgIcon;
  void WhenStarted() override;
};

}  // namespace Vastel
