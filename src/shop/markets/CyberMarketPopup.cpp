/*
 * Draws the two pages of the cyber market from CyberMarketData and passes taps back to it. The
 * popup keeps no copy of the market's state: AddEvent wires the buttons, the market changes its
 * own data, and UpdateUi then redraws both pages, the bar and the notification dots. For packs and
 * advertisements that redraw comes through the callback, as their result arrives later.
 */
#include "shop/markets/CyberMarketPopup.h"

#include <utility>

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "progression/missions/DWMissionPopup.h"
#include "shop/CurrencyFrame.h"
#include "shop/markets/CyberMarketData.h"

namespace Vastel {

FIELDS(CyberMarketPopup, TweenFrame, footerTab, cyberMarketGroup, adsMarketGroup, dailyRows, adsRows, progress, timeEnd)

namespace {

void ShowCyberReward(PackRow& row, const CyberReward& reward, bool ready) {
  // A reward without a product counts as free here, although its button asks for an advertisement.
  row.Show(Language::GetKey(reward.keyDescription, reward.Description), reward.items,
           ClaimStateOf(reward.Claimed, ready), /*free=*/!reward.product);
  if (reward.product) row.buy->SetProduct(*reward.product);
  else row.buy->SetAd();
}

}  // namespace

void CyberMarketPopup::AddEvent() {
  const Callback<> refresh{this, &CyberMarketPopup::UpdateUi};
  footerTab->tab1->AddEvent({this, &CyberMarketPopup::EventButtonDaily});
  footerTab->tab2->AddEvent({this, &CyberMarketPopup::EventButtonAds});
  progress->onClaim = {this, &CyberMarketPopup::ClaimMilestone};
  // The row's position is the reward's index in the market, so the rows must follow its order and
  // not outnumber its rewards.
  for (size_t i = 0; i < dailyRows.size(); i++)
    dailyRows[i]->buy->AddEvent([i, refresh] { GameRS::Ins()->CyberMarket->TakeDaily(i, refresh); });
  for (size_t i = 0; i < adsRows.size(); i++)
    adsRows[i]->buy->AddEvent([i, refresh] { GameRS::Ins()->CyberMarket->TakeAds(i, refresh); });
}

void CyberMarketPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  timeEnd->SetDay(1);
  timeEnd->Active(true);
  CurrencyFrame::ShowAbovePopups(true);
  // Selects the packs page on each opening, whichever page was left open, and draws the fresh
  // state through ShowPage.
  EventButtonDaily();
}

void CyberMarketPopup::OnHide(Callback<> onCompleted, bool instant) {
  timeEnd->Active(false);
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseCyberMarket);
}

void CyberMarketPopup::ShowPage(bool daily) {
  footerTab->UpdateUI(daily);
  cyberMarketGroup->SetActive(daily);
  adsMarketGroup->SetActive(!daily);
  // Both pages are redrawn on a switch, so neither can appear with old claims.
  UpdateUi();
}

void CyberMarketPopup::UpdateUi() {
  const CyberMarketData* market = GameRS::Ins()->CyberMarket;
  progress->SetProgress(market->progess, market->GetProgess());
  for (size_t i = 0; i < progress->milestones.size(); i++)
    progress->milestones[i]->Show(market->progessRewards.at(i),
                                  ClaimStateOf(market->progessClaimed.at(i), market->ProgessCanClaim(i)));
  for (size_t i = 0; i < dailyRows.size(); i++)
    ShowCyberReward(*dailyRows[i], market->DailyMarket.at(i), /*ready=*/true);
  // Packs are ready in any order, but in the chain just the next reward is: with 1 taken, row 1 is
  // ready and row 2 waits.
  for (size_t i = 0; i < adsRows.size(); i++)
    ShowCyberReward(*adsRows[i], market->AdsMarket.at(i), /*ready=*/std::cmp_equal(i, market->progessAds));
  footerTab->ActiveNotiTab1(market->HasDailyNoti());
  footerTab->ActiveNotiTab2(market->HasAdsNoti());
}

void CyberMarketPopup::ClaimMilestone(size_t milestone) {
  GameRS::Ins()->CyberMarket->ClaimProgess(milestone);
  // Claiming a milestone finishes at once and has no callback, so the redraw is called directly.
  UpdateUi();
}

}  // namespace Vastel
