#pragma once
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

class ButtonBase;

// Draws the player's eye to the button of the recruit board that helps now.
class IgSetupButtonGroupEffect : public Component {
 public:
  Ref<ButtonBase> refresh, startCombat, expand;
  Curve scaleStartCurve;                                        // the pulse of the start button
  Optional<Image> spread1, spread2;                             // what spreads from reroll and expand
  Optional<Particles> expendCircleEffect, refreshCircleEffect;  // hints of the first battle

  void WhenCreated() override;
  void WhenDestroyed() override;
  void EachFrame() override;
  void SetStateRefresh(bool status) { SetState(reroll_, status); }
  void SetStateExpand(bool status) { SetState(slot_, status); }
  void KillRefresh() { Rest(reroll_); }
  void KillExpand() { Rest(slot_); }
  void KillStartCombat();
  void KillAllTween();
  void EffectRefeshable() { Call(reroll_); }  // all cards are bought
  void EffectExpendable() { Call(slot_); }    // a unit waits for a slot
  void EffectStartable();                     // nothing else can be done
  void HideAll();                             // while a unit is dragged
  void ShowAll();
  void ActiveExpand();
  void ActiveRefresh();
  void ActiveStartCombat(bool state, bool attach);
  void DisableAllButton();
  void PlayStep5ExpandEffect();
  void PlayStep7RefreshEffect();
  void StopStep7RefreshEffect();

 private:
  // A button that shakes and sends out rings while it wants to be pressed.
  struct Caller {
    Ref<ButtonBase> button;
    Optional<Image> ring;
    Vec2 home;
    bool calls = false;
    Countdowner nextRing;
  };
  static void SetState(Caller& caller, bool status);
  static void Call(Caller& caller);
  static void Rest(Caller& caller);
  static void SendRing(Caller& caller);
  void ForceEffectStartable(float delay);

  Caller reroll_, slot_;
  Tween startPulse_;
};

}  // namespace Vastel
