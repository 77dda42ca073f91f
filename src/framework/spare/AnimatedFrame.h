#pragma once
#include "engine/content/Clips.h"
#include "engine/core/Tween.h"
#include "framework/frames/Frame.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A frame that comes and goes with the clips of a figure on it.
class AnimatedFrame : public Frame {
 public:
  Name showAnimationClip = "Show", hideAnimationClip = "Hide", pauseAnimationClip = "Pause",
       resumeAnimationClip = "Resume";
  Optional<ClipPlayer> animator;  // left out: the one on its own object

  void OnInitialize(HUDLayer* hud) override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void OnPause(Callback<> onCompleted, bool instant) override { Play(pauseAnimationClip, onCompleted, instant); }
  void OnResume(Callback<> onCompleted, bool instant) override { Play(resumeAnimationClip, onCompleted, instant); }

 protected:
  void FinishTransition() override { end_.Complete(); }

 private:
  void Play(Name clip, Callback<> onCompleted, bool instant);
  Tween end_;
};

}  // namespace Vastel
