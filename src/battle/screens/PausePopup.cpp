/*
 * Stops the battle's time while the popup is open, and takes dragging and the board's swipe away
 * from the player. OnShow notes which of the two were working, and OnHide gives back only those.
 * Leaving goes through Resume, or through a ConfirmPopup to Quit.
 */
#include "battle/screens/PausePopup.h"

#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/TimeManager.h"
#include "battle/screens/ConfirmPopup.h"
#include "battle/screens/IngameHUD.h"
#include "battle/screens/PopupHowtoPlay.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/Widgets.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/offer/TacticDisplayItem.h"

namespace Vastel {

FIELDS(PausePopup, TweenFrame, resumeButton, quitButton, btnHowToPlay, soundButton, musicButton, btnGuide, btnDeploy,
       ttItems, noTactics, panel, popupHowtoPlay)

void PausePopup::AddEvent() {
  resumeButton->AddEvent({this, &PausePopup::Resume});
  quitButton->AddEvent({this, &PausePopup::AskToQuit});
  btnHowToPlay->AddEvent({popupHowtoPlay.get(), &PopupHowtoPlay::Show});
  // Each switch is bound to a getter and a setter of the SoundManager, so the popup keeps no copy
  // of these settings.
  soundButton->Bind(SoundManager::SoundEffectEnable, SoundManager::SetSoundEffectEnable);
  musicButton->Bind(SoundManager::BackgroundMusicEnable, SoundManager::SetBackgroundMusicEnable);
  btnGuide->Bind(SoundManager::GuideEnable, SoundManager::SetGuideEnable);
  btnDeploy->Bind(SoundManager::AutoDeploy, SoundManager::SetAutoDeploy);
}

void PausePopup::OnShow(Callback<> onCompleted, bool instant) {
  TimeManager::Instance()->SetTimeScale(0, /*saveOri=*/false);
  TweenFrame::OnShow(onCompleted, instant);
  ShowTactics();
  // Noted before anything is locked: input that was already off for another reason must stay off
  // after the pause.
  oldDragging = InputController::Initialized() && InputController::Instance()->CanCast;
  oldCancast = ScrollBoard::Initialized() && ScrollBoard::Instance()->active;
  if (oldDragging) InputController::Instance()->ChangeCast(false);
  if (oldCancast) ScrollBoard::Instance()->Lock();
}

void PausePopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  // Asked again because the controller may have gone while the popup was open.
  if (oldDragging && InputController::Initialized()) InputController::Instance()->ChangeCast(true);
  if (oldCancast && ScrollBoard::Initialized()) ScrollBoard::Instance()->Active();
}

// The window is as high as they need; beyond three they scroll.
void PausePopup::ShowTactics() {
  constexpr float kRow = 148, kMostRows = 3.4f, kOthers = 998;  // design px
  const auto& taken = TacticSystem::Instance()->tacticUsing;
  // Rows beyond the tactics taken get null, so that they don't keep an earlier entry.
  for (size_t i = 0; i < ttItems.size(); i++) ttItems[i]->Initialize(i < taken.size() ? taken[i] : nullptr, {});
  noTactics->SetActive(taken.empty());
  // No tactics still take one row for the notice: 998 + 148 = 1146. Two give 1294; five are held
  // at 3.4 rows, about 1501, and the part of a row hints at more.
  panel->SetSizeDelta({panel->sizeDelta().x, kOthers + kRow * std::clamp<float>(taken.size(), 1, kMostRows)});
}

Frame* PausePopup::OnBack() {
  // The rules lie on top of the pause, so the back key closes them first and resumes the battle
  // only at the next press.
  if (popupHowtoPlay->object->activeSelf()) popupHowtoPlay->Hide();
  else Resume();
  return this;
}

void PausePopup::Resume() {
  GameManager::Instance()->ResumeGame();
  Hide();
}

void PausePopup::AskToQuit() {
  // AdviseAgainst has to follow Init, which would otherwise put "yes" back in the main place.
  IngameHUD::Instance()
      ->Show<ConfirmPopup>()
      ->Init({this, &PausePopup::Quit}, {}, Language::GetKey("uipause_sure", "Are you sure?"),
             Language::GetKey("uipause_lost", "All this run's progress will be lost!"))
      ->AdviseAgainst();
}

void PausePopup::Quit() { GameManager::Instance()->Quit(); }

}  // namespace Vastel
