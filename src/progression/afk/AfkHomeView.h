#pragma once

#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Countdowner.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// The chest of the AFK earnings. It fills as time accrues, and now and then lifts its lid to show it.
class AfkChest : public Component {
 public:
  Ref<SceneObject> lid, heap;
  std::vector<Ref<SceneObject>> stars;

  void SetTime(int seconds);
  void Play();
  void Stop();

 private:
  Routine Idle();
  void PlayStar();

  int currentState_ = 0;  // nearly empty, from an hour on, from half a day on
};

// Shows the AFK earnings on their button of the home screen.
class AfkHomeView : public Component {
 public:
  Ref<AfkChest> anim;
  Ref<Text> afkTime;
  Ref<SceneObject> noti;

  void WhenCreated() override;
  void EachFrame() override;
  void UpdateUI();
  void Close();  // while the home screen is hidden

 private:
  void ShowTime();

  bool active_ = false;
  Countdowner cd_;
};

}  // namespace Vastel
