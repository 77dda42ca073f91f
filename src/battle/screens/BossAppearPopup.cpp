/*
 * Slides the boss banner across the screen, hides itself after `duration` seconds, and keeps input
 * blocked until the popup is gone and the wave has finished ending.
 */
#include "battle/screens/BossAppearPopup.h"

#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(BossAppearPopup, TweenFrame, frame1, duration)

void BossAppearPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow({this,
                      [this, onCompleted] {
                        onCompleted();
                        HoldInput();
                      }},
                     instant);
  SoundIG::Instance()->PlayEffect("boss_in");
  // In fast, past the middle slowly, and out.
  frame1->local.position = {1000, 0};
  auto slide = [banner = frame1](Vec2 to, float seconds) {
    return MoveLocal(banner, to, seconds).With(Ease::Linear).Real();
  };
  // The legs take 0.3, 2 and 0.3 seconds, 2.6 in all, so the banner is out before the default 3
  // seconds are up. The lambdas copy `slide` because OnShow has returned by the time they run.
  slide({-610, -255}, 0.3f).Then([slide] { slide({-1600, -413}, 2).Then([slide] { slide({-3017, -637}, 0.3f); }); });
  After(static_cast<float>(duration), this, {this, [this] { Hide(); }});
}

void BossAppearPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide({this,
                      [this, onCompleted] {
                        onCompleted();
                        HoldInput();
                      }},
                     instant);
}

// Nobody starts the wave before the boss stands there and all else is ready.
void BossAppearPopup::HoldInput() {
  // The condition outlives this call, so it holds a Ref and lets input go once the popup no longer
  // exists.
  HUDManager::IgnoreUserInputWhile(
      [self = Ref<BossAppearPopup>(this)] { return self && (self->Showed || GameManager::Instance()->WaveEnding); });
}

}  // namespace Vastel
