/*
 * Shows two tabs of gifts, one earned by watching advertisements and one that belongs to a
 * purchase, and passes the claims on to GiftCenterData. GiftCenter wires the buttons of both tabs,
 * while the parts for the tabs only draw. Opening a tab and claiming both end in UpdateUi, which
 * redraws the hidden tab as well as the visible one. A free gift is known by its position, so
 * freeButtons and FreeData have to be in the same order.
 */
#include "progression/gifts/GiftCenter.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "progression/gifts/GiftCenterData.h"

namespace Vastel {

FIELDS(GiftCenterFreeButton, Component, itemDisplay, textAdsAmount, imageLineProgess, lightTranform)
FIELDS(GiftCenterFree, Component, freeButtons, textCurrent)
FIELDS(GiftCenterPremium, Component, hero, itemDisplays, buttonMoveToShop, buttonReward, claimed)
FIELDS(GiftCenter, TweenFrame, free, premium, buttonPremium, buttonFree, notiTab1, notiTab2)

namespace {

GiftCenterData* Gifts() { return GameRS::Ins()->GiftCenter; }

}  // namespace

void GiftCenterFreeButton::UpdateUi(size_t gift) {
  const GiftCenterFreeData& data = Gifts()->FreeData.at(gift);
  // The slot, its lock and the light all follow this one state, so they can't contradict each
  // other.
  const ClaimState state = ClaimStateOf(data.Claimed, Gifts()->CanClaimFree(gift));
  itemDisplay->Show({data.itemClaim}, state, /*showsLock=*/state == ClaimState::Locked);
  textAdsAmount->text = std::to_string(data.AdsAmount);
  imageLineProgess->fillAmount = Gifts()->ProgressTo(gift);
  lightTranform->SetActive(state == ClaimState::Ready);
}

void GiftCenterFree::UpdateUi() {
  for (size_t gift = 0; gift < freeButtons.size(); gift++) freeButtons[gift]->UpdateUi(gift);
  textCurrent->text = std::to_string(Gifts()->adsWatched);
}

void GiftCenterPremium::UpdateUi() {
  std::vector<ItemClaim> bundle;
  for (const GiftCenterPremiumData& gift : Gifts()->PremiumData) bundle.push_back(gift.itemClaim);
  itemDisplays->Set(bundle);
  // The card shows the first gift of the bundle, so PremiumData must not be empty and the hero has
  // to stand first in it.
  hero->ShowCard(bundle.front().id);
  // Before the purchase the way to the shop shows, then the reward button while the bundle can be
  // claimed, and the claimed mark once it was taken.
  buttonMoveToShop->object->SetActive(!Gifts()->iapPurchased);
  buttonReward->object->SetActive(Gifts()->CanClaimPremium());
  claimed->SetActive(Gifts()->iapPurchased && Gifts()->iapClaimed);
}

void GiftCenter::AddEvent() {
  buttonPremium->AddEvent({this, &GiftCenter::OpenPremiumTab});
  buttonFree->AddEvent({this, &GiftCenter::OpenFreeTab});
  premium->buttonMoveToShop->AddEvent({this, &GiftCenter::GoToShop});
  premium->buttonReward->AddEvent({this, &GiftCenter::ClaimPremium});
  // The lambda copies the gift's number, because it runs long after the loop has ended.
  for (size_t gift = 0; gift < free->freeButtons.size(); gift++)
    free->freeButtons[gift]->itemDisplay->btnClaim->AddEvent({this, [this, gift] { ClaimFree(gift); }});
}

void GiftCenter::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  OpenPremiumTab();
}

void GiftCenter::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseGiftCenter);
  // The left menu is updated once on closing and not after each claim.
  Links().updateHome(HomePart::LeftMenu);
}

void GiftCenter::OpenTab(bool isPremium) {
  premium->object->SetActive(isPremium);
  free->object->SetActive(!isPremium);
  buttonPremium->OnSelect(isPremium, /*alpha=*/1);
  buttonFree->OnSelect(!isPremium, /*alpha=*/1);
  UpdateUi();
}

void GiftCenter::UpdateUi() {
  free->UpdateUi();
  premium->UpdateUi();
  // Each mark is set whichever tab is open, so a gift waiting on the other tab can still be
  // noticed.
  notiTab1->SetActive(Gifts()->CanClaimPremium());
  notiTab2->SetActive(Gifts()->CanClaimFree());
}

void GiftCenter::ClaimFree(size_t gift) {
  Gifts()->ClaimFree(gift);
  UpdateUi();
}

void GiftCenter::ClaimPremium() {
  Gifts()->ClaimPremium();
  UpdateUi();
}

void GiftCenter::GoToShop() {
  // The popup goes away first, so that it doesn't cover the shop.
  Hide();
  Links().showTab(ToolBarType::Shop);
}

}  // namespace Vastel
