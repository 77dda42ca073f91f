/*
 * Shows a row of stars and then a thank-you page, and opens the store only when the whole row is
 * filled. SpecialTrigger decides whether the popup appears at all; hiding it moves the onboarding
 * on, whatever the player chose.
 */
#include "home/settings/RateGame.h"

#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/frames/HUD.h"
#include "home/onboarding/GameProgressPanel.h"

namespace Vastel {

FIELDS(RateGame, TweenFrame, btnRate, btnCloseThanks, btnSelect, menu, thanksGroup)

void RateGame::AddEvent() {
  btnRate->AddEvent({this, &RateGame::GoStorePage});
  btnCloseThanks->AddEvent({this, &RateGame::Close});
  for (int i = 0; i < std::ssize(btnSelect); i++) btnSelect[i]->AddEvent({this, [this, i] { Rate(i + 1); }});
}

void RateGame::SpecialTrigger(Callback<> onCompleted) {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  // The caller waits for onCompleted, so it must also run when nothing is shown.
  if (tutorial->IsRated || !tutorial->Rateable) return onCompleted();
  // Cleared before showing, so one raised flag asks only once.
  tutorial->Rateable = false;
  OnOneShotHide = std::move(onCompleted);
  Hud->Show(this);
}

void RateGame::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  Rate(0);
  UpdateUI(/*showMenu=*/true);
}

void RateGame::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  GameProgressPanel::Current()->SetStep(GameProgressStep::UnlockDailyMission, /*apply=*/true);
  // The callback is taken out before it runs, so it serves one closing only.
  std::exchange(onClose_, {})();
}

void RateGame::Rate(int index) {
  starIndex_ = index;
  btnRate->SetState(index > 0, /*setAlpha=*/false, /*setMat=*/true);
  // With index 3 the stars 0, 1 and 2 are filled; 0 clears the row and disables the rate button.
  for (int i = 0; i < std::ssize(btnSelect); i++) btnSelect[i]->object->Find("selected")->SetActive(i < index);
}

void RateGame::UpdateUI(bool showMenu) {
  menu->SetActive(showMenu);
  thanksGroup->SetActive(!showMenu);
}

void RateGame::GoStorePage() {
  UpdateUI(/*showMenu=*/false);
  // With five stars, a rating of 4 ends at the thanks, and only 5 goes on to be stored as rated.
  if (starIndex_ < std::ssize(btnSelect)) return;
  GameRS::Ins()->Tut->IsRated = true;
  SaveNow();
  Use().device->OpenLink("market://details?id=com.vastel.ironvale");
}

}  // namespace Vastel
