/*
 * Ties a frame's transitions to clips: each goes through Play, which starts the clip and leaves
 * the completion callback to end_, a timer as long as the clip.
 */
#include "framework/spare/AnimatedFrame.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(AnimatedFrame, Frame, showAnimationClip, hideAnimationClip, pauseAnimationClip, resumeAnimationClip, animator)

void AnimatedFrame::OnInitialize(HUDLayer*) {
  if (!animator) animator = Ref<ClipPlayer>(Get<ClipPlayer>());
}

void AnimatedFrame::OnShow(Callback<> onCompleted, bool instant) {
  object->SetActive(true);
  Visible(true);
  Play(showAnimationClip, onCompleted, instant);
}

void AnimatedFrame::OnHide(Callback<> onCompleted, bool instant) {
  // The object stays active until the clip is over, as deactivating it sooner would cut the clip
  // off.
  Play(hideAnimationClip,
       {this,
        [this, onCompleted] {
          Visible(false);
          object->SetActive(false);
          onCompleted();
        }},
       instant);
}

void AnimatedFrame::Play(Name clip, Callback<> onCompleted, bool instant) {
  // Drops the callback of a transition still running, so that a hide overtaken by a show can't
  // deactivate the frame later.
  end_.Kill();
  // With no clip to wait for, the callback runs before Play returns.
  if (instant || !animator || !animator->Has(clip)) return onCompleted();
  animator->Play(clip);
  end_ = After(animator->Length(clip), this, onCompleted).Real(false);
}

}  // namespace Vastel
