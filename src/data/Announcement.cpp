#include "data/Announcement.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "online/PSave.h"

namespace Vastel {

FIELDS(Announcement, TweenFrame, buttonHide)

bool Announcement::IsDue() { return !PSave::IsNewPlayer && !GameRS::Ins()->Tut->Announcement1305; }

void Announcement::AddEvent() { buttonHide->AddEvent({this, &Announcement::Close}); }

void Announcement::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  GameRS::Ins()->Tut->Announcement1305 = true;
}

}  // namespace Vastel
