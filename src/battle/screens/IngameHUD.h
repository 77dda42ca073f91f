#pragma once
#include "framework/frames/HUD.h"

namespace Vastel {

class GamePlayUI;

// What a mode shows when its battle is over.
struct IBattleResult {
  virtual ~IBattleResult() = default;
  virtual void SetStatus(bool won) = 0;
};

// The battle's layer of screens, with the battle screen of the mode that is played.
class IngameHUD : public HUD<IngameHUD> {
 public:
  std::vector<Ref<GamePlayUI>> gameplayUI;  // one for each GameMode, named like it
  Ref<GamePlayUI> GameUI;                   // the one in use

  void WhenRegistered() override;
  void WhenStarted() override;
  bool OnUpdate() override;
  void Back() override;
  void MakeWayForVerdict();  // closes every popup and ends a pause
  void ShowResult(bool won);
};

}  // namespace Vastel
