#pragma once
#include <vector>

#include "engine/content/Clips.h"
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The player's base and its lives, each a gem. A lost wave costs one.
class ShipBase : public Component {
 public:
  static constexpr int maxHp = 3;

  int life = 0;
  bool died = false;
  Optional<SceneObject> slot;        // the platform
  std::vector<Ref<Image>> diamond;   // the gems
  Optional<ClipPlayer> anim, anim1;  // a gem breaks
  Optional<Particles> circleEffect;  // a hint of the tutorial

  void Initialize();
  void ChangeHp(int value);
  void Revive(bool isGem);
  void ForceLife(int value);
  void PlayIntro();
  void Step5PlayEffect();
  void Step5StopEffect();

 private:
  void LastLifeLost();
  void PlayChange(int value);
  void ShowLost();
  void Break(int gem, ClipPlayer* animation);
};

// Shows over the whole board how a life breaks.
class BreakLifeView : public Component {
 public:
  Ref<Image> life;                      // dims the board
  std::vector<Ref<ClipPlayer>> breaks;  // one for each life
  std::vector<Ref<Image>> icons;
  int current = 0;
  float timeFade = 0.2f;  // seconds

  void Open(int index);

 private:
  void Break();
  void Close();
};

// Frames the screen in red: for a moment when a life is lost, and all the time while the last one is at stake.
class ShipHitEffect : public Component {
 public:
  Optional<Image> imgDamageSign, imgDamageSignConfig;
  float fadeDuration = 0.3f, fadeDurationOnWeak = 1;  // seconds

  void ShowFade();
  void HideFade();
  void ShowFade(float startValue, float endValue);  // pulses until it is stopped
  void StopShowFade();
  void StopShowFadeConfig();
  void KillTween();

 private:
  Tween currentFadeTween, currentFadeTweenConfig;
};

}  // namespace Vastel
