/*
 * Leads the player through picking a unit for the training and then shows the training itself. The
 * start popup opens the list of SSR cards, and a click there asks for confirmation if the card is
 * owned, or offers the way to a chest if not. Closing either question returns to the list, unless
 * its button has cleared OnOneShotHide first. After the confirmation the training popup opens; it
 * draws from AdvancedTrainingData and leaves buying and claiming to it.
 */
#include "progression/passes/AdvancedTrainingPopups.h"

#include <algorithm>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "progression/passes/AdvancedTrainingData.h"

namespace Vastel {

FIELDS(AdvancedTrainingStart, TweenFrame, buttonSelect)
FIELDS(AdvancedCardSelecter, Component, imageCard)
FIELDS(AdvancedTrainingChoseUnit, TweenFrame, itemPrefab, container)
FIELDS(AdvancedTrainingQuestion, TweenFrame, imageCard)
FIELDS(AdvancedTrainingConfirm, AdvancedTrainingQuestion, buttonCancle, buttonConfirm)
FIELDS(AdvancedTrainingNotOwned, AdvancedTrainingQuestion, buttonOpenChest, openChestAction)
FIELDS(AdvancedTraining, TweenFrame, imageUnitCard, imageProgess, textUnit, textATPoint, textATProgess, timeEnd,
       buttonInfo, items, buttons)
FIELDS(AdvancedTrainingSource, Component, label, points)
FIELDS(AdvancedTrainingInfo, TweenFrame, itemPrefab, container)

// The home screen's way to the training.
struct OpenTrainingAction : GameAction {
  void Execute(Entity*, Callback<>) override { PopupHUD::Instance()->AdvancedTraining(); }
};
FIELDS(OpenTrainingAction, GameAction)

namespace {

AdvancedTrainingData* Training() { return GameRS::Ins()->AdvancedTraining; }
void ShowUnitChoice() { PopupHUD::Instance()->Show<AdvancedTrainingChoseUnit>(); }

}  // namespace

// ---- Choosing a unit

void AdvancedTrainingStart::AddEvent() {
  buttonSelect->AddEvent({this, [this] {
                            Hide();
                            ShowUnitChoice();
                          }});
}

// onCompleted is passed on along both paths, or the step waiting for it would never go on: at once
// if there is nothing to introduce, otherwise when the popup closes. showUp is set first, so the
// popup introduces itself once.
void AdvancedTrainingStart::SpecialTrigger(Callback<> onCompleted) {
  if (!Training()->IsShowUp()) return onCompleted();
  Training()->showUp = true;
  PopupHUD::Instance()->Show(this);
  OnOneShotHide = onCompleted;
}

void AdvancedCardSelecter::WhenCreated() {
  // Model is read at the click, not now, so the cell reports the card it holds by then.
  Need<ButtonBase>()->AddEvent({this, [this] { onClaimed(Model); }});
}

void AdvancedCardSelecter::UpdateUI() {
  imageCard->Show(Model);
  imageCard->HideProgress();
  // Grey only marks the card; a click on it still counts and leads to AdvancedTrainingNotOwned.
  if (!Model->isOwn) imageCard->Grey();
}

void AdvancedTrainingChoseUnit::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  data = GameRS::Ins()->Cards->GetCards(CardRarity::SSR, /*onlyOwn=*/false);
  // Owned cards come first and both groups keep their order: with only B and D owned, A B C D
  // becomes B D A C.
  std::ranges::stable_partition(data, [](const Ref<CardData>& card) { return card->isOwn; });
  Gen();
}

void AdvancedTrainingChoseUnit::InvokeOnClaimed(Ref<CardData> card) {
  Hide();
  if (card->isOwn) PopupHUD::Instance()->Show<AdvancedTrainingConfirm>()->UpdateUi(card);
  else PopupHUD::Instance()->Show<AdvancedTrainingNotOwned>()->UpdateUi(card);
}

void AdvancedTrainingQuestion::UpdateUi(CardData* card) {
  cardData = card;
  imageCard->Show(card);
  imageCard->HideProgress();
  // Set anew for each card, so cancelling leads back to the list. A button that leads elsewhere
  // clears it before Hide.
  OnOneShotHide = {this, [] { ShowUnitChoice(); }};
}

void AdvancedTrainingConfirm::AddEvent() {
  buttonCancle->AddEvent({this, [this] { Hide(); }});
  buttonConfirm->AddEvent({this, &AdvancedTrainingConfirm::Confirm});
}

void AdvancedTrainingConfirm::Confirm() {
  // The unit must be set before ShowAdvancedTraning, which opens the start popup again while idSSR
  // is 0.
  Training()->SetUnitTraining(cardData->uId);
  OnOneShotHide = {};
  Hide();
  Training()->ShowAdvancedTraning();
}

void AdvancedTrainingNotOwned::AddEvent() {
  buttonOpenChest->AddEvent({this, [this] {
                               // Cleared before Hide, or the list of units would open over the way
                               // to the chest.
                               OnOneShotHide = {};
                               Hide();
                               openChestAction->Execute();
                             }});
}

// ---- The training

void AdvancedTraining::AddEvent() {
  buttons->btnBuy->AddEvent({this, [this] { Training()->Buy({this, &AdvancedTraining::UpdateUi}); }});
  buttons->btnClaimAll->AddEvent({this, &AdvancedTraining::ClaimAll});
  buttonInfo->AddEvent({this, [] { PopupHUD::Instance()->Show<AdvancedTrainingInfo>(); }});
  items->onClaimed = {this, &AdvancedTraining::UpdateUi};
}

void AdvancedTraining::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUi();
  // Comes after UpdateUi, which gives the rows their content.
  items->ScrollTo(Training()->GetIndexClaimable(), /*delay=*/0.3f, /*seconds=*/0.2f);
}

void AdvancedTraining::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  timeEnd->Active(false);
  Dispatch(EventKey::OnCloseAdvancedTraining);
}

// Needs a chosen unit, because the name is read through its card.
void AdvancedTraining::UpdateUi() {
  AdvancedTrainingData* training = Training();
  imageUnitCard->ShowCard(training->idSSR);
  textUnit->text = training->GetCardData()->unitData->Name();
  // Shows the level, held one below the top: with 10 rows the top is 11, and levels 10 and 11 both
  // show 10.
  textATPoint->text = training->GetATDes();
  textATProgess->text = training->GetProgess();
  imageProgess->fillAmount = std::min(training->GetProgessFloat(), 1.0f);
  timeEnd->SetDay(training->GetRemainDay());
  timeEnd->Active(true);
  buttons->Show(training);
  items->Show(training);
}

void AdvancedTraining::ClaimAll() {
  Training()->ClaimAll();
  UpdateUi();
}

void AdvancedTrainingSource::UpdateUI() {
  label->text = Model->GetNameMission();
  // The amount is for a payload of 1; ATPointMissionData::Up multiplies it for larger ones.
  points->text = Fmt("+{0}", Model->reward.amount);
}

void AdvancedTrainingInfo::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  data = GameRS::Ins()->AdvancedTrainingMisison->datas;
  Gen();
}

}  // namespace Vastel
