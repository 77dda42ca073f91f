/*
 * Shows the daily challenge and passes the player's taps on to its data object, which holds the
 * entries, the best wave and the chests. Each `OnShow` redraws everything through `UpdateUI`,
 * which also starts the countdown that `OnHide` stops. A chest either claims its reward or asks
 * the screen to unfold the panel with its contents. Two small helpers animate both panels.
 */
#include "modes/challenge/DailyChallenge.h"

#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "engine/ui/Input.h"
#include "framework/core/Extension.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/prepare/SquadFrame.h"
#include "modes/prepare/StartWidgets.h"

namespace Vastel {

FIELDS(DailyChallengeChest, Component, objectCover, objectNoti, objectTaken, lightAnimation, buttonChest, textWave,
       indexChest)
FIELDS(DailyChallengeChestInfo, Component, textCoin, textStar, textAblity)
FIELDS(DailyChallenge, TweenFrame, squad, btnStartGame, btnClose, btnBuyRemainningEntry, buttonInfo, buttonCloseInfo,
       textResetTime, textSatmina, textBestWave, textZone, mainGroup, squadGroup, playGroup, closeGroup,
       dailyChallengeInfo, colorNormal, colorNotEnought, ChestInfo, dailyChallengeChests)

namespace {

// Dereferences the loaded data without a check, so it may be called only once `GameRS` holds the
// challenge.
DailyChallengeData& Challenge() { return *GameRS::Ins()->DailyChallengeData.GetRef(); }

// A fold still under way has to be killed first, because its last step would switch the freshly
// opened panel off.
void Unfold(SceneObject* panel) {
  KillTweens(panel);
  panel->SetActive(true);
  panel->local.scale = {};
  Scale(panel, 1, 0.35f).With(Ease::OutBack);
}

void Fold(SceneObject* panel) {
  KillTweens(panel);
  Scale(panel, 0, 0.15f).With(Ease::Linear).Then({panel, [panel] { panel->SetActive(false); }});
}

}  // namespace

// ---- Chests

void DailyChallengeChest::WhenCreated() { buttonChest->AddEvent({this, &DailyChallengeChest::EventButtonChest}); }

// Cover and taken mark exclude each other, while the notice and the glow share one condition. `at`
// throws if `indexChest` has no chest in the data.
void DailyChallengeChest::UpdateState() {
  const DailyChallengeData::Chest& chest = Challenge().chests.at(indexChest);
  textWave->text = std::to_string(chest.waveReward);
  objectCover->SetActive(!chest.rewarded);
  objectTaken->SetActive(chest.rewarded);
  objectNoti->SetActive(Challenge().Claimable(indexChest));
  lightAnimation->SetActive(Challenge().Claimable(indexChest));
}

// With a `waveReward` of 10, a best wave of 7 opens the info panel and one of 10 claims the chest.
// A chest already taken ignores the tap.
void DailyChallengeChest::EventButtonChest() {
  if (Challenge().chests.at(indexChest).rewarded) return;
  if (!Challenge().Claimable(indexChest)) return dailyChallenge->EventActiveChestInfo(indexChest, object->Position().x);
  Challenge().EventClaimChest(indexChest);
  UpdateState();
}

void DailyChallengeChestInfo::EachFrame() {
  auto begins = [](const Input::Touch& touch) { return touch.phase == Input::Phase::Began; };
  // Only a touch that begins counts; a finger that still rests or lifts leaves the panel open.
  if (std::ranges::any_of(Input::Touches(), begins)) Fold(object);
}

void DailyChallengeChestInfo::SetData(int index, float x) {
  const std::vector<ItemClaim>& rewards = Challenge().chests.at(index).rewards;
  // The order of the rewards is fixed: coins, stars, abilities. With fewer than three the panel
  // keeps its former texts and place.
  if (rewards.size() < 3) return LogWarning("Data Items Reward Daily Challenge Error Out Of Range");
  textCoin->text = std::to_string(rewards[0].amount);
  textStar->text = std::to_string(rewards[1].amount);
  textAblity->text = std::to_string(rewards[2].amount);
  object->SetPosition({x, object->Position().y});
}

// ---- DailyChallenge

void DailyChallenge::AddEvent() {
  btnClose->AddEvent({this, &DailyChallenge::Close});
  btnStartGame->AddEvent({this, &DailyChallenge::StartGame});
  btnBuyRemainningEntry->AddEvent({this, &DailyChallenge::EventButtonBuyRemainningEntry});
  buttonInfo->AddEvent({this, &DailyChallenge::EventActiveInfo});
  buttonCloseInfo->AddEvent({this, &DailyChallenge::EventCloseInfo});
  // The chests need this link before their first tap, since they open the info panel through it.
  for (DailyChallengeChest* chest : dailyChallengeChests) chest->dailyChallenge = this;
}

void DailyChallenge::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // The contents are filled in before the groups fade in, so no old values show.
  UpdateUI();
  squad->UpdateUI();
  FadeInTurn(this, {mainGroup, squadGroup, playGroup, closeGroup}, 0.2f);
}

void DailyChallenge::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  // The countdown loops without an end of its own and has to be stopped here.
  routineTimeCounter.Stop();
  // The glow comes back with `UpdateState` on the next show.
  for (DailyChallengeChest* chest : dailyChallengeChests) chest->PauseTween();
}

// While the rules are open, going back closes only them, and returning `this` keeps the screen. An
// open chest panel alone does not hold it.
Frame* DailyChallenge::OnBack() {
  if (!dailyChallengeInfo->activeSelf()) return TweenFrame::OnBack();
  EventCloseInfo();
  return this;
}

void DailyChallenge::UpdateUI() {
  // Has to come first, because a new day changes the values that are read below.
  Challenge().UpdateData();
  ShowEntries();
  textBestWave->text = std::to_string(Challenge().currentWave);
  textZone->text = GameRS::Ins()->Conqueror->cz->GetZoneName();
  dailyChallengeInfo->SetActive(false);
  ChestInfo->object->SetActive(false);
  // `UpdateUI` also runs after an entry was bought, with the screen still open; without the stop a
  // second countdown would run beside the first.
  routineTimeCounter.Stop();
  routineTimeCounter = Start(CountDown());
  for (DailyChallengeChest* chest : dailyChallengeChests) chest->UpdateState();
}

void DailyChallenge::ShowEntries() {
  const int entries = Challenge().remainningEntry;
  textSatmina->text = Fmt(Language::GetKey("uichallenge_remaining", "Remaining Entry: {0}"), entries);
  textSatmina->color = entries > 0 ? colorNormal : colorNotEnought;
  // Start and buy share one place in the flow: with entries left only start shows, at 0 only buy.
  // The buy button's state then tells whether today's extra entry is still to be had.
  btnStartGame->object->SetActive(entries > 0);
  btnBuyRemainningEntry->object->SetActive(entries == 0);
  btnBuyRemainningEntry->SetState(Challenge().turnUseGemToPlay, /*setAlpha=*/true, /*setMat=*/true);
}

Routine DailyChallenge::CountDown() {
  while (true) {
    textResetTime->text = Fmt(Language::GetKey("uichallenge_reset", "Reset in: {0}"),
                              Extension::FormatTimes(DailyChallengeData::GetNextDay()));
    co_await Wait(1);
  }
}

void DailyChallenge::StartGame() {
  // The cards are checked before `StartRun`, so an incomplete set costs no entry.
  if (GameRS::Ins()->Cards->Playable()) Challenge().StartRun();
  else Toast(Language::GetKey("noti_pleaseequipfullthecards", "Please equip full the cards!"));
}

void DailyChallenge::EventButtonBuyRemainningEntry() {
  Challenge().EventUseTurnGemToPlay();
  UpdateUI();
}

void DailyChallenge::EventActiveInfo() { Unfold(dailyChallengeInfo); }

void DailyChallenge::EventCloseInfo() {
  Fold(dailyChallengeInfo);
  Fold(ChestInfo->object);
}

void DailyChallenge::EventActiveChestInfo(int index, float x) {
  // Closing comes first, as it folds the chest panel too; `Unfold` then kills that fold and opens
  // the panel again for the new chest.
  EventCloseInfo();
  Unfold(ChestInfo->object);
  ChestInfo->SetData(index, x);
}

}  // namespace Vastel
