/*
 * Shows one period's packs at a time under three tabs, with the milestone bar on the daily one.
 * Choosing a tab stores it in tab_ and calls UpdateUI, which rebuilds the list, countdown, dots
 * and bar from the data. Purchases and milestone claims do not redraw anything themselves: they
 * send OnClaimDailyPacks, and the listener set in AddEvent runs the same UpdateUI, so the open tab
 * is kept.
 */
#include "shop/offers/DWMPacksPopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

namespace Vastel {

FIELDS(DWMItemView, Component)
FIELDS(DWMPacksPopup, TweenFrame, itemPrefab, container, tabs, tabDots, progress, time, periodDays)

void DWMItemView::AddEvent() {
  Need<PackRow>()->buy->AddEvent({this, [this] { Model->Purchase(); }});
}

void DWMItemView::UpdateUI() {
  const auto row = Need<PackRow>();
  // A pack is ready whenever it is not bought, as packs have no order among them.
  row->Show(Model->Name(), Model->rewards, ClaimStateOf(Model->bought, /*ready=*/true), Model->free);
  if (Model->free) row->buy->SetFree();
  else row->buy->SetProduct(*Model->product);
}

void DWMPacksPopup::AddEvent() {
  // The tab's index becomes the DWM value and later the index into Periods(), so all three must
  // keep the order daily, weekly, monthly.
  for (size_t i = 0; i < tabs.size(); i++) tabs[i]->AddEvent({this, [this, i] { ShowPanel(static_cast<DWM>(i)); }});
  progress->onClaim = [](size_t index) { GameRS::Ins()->DWMPack->daily->ClaimProgressReward(index); };
  EventDispatcher::Instance()->AddListener(EventKey::OnClaimDailyPacks, {this, &DWMPacksPopup::UpdateUI});
}

void DWMPacksPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  ShowPanel(DWM::Daily);
}

void DWMPacksPopup::ShowPanel(DWM tab) {
  tab_ = tab;
  UpdateUI();
}

void DWMPacksPopup::UpdateUI() {
  const auto periods = GameRS::Ins()->DWMPack->Periods();
  PeriodPackData* shown = periods[static_cast<size_t>(tab_)];
  for (size_t i = 0; i < periods.size(); i++) {
    tabs.at(i)->OnSelect(periods[i] == shown, /*alpha=*/1);
    // Dots are set for all tabs, so a free pack is noticed on a tab that is not open.
    tabDots.at(i)->SetActive(periods[i]->ShowNoti());
  }
  periodDays->text = std::to_string(shown->GetRemainDay());
  time->SetDay(shown->GetRemainDay());
  time->Active(true);
  // The packs must be handed over before Gen, which builds the list from them.
  data = shown->packs;
  Gen();
  progress->object->SetActive(tab_ == DWM::Daily);
  // Filled on the other tabs too, where the bar is hidden, so it is current when the daily tab
  // returns.
  ShowMilestones();
}

void DWMPacksPopup::ShowMilestones() {
  const DailyPackData* daily = GameRS::Ins()->DWMPack->daily;
  progress->SetProgress(daily->CountBought(), daily->FillAmount());
  // The daily data needs a reward and a claimed flag for each milestone view, because both are
  // read by its index.
  for (size_t i = 0; i < progress->milestones.size(); i++)
    progress->milestones[i]->Show(daily->progressReward.at(i),
                                  ClaimStateOf(daily->claimedProgress.at(i), daily->ProgressClaimable(i)));
}

}  // namespace Vastel
