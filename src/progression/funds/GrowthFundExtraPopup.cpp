/*
 * Draws the funds of one tab as columns over a shared ladder of levels, and takes the taps on
 * tabs, prices and steps. OpenTab sets currentTab, through which FundAt finds the fund of a
 * column, and then redraws columns and ladder. A purchase or a claim redraws the columns alone, so
 * the list stays where the player has scrolled it. Ownership and claims stay in
 * GrowthFundExtraData.
 */
#include "progression/funds/GrowthFundExtraPopup.h"

#include <numeric>

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/UIHelper.h"
#include "progression/funds/GrowthFundExtraData.h"
#include "shop/CurrencyFrame.h"

namespace Vastel {

FIELDS(GrowthFundExtraColumeView, Component, packName, total, sale, btnBuy, activeGroup, deactiveGroup)
FIELDS(GrowthFundStep, Component, milestone, level, cells)
FIELDS(GrowthFundExtraPopup, TweenFrame, tabs, columns, steps, scroll, progressLine, blackFrame, totalGems)

namespace {

GrowthFundExtraData* Funds() { return GameRS::Ins()->GrowthFund; }
int GemsOf(const GrowthFundExtraItemData& fund) {
  return std::reduce(fund.RewardAmount.begin(), fund.RewardAmount.end());
}

}  // namespace

void GrowthFundExtraColumeView::UpdateUI(const GrowthFundExtraItemData& fund) {
  packName->text = Language::GetKey(fund.keyPackName, fund.PackName);
  total->text = std::to_string(GemsOf(fund));
  activeGroup->SetActive(fund.purchased);
  deactiveGroup->SetActive(!fund.purchased);
  // A free fund has no product, so there is nothing to put on the button, and deactiveGroup is
  // already hidden because loading marks free funds as owned.
  if (fund.IsFree()) return;
  sale->text = fund.Sale;
  btnBuy->SetProduct(*fund.product);
}

void GrowthFundExtraPopup::AddEvent() {
  // The handlers keep only positions and look the fund up through currentTab at the tap, so the
  // same buttons serve every tab without being wired again.
  for (size_t tab = 0; tab < tabs.size(); tab++) tabs[tab]->AddEvent({this, [this, tab] { ChooseTab(tab); }});
  for (size_t column = 0; column < columns.size(); column++) {
    columns[column]->btnBuy->AddEvent({this, [this, column] { Buy(column); }});
    for (size_t step = 0; step < steps.size(); step++)
      steps[step]->cells.at(column)->btnClaim->AddEvent({this, [this, column, step] { Claim(column, step); }});
  }
}

void GrowthFundExtraPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(true);
  OpenTab(Funds()->TabToShow());
}

void GrowthFundExtraPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(false);
  Dispatch(EventKey::OnCloseGrowthFundExtra);
  Above().goOnAt(GameProgressStep::UnlockPiggyBank);
}

void GrowthFundExtraPopup::ChooseTab(size_t tab) {
  if (tab == currentTab) return;
  if (Funds()->IsOpen(tab)) OpenTab(tab);
  else if (tab == 1) Toast(Language::GetKey("noti_unlockatprofilelevel35", "Unlock at Profile Level 35"));
  else Toast(Language::GetKey("noti_unlockatprofilelevel65", "Unlock at Profile Level 65"));
}

void GrowthFundExtraPopup::OpenTab(size_t tab) {
  // This comes first because ShowFunds and ShowLadder both read it through FundAt.
  currentTab = tab;
  for (size_t i = 0; i < tabs.size(); i++) tabs[i]->OnSelect(i == tab, /*alpha=*/1);
  ShowFunds();
  ShowLadder();
}

void GrowthFundExtraPopup::ShowLadder() {
  constexpr float kPastTheMiddle = 0.004f;                               // of the line
  constexpr float kAllDark = 2530, kFirstLit = 2262, kStepHeight = 248;  // design px
  const GrowthFundExtraItemData& fund = FundAt(0);
  // The free fund in column 0 gives the levels for the whole ladder. Before the first step is
  // reached this is -1, which the line, the dark frame and the scrolling below each handle apart.
  const int last = fund.StepsReached() - 1;
  for (size_t i = 0; i < steps.size(); i++) {
    const bool reached = static_cast<int>(i) <= last;
    steps[i]->level->text = std::to_string(fund.LevelUnlock.at(i));
    steps[i]->level->color = reached ? Palette::Ink : Palette::Paper;
    steps[i]->milestone->color = reached ? Palette::Lime : Palette::Violet;
  }
  // The line ends just past the middle of the last step reached. With 10 steps and last at 3 it is
  // 3.5 / 10 + 0.004, so 0.354.
  progressLine->fillAmount = last < 0 ? 0 : (last + 0.5f) / steps.size() + kPastTheMiddle;
  // The frame must shrink from above while its lower edge stays in place, so the edge is noted
  // before the new size is set and the position is worked out from it afterwards. With last at 2
  // the height is 2262 - 496 = 1766.
  const float lowerEdge = blackFrame->object->local.position.y + blackFrame->Bounds().y;
  blackFrame->SetSize({blackFrame->Size().x, last < 0 ? kAllDark : kFirstLit - kStepHeight * last});
  blackFrame->object->local.position.y = lowerEdge - blackFrame->Bounds().y;

  Arranger::ArrangeAll();  // the steps have their places before the first frame is drawn
  scroll->SetNormalized(0);
  RectTransformExtension::FocusAt(scroll, steps[std::max(last, 0)]->Need<Rect>(), /*time=*/0.2f);
}

void GrowthFundExtraPopup::ShowFunds() {
  // The sum takes in the funds that are not owned too, so it tells what the whole tab can pay.
  int gems = 0;
  for (size_t column = 0; column < columns.size(); column++) {
    const GrowthFundExtraItemData& fund = FundAt(column);
    columns[column]->UpdateUI(fund);
    gems += GemsOf(fund);
    for (size_t i = 0; i < steps.size(); i++)
      steps[i]->cells[column]->Show({{ConstantItemID::GemId, fund.RewardAmount.at(i)}},
                                    ClaimStateOf(fund.Claimed.at(i), fund.Claimable(i)), /*showsLock=*/!fund.purchased);
  }
  totalGems->text = std::to_string(gems);
}

void GrowthFundExtraPopup::Buy(size_t column) { FundAt(column).Buy({this, &GrowthFundExtraPopup::ShowFunds}); }

void GrowthFundExtraPopup::Claim(size_t column, size_t step) {
  // A refused claim ends here, so the event goes out only when gems were really granted.
  if (!FundAt(column).Claim(step)) return;
  Dispatch(EventKey::OnClaimGrowthReward);
  ShowFunds();
}

GrowthFundExtraItemData& GrowthFundExtraPopup::FundAt(size_t column) const {
  return *Funds()->FundsOf(currentTab)[column];
}

}  // namespace Vastel
