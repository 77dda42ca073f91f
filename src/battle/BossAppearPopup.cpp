/*
 * Slides a boss banner across the screen while user input is ignored. OnShow starts the slides and
 * a separate timer that calls Hide. OnHide lets input in again, so the player's input stays
 * ignored until it runs.
 */
#include "battle/BossAppearPopup.h"

#include "engine/Fields.h"
#include "framework/HUDManager.h"
#include "framework/SoundIG.h"

namespace Vastel {

FIELDS(BossAppearPopup, TweenFrame, frame1, duration)

void BossAppearPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  HUDManager::IgnoreUserInput(true);
  SoundIG::Instance()->PlayEffect("boss_in");
  // In fast, past the middle slowly, and out.
  frame1->local.position = {1000, 0};
  auto slide = [banner = frame1](Vec2 to, float seconds) {
    return MoveLocal(banner, to, seconds).With(Ease::Linear).Real();
  };
  // The inner lambdas copy slide, as OnShow has returned when they run. The legs take 0.3 + 2 +
  // 0.3 = 2.6 seconds; Hide does not wait for them.
  slide({-610, -255}, 0.3f).Then([slide] {
    slide({-1600, -413}, 2).Then([slide] { slide({-3017, -637}, 0.3f); });
  });
  After(static_cast<float>(duration), this, {this, [this] { Hide(); }});
}

void BossAppearPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  HUDManager::IgnoreUserInput(false);
}

}  // namespace Vastel
