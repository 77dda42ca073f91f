#include "framework/frames/TweenFrame.h"

#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"

namespace Vastel {

FIELDS(TweenFrame, Frame, showAnimation, hideAnimation, tap2Hide)

void TweenFrame::OnInitialize(HUDLayer*) {
  if (showAnimation) showAnimation->Initialize();
  if (hideAnimation) hideAnimation->Initialize();
}

void TweenFrame::OnShow(Callback<> onCompleted, bool instant) {
  FinishTransition();
  eventLoadLanguage();
  SetTap2Hide(false);
  FCanvas->SetEnabled(true);
  object->SetActive(true);
  Play(showAnimation, instant, {this, [this, onCompleted] {
                                  onCompleted();
                                  SetTap2Hide(Showed);
                                }});
  OnVisible(true);
}

void TweenFrame::OnHide(Callback<> onCompleted, bool instant) {
  FinishTransition();
  const Callback<> oneShot = std::exchange(OnOneShotHide, {});  // the callbacks may set the next one
  SetTap2Hide(false);
  Play(hideAnimation, instant, {this, [this, onCompleted] {
                                  FCanvas->SetEnabled(false);
                                  onCompleted();
                                }});
  oneShot();
  if (!Showed) OnVisible(false);  // they may also have shown it again
}

void TweenFrame::OnPause(Callback<> onCompleted, bool instant) {
  if (instant) onCompleted();
}
void TweenFrame::OnResume(Callback<> onCompleted, bool instant) {
  if (instant) onCompleted();
}

// Nothing can be pressed until the animation ends, in whatever way it does.
void TweenFrame::Play(FrameTweenAnimation* animation, bool instant, Callback<> onCompleted) {
  if (!animation || animation->transitions.empty()) return onCompleted();
  if (instant) {
    animation->Play();
    animation->Stop(/*onComplete=*/true);
    return onCompleted();
  }
  HUDManager::IgnoreUserInputWhile(
      [player = Ref<FrameTweenAnimation>(animation)] { return player && player->IsPlaying(); });
  animation->Play({this,
                   [onCompleted] {
                     HUDManager::GiveInputBack();
                     onCompleted();
                   }},
                  /*restart=*/true);
}

// A transition that still runs jumps to its end, so that its callbacks come before those of the next one.
void TweenFrame::FinishTransition() {
  if (showAnimation) showAnimation->Stop(/*onComplete=*/true);
  if (hideAnimation) hideAnimation->Stop(/*onComplete=*/true);
}

void TweenFrame::SetTap2Hide(bool enable) {
  if (tap2Hide) tap2Hide->SetState(enable, /*setAlpha=*/false, /*setMat=*/false);
}

}  // namespace Vastel
