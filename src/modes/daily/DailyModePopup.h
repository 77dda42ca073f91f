#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

class DifficultButton;
class SquadFrame;
class UITimeReset;

// Where the difficulty and the team of a daily run are chosen.
class DailyStartPopup : public Component {
 public:
  Ref<SquadFrame> squad;
  Ref<ButtonBase> btnClose, btnPlayGame;
  Ref<CanvasGroup> mainGroup, squadGroup, playGroup, closeGroup;      // they fade in one after the other
  Color normalColorCoinMode, focusColorCoinMode, closeColorCoinMode;  // an open, the chosen and a locked difficulty
  Ref<Text> txtRewardCoinMode, txtRemainingCoinMode;
  std::vector<Ref<DifficultButton>> btnSelectDiff;
  int currentDiff = 0;
  int maxDiff = 0;  // the highest that is open

  void WhenCreated() override;
  void Open();
  void SelectDiff(int diff);
  void StartGame();
  void Close();

 private:
  void UpdateUI();
};

// The daily mode's poster: the entries that are left, and when there are new ones.
class DailyModePopup : public TweenFrame {
 public:
  Ref<ButtonBase> backButton, btnStartCoinMode;
  Ref<SceneObject> main;
  Ref<DailyStartPopup> startPopup;
  Ref<UITimeReset> txtCoinModeTimeReset;
  Ref<Text> txtCoinModeRemaining;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  void OpenCoinMode();
  void Close() { Hide(); }

 private:
  void UpdateUI();
  void ShowMain(bool status);
};

}  // namespace Vastel
