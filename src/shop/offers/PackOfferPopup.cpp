/*
 * Shows one running offer at a time and lets the player page to the others. SetOffer fills the
 * whole frame and records offerType, from which buying and paging set out. When a purchase is
 * done, the popup moves to another running offer or closes. A separate component shows the time
 * until the first offer ends.
 */
#include "shop/offers/PackOfferPopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Extension.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(PackOfferPopup, TweenFrame, btnBuy, btnPrevious, btnNext, imgIcon, backColor, rays, txtTitle, txtPackDes, txtTag,
       txtRemainTime, rewards, startColor, endColor)
FIELDS(OfferCountTime, Component, value)

void PackOfferPopup::Open(PackOfferType type) {
  // Without the home HUD nothing is shown, but an offer started by ActiveOffer runs all the same.
  if (!HomeHUD::HasInstance()) return;
  const Ref<PackOfferPopup> popup = PopupHUD::Instance()->GetFrame<PackOfferPopup>();
  // A popup that is already open is not shown again, only switched to the new offer.
  if (!popup->Showed) PopupHUD::Instance()->Show(popup);
  popup->SetOffer(type);
}

void PackOfferPopup::SpecialTrigger(Callback<> onCompleted) {
  // Asking uses up the offer's one showing, so the popup has to follow a yes. On a no, the caller
  // goes on at once.
  if (!GameRS::Ins()->Offer->CanSpecialTrigger()) return onCompleted();
  Open(PackOfferType::OfferKey);
  OnOneShotHide = onCompleted;
}

void PackOfferPopup::AddEvent() {
  btnBuy->AddEvent({this, &PackOfferPopup::Buy});
  btnPrevious->AddEvent({this, &PackOfferPopup::Previous});
  btnNext->AddEvent({this, &PackOfferPopup::Next});
  tap2Hide->AddEvent({this, [this] { Hide(); }});
}

void PackOfferPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  txtRemainTime->Active(false);
  Links().updateHome(HomePart::RightMenu);
}

void PackOfferPopup::SetOffer(PackOfferType type) {
  PackOfferData* model = GameRS::Ins()->Offer;
  const PackOfferItemData& offer = model->Of(type);
  offerType = type;
  txtTitle->text = Language::GetKey(offer.keyName, offer.PackName);
  txtPackDes->text = Language::GetKey(offer.keyDes, offer.PackDes);
  txtTag->text = offer.Tag;
  btnBuy->SetProduct(*offer.product);
  txtRemainTime->SetMaxTime(offer.GetEndTime());
  txtRemainTime->Active(true);
  btnPrevious->SetState(model->IsPreOfferActive(type));
  btnNext->SetState(model->IsNextOfferActive(type));
  imgIcon->sprite = offer.Rewards().at(0).Icon();
  // Both colour lists need an entry for each offer type, as at() throws beyond their end.
  backColor->color = startColor.at(static_cast<size_t>(type));
  rays->color = endColor.at(static_cast<size_t>(type));
  rewards->Set(offer.Rewards());
}

// ShowAnother also runs when the time was already over and nothing was bought.
void PackOfferPopup::Buy() { GameRS::Ins()->Offer->Of(offerType).Buy({this, &PackOfferPopup::ShowAnother}); }

// After the offer has ended.
void PackOfferPopup::ShowAnother() {
  PackOfferData* model = GameRS::Ins()->Offer;
  // A popup closed in the meantime stays closed. Otherwise an earlier offer is preferred to a
  // later one: after the key offer, a running SR offer comes before the star offer.
  if (!Showed) return;
  if (model->Of(offerType).active) SetOffer(offerType);  // the player has paged on while the store was asked
  else if (model->IsPreOfferActive(offerType)) Previous();
  else if (model->IsNextOfferActive(offerType)) Next();
  else Hide();
}

void PackOfferPopup::Previous() {
  // Looked up again at the tap, since the neighbour may have ended after the button was set; if
  // none is left, the page stays.
  if (const auto type = GameRS::Ins()->Offer->Previous(offerType)) SetOffer(*type);
}

void PackOfferPopup::Next() {
  if (const auto type = GameRS::Ins()->Offer->Next(offerType)) SetOffer(*type);
}

void OfferCountTime::EachFrame() {
  second_.Cd();
  if (second_.IsCd()) return;
  second_.StartCd(1);
  PackOfferData* offers = GameRS::Ins()->Offer;
  // IsActiving is asked first because GetRemainTime gives 100000 when nothing runs, which must not
  // appear as a time.
  if (offers->IsActiving()) value->text = Extension::TimeFormat3(static_cast<double>(offers->GetRemainTime()));
  else object->SetActive(false);
}

}  // namespace Vastel
