/*
 * Runs the tactic offer from the deal to the start of the set-up. OnShow starts GenItem, which
 * draws and opens the cards one after another with input blocked. A tap then reaches OnSelectItem,
 * and Choose applies the selected tactic, saves the run and closes the popup after a pause. Once
 * the popup is hidden, Closed lets the start-of-wave tactics act. While dealing_ runs, neither a
 * selection nor a paid reroll is accepted.
 */
#include "tactics/offer/TacticPopup.h"

#include "battle/board/InputController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/Lessons.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/SetupBoard.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/offer/TacticAffectedUnit.h"
#include "tactics/offer/TacticItem.h"

namespace Vastel {

FIELDS(TacticPopup, TweenFrame, items, affectedUnit, chosen, btnChoose, chooseFirst, rerollByItem, rerollText,
       rerollItem)

void TacticPopup::AddEvent() {
  btnChoose->AddEvent({this, &TacticPopup::Choose});
  rerollByItem->AddEvent({this, &TacticPopup::RerollByItem});
}

void TacticPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  model_ = TacticSystem::Instance()->Data;
  for (const auto& card : items) card->object->SetActive(false);
  ForceReroll();
  // Marks the offer as open; SaveRun clears it after a pick, and GenItem when no card could be
  // dealt.
  GameRS::Ins()->SaveSquad->Marks().Choice = true;
  chosen->UpdateUI();
}

// ---- The cards

void TacticPopup::ForceReroll() {
  // Two deals at once would both write to ids and the cards, so the old one stops first.
  dealing_.Stop();
  dealing_ = Start(GenItem());
}

Routine TacticPopup::GenItem() {
  AwaitChoice();
  HUDManager::IgnoreUserInput(true);
  // Only this deal counts for duplicates; a reroll may bring back a tactic from the deal before.
  ids.clear();
  co_await Wait(0.2f);
  for (int i = 0; i < static_cast<int>(items.size()); i++) {
    if (TacticItemData* tactic = GetTacticItem(i)) items[i]->Open(tactic, {this, &TacticPopup::OnSelectItem});
    co_await Wait(0.3f);
  }
  // The stars start to pulse after the last card is dealt, so that they blink together.
  for (const auto& card : items)
    if (card->object->activeSelf()) card->PlayEffectStarUpable();
  UpdateUI();
  HUDManager::IgnoreUserInput(false);
  // With no card to take, the popup has to close by itself, because the back action doesn't leave
  // it.
  if (std::ranges::any_of(items, [](const auto& card) { return card->object->activeSelf(); })) co_return;
  GameRS::Ins()->SaveSquad->Marks().Choice = false;  // nothing is left to offer
  Close();
}

TacticItemData* TacticPopup::GetTacticItem(int index) {
  TacticItemData* tactic = Draw(index);
  if (tactic) tactic->OnSelect();
  return tactic;
}

TacticItemData* TacticPopup::Draw(int index) {
  constexpr int kThirdCard = 2, kRedraws = 100;
  if (!GameRS::Ins()->Tut->IsTutGameDone) return model_->GetOneAtTut(index);
  // While no tactic is held, the third card goes to the lending tactic if there is one; a null
  // falls through to the normal draw.
  if (index == kThirdCard && TacticSystem::Instance()->tacticUsing.empty())
    if (TacticItemData* lending = model_->GetTactic16()) return lending;

  auto fits = [this](TacticItemData* tactic) {
    if (!tactic) return false;
    const bool fresh = std::find(ids.begin(), ids.end(), tactic->Id) == ids.end();
    return fresh || tactic->Stack >= TacticItemData::kFiller || !model_->Differenceable();
  };
  TacticItemData* tactic = model_->GetOne();
  // A tactic already in this deal is drawn again unless it is a filler or the pool can't offer
  // enough difference. With ids 4 and 9, a second 9 is rejected and a 12 passes. The limit of 100
  // redraws keeps the loop finite; after it the last draw stands, even a duplicate or null.
  for (int left = kRedraws; left > 0 && !fits(tactic); left--) tactic = model_->GetOne();
  if (tactic) ids.push_back(tactic->Id);
  return tactic;
}

void TacticPopup::UpdateUI() {
  rerollByItem->object->SetActive(GameRS::Ins()->Tut->IsTutGameDone && rerollItem.Enough());
  rerollText->text = Fmt("{0}/1", GameRS::Ins()->Inv->GetAmount(rerollItem.i));
}

void TacticPopup::RerollByItem() {
  // The running deal is tested first, so a tap during it never gets as far as the payment.
  if (!dealing_.Running() && rerollItem.Enough(/*paid=*/true)) RerollSuccess();
}

void TacticPopup::RerollSuccess() {
  ForceReroll();
  Dispatch(EventKey::MissionRerollTactic);
}

// ---- The choice

void TacticPopup::HideChoice() {
  // Forgetting the selection keeps Choose from taking a card of an earlier deal.
  chooseTactic_ = nullptr;
  for (SceneObject* each : {btnChoose->object, chooseFirst.get(), affectedUnit->object, rerollByItem->object})
    each->SetActive(false);
}

void TacticPopup::AwaitChoice() {
  HideChoice();
  chooseFirst->SetActive(true);
  affectedUnit->ShowTeam();
}

void TacticPopup::OnSelectItem(TacticItem* card) {
  if (dealing_.Running()) return;
  chooseTactic_ = card;
  chooseFirst->SetActive(false);
  btnChoose->object->SetActive(true);
  affectedUnit->UpdateUI(*card->model);
  for (const auto& each : items) each == card ? each->OnSelectAnim() : each->OnUnSelectAnim();
}

void TacticPopup::Choose() {
  if (!chooseTactic_) return;
  // Kept aside because HideChoice clears chooseTactic_, which also makes a second tap on the
  // button return at once.
  TacticItem* taken = chooseTactic_;
  HideChoice();
  for (const auto& each : items) each == taken ? each->ChooseAnim() : each->Locked();
  SoundIG::Instance()->PlayEffect("tactic");
  Start(IEClose());

  TacticItemData* tactic = taken->model;
  // Has to precede Apply, since it compares the level held now with the level after the pick.
  PreAppyDispatchEvent(*tactic);
  tactic->Apply();
  model_->Destack(tactic);
  // Reset only after Apply, so the taken tactic still has its step while it is applied. Cards that
  // were never opened have no model.
  for (const auto& each : items)
    if (each->model) each->model->step = 0;  // what the others would have gained
  chosen->ReloadUI();
  DispatchEvent(tactic->curStack);
  SaveRun();
}

void TacticPopup::PreAppyDispatchEvent(const TacticItemData& tactic) {
  // Counts only the pick that crosses level 3: from 2 to 3 or from 1 to 3, but not from 3 to 4.
  if (tactic.curStack < 3 && tactic.LevelAfterPick() >= 3) GameCounter::Instance()->AddTacticLevel3();
}

void TacticPopup::DispatchEvent(int stack) {
  constexpr int kManyDifferent = 5;
  GameCounter* counter = GameCounter::Instance();
  counter->AddTacticCount(stack);
  if (model_->curTacticUsable >= kManyDifferent) counter->Add5TacticDifference();
}

void TacticPopup::SaveRun() {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  run->Marks().ChoiceFirst = true;
  run->Marks().Choice = false;
  run->SaveTeam();
}

Routine TacticPopup::IEClose() {
  // Leaves time for the taken card's animation, 0.3 s of growing and 0.5 s of shrinking.
  co_await Wait(1);
  Close();
}

void TacticPopup::Close() {
  Hide();
  if (SetupBoard* board = SetupBoard::Current()) board->UpdateInfoAfterChooseTactic();
  TacticSystem::Instance()->Step = 1;
}

void TacticPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide({this,
                      [this, onCompleted] {
                        onCompleted();
                        Closed();
                      }},
                     instant);
}

// The set-up begins; in the first battle with its next lesson.
void TacticPopup::Closed() {
  TacticSystem::Instance()->ApplyOnStartWave();
  if (InputController::Initialized()) InputController::Instance()->InputSuccess();
  if (GameRS::Ins()->Tut->IsTutGameDone) return;
  HUDManager::IgnoreUserInput(true);
  After(1, this, {this, [] {
                    HUDManager::IgnoreUserInput(false);
                    Lessons().tell(LessonCue::TacticChosen);
                  }});
}

}  // namespace Vastel
