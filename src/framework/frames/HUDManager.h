#pragma once
#include <functional>
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/frames/HUD.h"

namespace Vastel {

// Knows all layers that are switched on, gives the back key to the highest one with an open frame, answers taps with a
// small ring and a sound, and holds the two locks that keep players from pressing too much at once.
class HUDManager : public SingletonFreeAlive<HUDManager> {
 public:
  static void Add(HUDLayer* hud);
  static bool Remove(HUDLayer* hud);
  static int GetHudCount();
  static const std::vector<Ref<HUDLayer>>& GetHuds();

  // Turns all input off or on again; the last call wins.
  static void IgnoreUserInput(bool ignore);
  // Off until the next call, or until `lasts` answers false: for sequences that may end before their last step.
  static void IgnoreUserInputWhile(std::function<bool()> lasts);
  static void GiveInputBack();  // unless such a sequence still lasts

  // After each click all buttons rest for a moment.
  bool IsLockButton = false;
  void SetLockButton();
  void UnlockButton() { IsLockButton = false; }

  void EachFrame() override;

 private:
  static constexpr float kButtonRest = 0.05f;  // seconds, real time
  bool RouteBackKey();
  void ShowTap();

  std::vector<Ref<HUDLayer>> huds_;  // by rising order
  std::function<bool()> lockLasts_;
};

}  // namespace Vastel
