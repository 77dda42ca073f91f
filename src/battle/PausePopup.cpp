/*
 * Freezes the battle while its frame is open and offers four settings, the tactics taken so far
 * and the way out. Showing it sets the time scale to zero, fills the views, then remembers whether
 * dragging and scrolling were on and switches off just those; hiding gives them back. Hiding does
 * not touch the time scale itself, so Resume calls the GameManager before it hides. Quitting goes
 * through a confirm popup, and the saved run is cleared in the callback given to the scene loader.
 */
#include "battle/PausePopup.h"

#include "battle/ConfirmPopup.h"
#include "battle/GameManager.h"
#include "battle/IngameHUD.h"
#include "battle/InputController.h"
#include "battle/PopupHowtoPlay.h"
#include "battle/SaveSquadData.h"
#include "battle/ScrollBoard.h"
#include "battle/TimeManager.h"
#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "engine/Fields.h"
#include "framework/HUDManager.h"
#include "framework/SoundIG.h"
#include "framework/SoundManager.h"
#include "tactics/TacticDisplayItem.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(PausePopup, TweenFrame, resumeButton, quitButton, btnHowToPlay, soundButton, musicButton, btnGuide, btnDeploy,
       soundOn, soundOff, musicOn, musicOff, guideOn, guideOff, deployOn, deployOff, ttItems, popupHowtoPlay)

namespace {

// A setting of this device that a button flips.
template <bool (*Get)(), void (*Set)(bool)>
void Flip() {
  Set(!Get());
}

}  // namespace

void PausePopup::AddEvent() {
  resumeButton->AddEvent({this, &PausePopup::Resume});
  quitButton->AddEvent({this, &PausePopup::AskToQuit});
  btnHowToPlay->AddEvent({this, [this] {
                            if (popupHowtoPlay) popupHowtoPlay->Show();
                          }});
  // The getter and setter are template arguments, so each Flip is a plain function that holds no
  // state and needs no owner.
  soundButton->AddEvent(Flip<SoundManager::SoundEffectEnable, SoundManager::SetSoundEffectEnable>);
  musicButton->AddEvent(Flip<SoundManager::BackgroundMusicEnable, SoundManager::SetBackgroundMusicEnable>);
  btnGuide->AddEvent(Flip<SoundManager::GuideEnable, SoundManager::SetGuideEnable>);
  btnDeploy->AddEvent(Flip<SoundManager::AutoDeploy, SoundManager::SetAutoDeploy>);
  // Added after the flips, because the redraw has to read the value that a flip leaves behind.
  for (const auto& button : {soundButton, musicButton, btnGuide, btnDeploy}) button->AddEvent({this, &PausePopup::ShowToggles});
}

void PausePopup::OnShow(Callback<> onCompleted, bool instant) {
  TimeManager::Instance()->SetTimeScale(0, false);
  TweenFrame::OnShow(onCompleted, instant);
  ShowToggles();
  ShowTactics();
  // Remembered before anything is switched off, so that OnHide does not turn on what was already
  // off before the pause. oldCancast holds the state of the scroll board, while CanCast goes into
  // oldDragging.
  oldDragging = InputController::Initialized() && InputController::Instance()->CanCast;
  oldCancast = ScrollBoard::Initialized() && ScrollBoard::Instance()->active;
  if (oldDragging) InputController::Instance()->ChangeCast(false);
  if (oldCancast) ScrollBoard::Instance()->Lock();
}

void PausePopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  // Asked again, since either singleton may be gone by the time the frame hides.
  if (oldDragging && InputController::Initialized()) InputController::Instance()->ChangeCast(true);
  if (oldCancast && ScrollBoard::Initialized()) ScrollBoard::Instance()->Active();
}

void PausePopup::ShowToggles() {
  const struct {
    bool on;
    SceneObject *faceOn, *faceOff;
  } toggles[] = {{SoundManager::SoundEffectEnable(), soundOn, soundOff},
                 {SoundManager::BackgroundMusicEnable(), musicOn, musicOff},
                 {SoundManager::GuideEnable(), guideOn, guideOff},
                 {SoundManager::AutoDeploy(), deployOn, deployOff}};
  for (const auto& toggle : toggles) {
    toggle.faceOn->SetActive(toggle.on);
    toggle.faceOff->SetActive(!toggle.on);
  }
}

void PausePopup::ShowTactics() {
  const auto& taken = TacticSystem::Instance()->tacticUsing;
  // Items beyond the taken tactics get null. With two taken and five items, items 0 and 1 get a
  // tactic and 2 to 4 get null.
  for (size_t i = 0; i < ttItems.size(); i++) ttItems[i]->Show(i < taken.size() ? taken[i].get() : nullptr);
}

// Going back counts as resuming; a bare Hide would skip ResumeGame.
Frame* PausePopup::OnBack() {
  Resume();
  return this;
}

void PausePopup::Resume() {
  GameManager::Instance()->ResumeGame();
  Hide();
}

void PausePopup::AskToQuit() {
  IngameHUD::Instance()->Show<ConfirmPopup>()->Init({this, &PausePopup::Quit}, {}, "Are you sure?",
                                                    "All this run's progress will be lost!");
}

void PausePopup::Quit() {
  GameManager::Instance()->EndSession();
  SoundIG::Instance()->PauseBackgroundMusic();
  TimeManager::Instance()->ResetTimeScale(true);
  // The callback captures nothing, so it does not depend on this popup outliving the change of
  // scene. ForceSave is set before Save, which writes the squad already cleared.
  SceneLoader::Instance()->LoadHomeScene([] {
    GameRS::Ins()->SaveSquad->ClearSave();
    SaveLoad::Instance()->ForceSave = true;
    SaveLoad::Instance()->Save();
  });
}

}  // namespace Vastel
