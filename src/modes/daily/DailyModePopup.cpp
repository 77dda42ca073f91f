/*
 * Runs two screens in one popup: a poster with the entries that are left, and the choice of
 * difficulty and team. ShowMain switches between them, so that one is active while the other is
 * not, and raises the currency bar for the poster alone. A run goes from OpenCoinMode through Open
 * and SelectDiff to StartGame, which hands the chosen difficulty to DailyModeData::StartRun. Going
 * back from the choice leads to the poster first.
 */
#include "modes/daily/DailyModePopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "modes/daily/DailyModeData.h"
#include "modes/prepare/SquadFrame.h"
#include "modes/prepare/StartWidgets.h"
#include "shop/CurrencyFrame.h"

namespace Vastel {

FIELDS(DailyStartPopup, Component, squad, btnClose, btnPlayGame, mainGroup, squadGroup, playGroup, closeGroup,
       normalColorCoinMode, focusColorCoinMode, closeColorCoinMode, txtRewardCoinMode, txtRemainingCoinMode,
       btnSelectDiff)
FIELDS(DailyModePopup, TweenFrame, backButton, btnStartCoinMode, main, startPopup, txtCoinModeTimeReset,
       txtCoinModeRemaining)

namespace {

std::string EntriesLeft() {
  return Fmt(Language::GetKey("uidailymode_remaining", "Remaining entry: {0}"),
             GameRS::Ins()->DailyMode->session1.currentTurn);
}

}  // namespace

// ---- DailyStartPopup

void DailyStartPopup::WhenCreated() {
  btnClose->AddEvent({this, &DailyStartPopup::Close});
  btnPlayGame->AddEvent({this, &DailyStartPopup::StartGame});
  // A button's place in the list is its difficulty. The index is captured by value, as the loop is
  // long over when a tap comes.
  for (int i = 0; i < static_cast<int>(btnSelectDiff.size()); i++)
    btnSelectDiff[i]->AddEvent({this, [this, i] { SelectDiff(i); }});
}

void DailyStartPopup::Open() {
  // Starts on the hardest open difficulty. UpdateUI draws from both numbers, so they are set
  // first.
  currentDiff = maxDiff = GameRS::Ins()->DailyMode->session1.maxDif;
  squad->UpdateUI();
  UpdateUI();
  FadeInTurn(this, {mainGroup, squadGroup, playGroup, closeGroup}, 0.2f);
}

void DailyStartPopup::SelectDiff(int diff) {
  if (diff == currentDiff || diff > maxDiff) return;
  currentDiff = diff;
  UpdateUI();
}

void DailyStartPopup::UpdateUI() {
  for (int i = 0; i < static_cast<int>(btnSelectDiff.size()); i++) {
    // The chosen color goes before the open one: with maxDiff 2 and currentDiff 1, buttons 0 and 2
    // look normal, 1 has the focus, 3 and 4 are closed.
    const bool open = i <= maxDiff, chosen = i == currentDiff;
    btnSelectDiff[i]->UpdateUI(chosen ? focusColorCoinMode
                               : open ? normalColorCoinMode
                                      : closeColorCoinMode,
                               open, chosen);
  }
  txtRemainingCoinMode->text = EntriesLeft();
  txtRewardCoinMode->text = std::to_string(GameRS::Ins()->DailyMode->session1.GetRewardAmount(currentDiff));
  SceneObject* reward = txtRewardCoinMode->object;
  // Quick taps can find the last pulse still running. Ending it and returning to scale 1 keeps the
  // new one from starting at an enlarged size.
  KillTweens(reward);
  reward->local.scale = {1, 1};
  Scale(reward, 1.1f, 0.1f).Repeat(2, Loop::Yoyo);
}

void DailyStartPopup::StartGame() { GameRS::Ins()->DailyMode->StartRun(currentDiff); }
void DailyStartPopup::Close() { PopupHUD::Instance()->Back(); }

// ---- DailyModePopup

void DailyModePopup::AddEvent() {
  backButton->AddEvent({this, &DailyModePopup::Close});
  btnStartCoinMode->AddEvent({this, &DailyModePopup::OpenCoinMode});
}

void DailyModePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  ShowMain(true);
  UpdateUI();
}

void DailyModePopup::OnHide(Callback<> onCompleted, bool instant) {
  txtCoinModeTimeReset->Active(false);
  // Needed because ShowMain(true) raised the bar, and leaving from the poster doesn't pass through
  // ShowMain(false).
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
}

void DailyModePopup::UpdateUI() {
  txtCoinModeTimeReset->Active(true);
  txtCoinModeRemaining->text = EntriesLeft();
  btnStartCoinMode->SetState(GameRS::Ins()->DailyMode->session1.Status(), /*setAlpha=*/false, /*setMat=*/true);
}

void DailyModePopup::OpenCoinMode() {
  ShowMain(false);
  startPopup->Open();
}

Frame* DailyModePopup::OnBack() {
  // From the choice of difficulty only the screen changes, and the popup answers with itself
  // instead of letting the base class go back.
  if (main->activeSelf()) return TweenFrame::OnBack();
  ShowMain(true);
  return this;
}

void DailyModePopup::ShowMain(bool status) {
  CurrencyFrame::ShowAbovePopups(status);
  main->SetActive(status);
  startPopup->object->SetActive(!status);
}

}  // namespace Vastel
