#pragma once
#include <functional>
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/frames/HUD.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// Lies over its frame, or over all layers, and keeps the back key from them while it is seen: the key presses its
// button, if it has one.
class BackKeyCover : public Component {
 public:
  Optional<ButtonBase> answer;
};

// Knows all layers that are switched on, gives the back key to what lies on top, answers taps with a small ring and a
// sound, and holds the locks that keep players from pressing too much at once.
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
  // While the curtain is down all input is off, whoever gives it back behind it.
  static void SetCurtain(bool down);

  // After each click all buttons rest for a moment.
  bool IsLockButton = false;
  void SetLockButton();
  void UnlockButton() { IsLockButton = false; }

  void EachFrame() override;

 private:
  static constexpr float kButtonRest = 0.05f;  // seconds, real time
  void SwitchInput();
  bool RouteBackKey();
  void ShowTap();

  std::vector<Ref<HUDLayer>> huds_;  // by rising order
  bool ignored_ = false, curtain_ = false;
  std::function<bool()> lockLasts_;
};

}  // namespace Vastel
