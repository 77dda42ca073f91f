/*
 * Shows a notice once and runs the caller's callback when it is hidden, or at once if the player
 * is new or has had it.
 */
#include "data/Announcement.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUD.h"
#include "online/PSave.h"

namespace Vastel {

FIELDS(Announcement, TweenFrame, buttonHide)

void Announcement::SpecialTrigger(Callback<> onCompleted) {
  if (PSave::IsNewPlayer || GameRS::Ins()->Tut->Announcement1305) return onCompleted();
  OnOneShotHide = std::move(onCompleted);
  Hud->Show(this);
}

void Announcement::AddEvent() { buttonHide->AddEvent({this, &Announcement::Close}); }

void Announcement::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // Set on showing, not on closing, so a later SpecialTrigger skips the notice.
  GameRS::Ins()->Tut->Announcement1305 = true;
}

}  // namespace Vastel
