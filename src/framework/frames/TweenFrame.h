#pragma once
#include "framework/frames/Frame.h"
#include "framework/frames/Transitions.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// A frame that comes and goes with transitions; nothing can be pressed while they play.
class TweenFrame : public Frame {
 public:
  Optional<FrameTweenAnimation> showAnimation, hideAnimation;
  Optional<ButtonBase> tap2Hide;     // the ground around a popup; each popup decides what it does
  CallbackList<> eventLoadLanguage;  // at the start of every show

  void OnInitialize(HUDLayer* hud) override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void OnPause(Callback<> onCompleted, bool instant) override;
  void OnResume(Callback<> onCompleted, bool instant) override;
  virtual Frame* SetAnimShow(bool type) { return this; }
  virtual Frame* SetAnimHide(bool type) { return this; }

 protected:
  void FinishTransition() override;

 private:
  void Play(FrameTweenAnimation* animation, bool instant, Callback<> onCompleted);
  void SetTap2Hide(bool enable);
};

}  // namespace Vastel
