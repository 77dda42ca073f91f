#pragma once
#include "engine/Tween.h"
#include "engine/Visuals.h"
#include "framework/Countdowner.h"

namespace Vastel {

class ButtonBase;

// Draws the player's eye to the button of the recruit board that helps now.
class IgSetupButtonGroupEffect : public Component {
 public:
  Ref<CanvasGroup> refreshGroup, expandGroup;
  Ref<ButtonBase> refresh, startCombat, expand;
  Curve scaleStartCurve;                                        // the pulse of the start button
  Optional<Image> spread1, spread2;                             // what spreads from reroll and expand
  Optional<Particles> expendCircleEffect, refreshCircleEffect;  // hints of the first battle
  bool refreshing = false, expanding = false;

  void WhenCreated() override;
  void WhenDestroyed() override;
  void EachFrame() override;
  void SetStateRefresh(bool status);
  void SetStateExpand(bool status);
  void KillRefresh();
  void KillExpand();
  void KillStartCombat();
  void KillAllTween();
  void EffectRefeshable();   // all cards are bought
  void EffectExpendable();   // a unit waits for a slot
  void EffectStartable();    // nothing else can be done
  void ShowAll();
  void ActiveExpand();
  void ActiveRefresh();
  void ActiveStartCombat(bool state, bool attach);
  void DisableAllButton();
  void PlayStep5ExpandEffect();
  void PlayStep7RefreshEffect();
  void StopStep7RefreshEffect();

 private:
  void CallFor(ButtonBase* button, bool& calling);
  void Rest(ButtonBase* button, Vec2 home, Image* ring);
  void Pulse(Countdowner& cd, Image* ring, ButtonBase* button);
  void ForceEffectStartable(float delay);
  Vec2 refreshHome_, expandHome_;
  Tween startPulse_;
  Countdowner rcd, ecd;
};

}  // namespace Vastel
