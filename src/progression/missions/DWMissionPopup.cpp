/*
 * Shows the missions of the day and of the week as two pages under one footer, of which Open shows
 * one and closes the other. A page reads its numbers anew from its period's data after each claim,
 * then has the popup refresh the dots on both tabs. Taps on chests either claim or open a bubble
 * with the contents. AddEvent must run before a page opens, since it gives the page its popup. The
 * day's close event leads back to ShowAnew, which rebuilds the page in view.
 */
#include "progression/missions/DWMissionPopup.h"

#include <algorithm>

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/missions/PeriodMissionData.h"
#include "shop/markets/HonorShop.h"

namespace Vastel {

FIELDS(MissionInfoReward, Component, canvasGroup, buttonClose, bubble, arrow, rewards)
FIELDS(DWMChestProgess, Component, buttonReward, BoxTop, light, noti, taken, points)
FIELDS(PeriodMissionPage, Component, list, uiTimeReset, liderPorogess, textQuantity, badge, chests, infoReward)
FIELDS(DailyMissionPopup, PeriodMissionPage)
FIELDS(WeeklyMissionPopup, PeriodMissionPage, itemID)
FIELDS(FooterTab, Component, tab1, tab2, notiTab1, notiTab2)
FIELDS(DWMissionPopup, TweenFrame, footerTab, dailyMission, weeklyMission, tfIconHonor, honorValue, honorShopButton,
       notiButtonHonorShop)

// The home screen's way to the missions: to those of the week when something waits there.
struct OpenMissionsAction : GameAction {
  void Execute(Entity*, Callback<>) override {
    // Open follows Show because OnShow picks the day's page and would override an earlier choice.
    if (auto popup = PopupHUD::Instance()->Show<DWMissionPopup>())
      popup->Open(/*daily=*/!GameRS::Ins()->WeeklyMisson->Claimable());
  }
};
FIELDS(OpenMissionsAction, GameAction)

void MissionInfoReward::WhenCreated() { buttonClose->AddEvent({this, &MissionInfoReward::DeActiveInfo}); }

void MissionInfoReward::ActiveInfo(const std::vector<ItemClaim>& claims) {
  rewards->Set(claims);
  buttonClose->object->SetActive(true);
  // Starts from invisible even if the bubble was still showing another chest, so the new contents
  // fade in.
  canvasGroup->alpha = 0;
  FadeTo(1);
}

void MissionInfoReward::DeActiveInfo() {
  buttonClose->object->SetActive(false);
  FadeTo(0);
}

// The arrow stays at the chest while the bubble stops at the margin. With a design width of 1000
// and a bubble of 600, farthest is 200 - 20 = 180: a chest at x = 300 puts the arrow at 300 and
// the bubble at 180. The bubble must leave room for both margins, as clamp needs its lower bound
// not above the upper one.
void MissionInfoReward::SetPostion(const SceneObject* chest) {
  constexpr float kMargin = 20;  // px to the screen's edge
  const float x = canvasGroup->object->ToLocal(chest->Position()).x;
  const float farthest = (Screen::kDesignWidth - Rect::Of(bubble)->Size().x) / 2 - kMargin;
  arrow->local.position.x = x;
  bubble->local.position.x = std::clamp(x, -farthest, farthest);
}

void MissionInfoReward::FadeTo(float alpha) {
  constexpr float kSeconds = 0.25f;
  // An earlier fade is stopped first, or two tweens would write the same alpha. Touches are
  // switched at once rather than at the end, so a bubble that is fading out no longer blocks them.
  fade_.Kill();
  canvasGroup->blocksTouch = alpha > 0;
  fade_ = Change(canvasGroup, &canvasGroup->alpha, alpha, kSeconds);
}

void DWMChestProgess::UppdateState(int threshold, ClaimState state) {
  points->text = std::to_string(threshold);
  BoxTop->SetActive(state != ClaimState::Taken);
  taken->SetActive(state == ClaimState::Taken);
  light->SetActive(state == ClaimState::Ready);
  noti->SetActive(state == ClaimState::Ready);
}

void PeriodMissionPage::AddEvent(DWMissionPopup* popup) {
  popup_ = popup;
  list->onClaimed = {this, &PeriodMissionPage::MissionClaimed};
  // The index is captured by value, since the loop variable is gone when the tap comes.
  for (size_t i = 0; i < chests.size(); i++) chests[i]->buttonReward->AddEvent({this, [this, i] { ChestTapped(i); }});
}

void PeriodMissionPage::Open() {
  object->SetActive(true);
  list->Show(RootData()->datas);
  UpdateLocalUI();
  uiTimeReset->SetDay(DaysLeft());
  uiTimeReset->Active(true);
}

// The bubble is dismissed along with the page, so that it is not still open when the page returns.
void PeriodMissionPage::Close() {
  infoReward->DeActiveInfo();
  object->SetActive(false);
}

int PeriodMissionPage::ShownPoints() const { return RootData()->progress; }

void PeriodMissionPage::UpdateLocalUI() {
  const PeriodMissionData* data = RootData();
  // Points go on growing past the target, so the ratio can exceed 1 while the bar cannot.
  liderPorogess->fillAmount = std::min(data->Ratio(), 1.0f);
  textQuantity->text = std::to_string(ShownPoints());
  for (size_t i = 0; i < chests.size(); i++) {
    // The layout may hold more chests than the data has rewards; the surplus is hidden and never
    // indexes the rewards.
    chests[i]->object->SetActive(i < data->rewards.size());
    if (i < data->rewards.size())
      chests[i]->UppdateState(data->Threshold(i), ClaimStateOf(data->rewards[i].Rewarded, data->CanClaim(i)));
  }
  popup_->CheckShowNoti();
}

void PeriodMissionPage::MissionClaimed(Ref<MissionItemDataBase> mission) {
  constexpr int kFlyingIcons = 10;
  UpdateLocalUI();
  const std::vector<ItemClaim> paid = mission->Rewards();
  // Rewards are told apart by position: the first flies to the badge, the second to the honor
  // icon, and later ones are paid without icons. Their order in the mission's data therefore
  // matters. The number of icons is fixed and does not follow the amount.
  if (!paid.empty()) NotificationUI::Instance()->CollectItemInUI(badge, paid[0].id, kFlyingIcons);
  if (paid.size() > 1) NotificationUI::Instance()->CollectItemInUI(popup_->tfIconHonor, paid[1].id, kFlyingIcons);
}

void PeriodMissionPage::ChestTapped(size_t chest) {
  PeriodMissionData* data = RootData();
  if (data->CanClaim(chest)) {
    data->Claim(chest);
    return UpdateLocalUI();
  }
  // Reached for chests not yet earned and for those already taken, so both can still be looked
  // into. The bubble is placed before it fades in.
  infoReward->SetPostion(chests[chest]->object);
  infoReward->ActiveInfo(data->rewards[chest].Reward);
}

PeriodMissionData* DailyMissionPopup::RootData() const {
  DailyMissionData* data = GameRS::Ins()->DailyMission;
  return data;
}

PeriodMissionData* WeeklyMissionPopup::RootData() const {
  WeeklyMissionData* data = GameRS::Ins()->WeeklyMisson;
  return data;
}

int WeeklyMissionPopup::DaysLeft() const { return GameRS::Ins()->WeeklyMisson->DaysLeft(); }

int WeeklyMissionPopup::ShownPoints() const {
  // With a target of 100, 80 points show as 80; from 100 on the number is what the inventory holds
  // of itemID, which may differ from the points.
  return RootData()->Ratio() < 1 ? RootData()->progress : GameRS::Ins()->Inv->GetAmount(itemID);
}

void FooterTab::UpdateUI(bool isTab1) {
  tab1->OnSelect(isTab1, /*alpha=*/1);
  tab2->OnSelect(!isTab1, /*alpha=*/1);
}

void DWMissionPopup::AddEvent() {
  dailyMission->AddEvent(this);
  weeklyMission->AddEvent(this);
  honorShopButton->AddEvent({this, &DWMissionPopup::OpenHonorShop});
  footerTab->tab1->AddEvent({this, &DWMissionPopup::OpenDailyMission});
  footerTab->tab2->AddEvent({this, &DWMissionPopup::OpenWeeklyMission});
  EventDispatcher::Instance()->AddListener(EventKey::OnInventoryChanged, {this, &DWMissionPopup::ShowHonor});
  // This event comes from OnHide, but also from DailyMissionData::Refresh when a new day has
  // replaced the missions on screen.
  EventDispatcher::Instance()->AddListener(EventKey::OnCloseDailyMissionPopup, {this, &DWMissionPopup::ShowAnew});
}

void DWMissionPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // Comes before ShowHonor, which reads the shop's hasNoti.
  GameRS::Ins()->Honor->ResetTime(/*forceRandom=*/false);
  ShowHonor();
  OpenDailyMission();
}

void DWMissionPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  // The popup listens to this event itself; the check of Showed in ShowAnew decides whether its
  // pages are opened again.
  Dispatch(EventKey::OnCloseDailyMissionPopup);
  Dispatch(EventKey::OnCloseWeeklyMissionPopup);
}

// Calling it for the page already in view is allowed and fills that page again, which ShowAnew
// relies on.
void DWMissionPopup::Open(bool daily) {
  footerTab->UpdateUI(daily);
  if (daily) {
    weeklyMission->Close();
    dailyMission->Open();
  } else {
    dailyMission->Close();
    weeklyMission->Open();
  }
}

void DWMissionPopup::CheckShowNoti() {
  footerTab->ActiveNotiTab1(GameRS::Ins()->DailyMission->Claimable());
  footerTab->ActiveNotiTab2(GameRS::Ins()->WeeklyMisson->Claimable());
}

void DWMissionPopup::ShowHonor() {
  honorValue->text = CurrencyExtension::ToCompact(GameRS::Ins()->Inv->GetAmount(ConstantItemID::HonorToken));
  notiButtonHonorShop->SetActive(GameRS::Ins()->Honor->hasNoti);
}

void DWMissionPopup::OpenHonorShop() {
  if (GameRS::Ins()->Honor->HasNoti()) SaveNow();
  // Tokens may have been spent in the shop, so closing it reads the amount and the dot again.
  PopupHUD::Instance()->Show<HonorShop>()->SetActionOnClose({this, &DWMissionPopup::ShowAnew});
}

// The day may turn while the screen is open and the app is in the background. From the honor shop the way leads to
// where missions are done.
void DWMissionPopup::ShowAnew() {
  ShowHonor();
  // The day's page being active tells which tab was in use, so the player stays on it.
  if (Showed) Open(dailyMission->object->activeSelf());
}

}  // namespace Vastel
