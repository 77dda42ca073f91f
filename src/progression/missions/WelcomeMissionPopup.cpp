/*
 * Draws the welcome event from WelcomeMissionData and passes claims back to it; the views
 * themselves keep little more than the shown day and the picked card. A click on a bar reward runs
 * ClaimReward, which claims at once or, for the special reward, opens the card choice and waits
 * for its callback. Both ways end in ForceClaim, which claims and then redraws the bar and the day
 * tabs.
 */
#include "progression/missions/WelcomeMissionPopup.h"

#include <algorithm>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/core/GameLinks.h"
#include "progression/missions/WelcomeMissionData.h"

namespace Vastel {

FIELDS(WelcomeChooseRewardItem, Component, btnCard, icon, cardName, value, noti)
FIELDS(WelcomeChooseRewardView, InnerPanel, items, btnClaim, hint)
FIELDS(WelcomeProgressRewardItemView, Component, cell, target, btnClaim, claimableGroup, claimedGroup)
FIELDS(WelcomeProgressRewardView, Component, progress, txtProgress, items)
FIELDS(WelcomeDayTab, TabBase, noti, locked)
FIELDS(WelcomeMissionPopup, TweenFrame, chooseReward, progress, uiTimeReset, list, btnDay, heroes, btnInfoChest)
FIELDS(WelcomeCountTime, Component, value)

namespace {

WelcomeMissionData* Welcome() { return GameRS::Ins()->WelcomeMission; }

}  // namespace

void WelcomeChooseRewardItem::UpdateUI(const ItemClaim& reward) {
  const CardData* card = GameRS::Ins()->Cards->GetCard(reward.id);
  icon->ShowCard(reward.id);
  cardName->text = reward.Name();
  value->text = Fmt("x{0}", reward.amount);
  // The card can be null here; the mark then stays off.
  noti->SetActive(card && !card->isOwn);
}

void WelcomeChooseRewardItem::ShowChosen(bool chosen) {
  constexpr float kSeconds = 0.2f;
  icon->Need<CanvasGroup>()->alpha = chosen ? 1 : 0.5f;
  // Stops a scaling still under way, which would otherwise work against the new one when cards are
  // picked quickly.
  KillTweens(object);
  Scale(object, chosen ? 1.1f : 1, kSeconds);
}

void WelcomeChooseRewardView::WhenCreated() {
  InnerPanel::WhenCreated();
  btnClaim->AddEvent({this, &WelcomeChooseRewardView::Claim});
  for (size_t i = 0; i < items.size(); i++) items[i]->btnCard->AddEvent({this, [this, i] { Select(i); }});
}

// An empty callback makes the view read-only: the hint replaces the button, and Select ignores
// clicks. current_ isn't cleared, so a card picked at an earlier opening still stands and the
// button starts active.
void WelcomeChooseRewardView::Open(Callback<size_t> onClaim) {
  Show();
  onClaim_ = onClaim;
  for (size_t i = 0; i < items.size(); i++) items[i]->UpdateUI(Welcome()->choices.at(i));
  hint->SetActive(!onClaim);
  btnClaim->object->SetActive(static_cast<bool>(onClaim));
  btnClaim->SetState(current_.has_value(), /*setAlpha=*/false, /*setMat=*/true);
}

void WelcomeChooseRewardView::Select(size_t index) {
  if (!onClaim_) return;
  current_ = index;
  btnClaim->SetState(true, /*setAlpha=*/false, /*setMat=*/true);
  for (size_t i = 0; i < items.size(); i++) items[i]->ShowChosen(i == index);
}

void WelcomeChooseRewardView::Claim() {
  Hide();
  if (current_) onClaim_(*current_);
}

// Before the target only the cell shows, at the target the button and its group join it, and once
// claimed only the claimed group is left. With a target of 10, 9 points show the plain cell and 10
// add the button.
void WelcomeProgressRewardItemView::UpdateUI(const WelcomeProgressRewardItemData& data, int points) {
  cell->LockEffect();
  cell->Initialize(ToReward(data.reward), {});
  target->text = std::to_string(data.target);
  claimableGroup->SetActive(data.Claimable(points));
  btnClaim->object->SetActive(data.Claimable(points));
  claimedGroup->SetActive(data.claimed);
  cell->object->SetActive(!data.claimed);
}

void WelcomeProgressRewardView::UpdateUI() {
  const WelcomeProgressRewardData& data = Welcome()->progressDatas;
  const int points = Welcome()->GetProgress();
  // data.target is a float, so 7 points of 20 fill 0.35. Only the fill is capped; the text shows
  // the full count.
  progress->fillAmount = std::min(static_cast<float>(points) / data.target, 1.0f);
  txtProgress->text = std::to_string(points);
  for (size_t i = 0; i < items.size(); i++) items[i]->UpdateUI(data.datas.at(i), points);
}

void WelcomeMissionPopup::AddEvent() {
  btnInfoChest->AddEvent({this, &WelcomeMissionPopup::OpenInfoChest});
  list->onClaimed = {this, &WelcomeMissionPopup::ShowProgress};
  for (size_t i = 0; i < btnDay.size(); i++) btnDay[i]->AddEvent({this, [this, i] { SetCurrentDay(i); }});
  for (size_t i = 0; i < progress->items.size(); i++)
    progress->items[i]->btnClaim->AddEvent({this, [this, i] { ClaimReward(i); }});
}

void WelcomeMissionPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  for (size_t i = 0; i < heroes.size(); i++) heroes[i]->ShowCard(Welcome()->choices.at(i).id);
  UpdateUI();
}

void WelcomeMissionPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  chooseReward->Hide();
  uiTimeReset->Active(false);
  Dispatch(EventKey::OnCloseWelcomeMissionPopup);
}

// Hide tells whether the choice was open: if so, Back closes just that and the popup stays.
Frame* WelcomeMissionPopup::OnBack() { return chooseReward->Hide() ? this : TweenFrame::OnBack(); }

void WelcomeMissionPopup::SetCurrentDay(size_t day) {
  // exchange stores the new day and returns the old one, so a second click on the same tab redraws
  // nothing.
  if (std::exchange(currentDay, day) != day) UpdateUI();
}

void WelcomeMissionPopup::UpdateUI() {
  list->Show(Welcome()->datas.at(currentDay).datas);
  ShowProgress();
  uiTimeReset->SetDay(Welcome()->GetRemainDay());
  uiTimeReset->Active(true);
}

void WelcomeMissionPopup::ShowProgress() {
  progress->UpdateUI();
  for (size_t day = 0; day < btnDay.size(); day++) {
    const bool open = Welcome()->IsOpen(day);
    btnDay[day]->interactable = open;
    btnDay[day]->OnSelect(day == currentDay, /*alpha=*/1);
    // Missions count from the start of the event, so one can be fulfilled on a page that is still
    // closed; its mark waits for the day.
    btnDay[day]->noti->SetActive(open && Welcome()->datas.at(day).Claimable());
    btnDay[day]->locked->SetActive(!open);
  }
}

void WelcomeMissionPopup::ClaimReward(size_t index) {
  // Choice 0 is only a filler, as ClaimProgressReward reads it for special rewards alone.
  if (!Welcome()->progressDatas.datas.at(index).special) return ForceClaim(index, /*choice=*/0);
  chooseReward->Open({this, [this, index](size_t choice) { ForceClaim(index, choice); }});
}

void WelcomeMissionPopup::ForceClaim(size_t index, size_t choice) {
  Welcome()->ClaimProgressReward(index, choice);
  ShowProgress();
}

void WelcomeCountTime::EachFrame() {
  cd_.Cd();
  // Lets the text change once a second instead of each frame.
  if (cd_.IsCd()) return;
  cd_.StartCd(1);
  const double remaining = Welcome()->GetRemainTime();
  value->text = Extension::TimeFormat3(remaining);
  if (remaining <= 0) Links().updateHome(HomePart::WelcomeButton);
}

}  // namespace Vastel
