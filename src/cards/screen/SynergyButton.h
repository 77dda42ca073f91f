#pragma once
#include "engine/draw/Visuals.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class FadeEffect;
class PathMoveOnUI;

// Sparks that jump from cards into the synergy button.
class SynergyEffect : public Component {
 public:
  Ref<SceneObject> effect;  // template of a spark
  float duration = 0.5f;    // seconds of a jump

  void SpawnEffect(Vec2 position, Callback<> onLanded);
};

// Says beside the team whether it reaches a synergy, celebrates the cards that make one, and opens their popup.
class SynergyButton : public Component {
 public:
  Ref<ButtonBase> btnSelect;
  Ref<Text> textActive, title;
  Ref<PathMoveOnUI> path1, path2;  // sparks around its edge
  Ref<SynergyEffect> synergyEffect;
  Ref<SceneObject> newNoti;
  Color colorActived, colorDeactive, colorButtonActived, colorButtonDeactive;
  Ref<SceneObject> objectFade;
  std::vector<Ref<FadeEffect>> fadeEffect;  // rings

  void WhenCreated() override;
  void UpdateUi();
  void PlayEffect(const std::vector<Vec2>& cards);  // their places in the world

 private:
  void OpenSynergyPopup();
  void PlayFadeEffect();
  Routine SendRings();
  void DeactiveEffect();

  RoutineRef rings_;
  Tween pulse_;
};

}  // namespace Vastel
