#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

class PopupHowtoPlay;
class SwitchButton;
class TacticDisplayItem;

// Pauses the battle: shows the tactics in force and a few settings, and lets the player quit.
class PausePopup : public TweenFrame {
 public:
  Ref<ButtonBase> resumeButton, quitButton, btnHowToPlay;
  Ref<SwitchButton> soundButton, musicButton, btnGuide, btnDeploy;
  std::vector<Ref<TacticDisplayItem>> ttItems;
  Ref<SceneObject> noTactics;  // in place of the rows
  Ref<Rect> panel;
  Ref<PopupHowtoPlay> popupHowtoPlay;
  bool oldCancast = false;   // the swipe worked when the popup opened
  bool oldDragging = false;  // so did dragging

  Frame* OnBack() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void AddEvent() override;

 private:
  void Resume();
  void ShowTactics();
  void AskToQuit();
  void Quit();
};

}  // namespace Vastel
