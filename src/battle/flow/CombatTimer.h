#pragma once
#include "engine/ui/Layout.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

// The wave clock: when it runs out, the wave is lost.
class CombatTimer : public Component {
 public:
  Ref<Text> timerText;
  bool active = false;
  int fullTime = 0;  // seconds left
  Countdowner cd;    // to the next second

  void EachFrame() override;
  CombatTimer* SetData(int seconds);
  void Play();
  void Hide();  // only stops it: its last second stays to be read
  void ForcePause();
  void ResetData();

 private:
  void ForceEndWave();
  void ShowTime();
};

// The banner of a wave that was won or lost.
class EndWaveAnimation : public Component {
 public:
  Ref<Rect> winWave, loseWave;
  Ref<CanvasGroup> winIcon, loseIcon, timeIcon;  // the last says that the wave was lost by the clock
  Optional<Particles> sparks;
  void UpdateUI(bool isWin, bool isTimeOut);

 private:
  void Play(Rect* banner, CanvasGroup* icon, float stay);
};

}  // namespace Vastel
