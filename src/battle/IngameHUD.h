#pragma once
#include "framework/HUD.h"

namespace Vastel {

class GamePlayUI;

// The battle's layer of screens, with the battle screen of the mode that is played.
class IngameHUD : public HUD<IngameHUD> {
 public:
  Optional<SceneObject> container;          // frames are made below it
  std::vector<Ref<GamePlayUI>> gameplayUI;  // one for each GameMode
  Ref<GamePlayUI> GameUI;                   // the one in use

  void WhenStarted() override;
  Frame* InsF(const std::string& type, bool active) override;
  void Back() override;
  void ShowResult(bool status);
};

}  // namespace Vastel
