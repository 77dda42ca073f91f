/*
 * Presents a chain of packs one at a time and sells the one on stage. Choosing a tab passes its
 * index to the stage item, which keeps only that index and reads the pack from GameRS whenever it
 * draws, buys or opens the card. Each showing starts at the next pack to buy, and a finished
 * purchase redraws the stage alone. Closing the frame refreshes the home button and returns to the
 * offers.
 */
#include "shop/offers/ExclusiveOffer.h"

#include <algorithm>

#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "shop/CardPoster.h"
#include "shop/offers/ExclusiveOfferData.h"

namespace Vastel {

FIELDS(ExclusiveOfferItem, Component, unit, frame, value, unitName, rewards, BuyGroup, btnDetail, imgLock, purchased)
FIELDS(ExclusiveOffer, TweenFrame, offers, item)

void ExclusiveOfferItem::WhenStarted() {
  BuyGroup->AddEvent({this, &ExclusiveOfferItem::Purchase});
  btnDetail->AddEvent({this, &ExclusiveOfferItem::OpenCardInfo});
}

void ExclusiveOfferItem::Show(size_t index) {
  index_ = index;
  unit->Show(GameRS::Ins()->ExclusiveOffer->items.at(index).UnitID());
  unit->FadeIn(/*alpha=*/1);
  UpdateUI();
}

void ExclusiveOfferItem::UpdateUI() {
  const ExclusiveOfferData* chain = GameRS::Ins()->ExclusiveOffer;
  const ExclusiveOfferItemData& pack = chain->items.at(index_);
  frame->color = pack.frame;
  value->text = pack.Value;
  unitName->text = UnitName(*ConstantRS::Instance()->Cards->GetItem(pack.UnitID()));
  rewards->Set(pack.item);
  BuyGroup->SetProduct(*pack.product);
  BuyGroup->object->SetActive(!pack.purchased);
  purchased->SetActive(pack.purchased);
  // Only a pack whose predecessor is unbought is locked: with just pack 0 bought, index 1 shows
  // neither sign and index 2 shows the lock.
  imgLock->SetActive(!pack.purchased && !chain->Claimable(index_));
}

void ExclusiveOfferItem::Purchase() {
  GameRS::Ins()->ExclusiveOffer->Purchase(index_, {this, &ExclusiveOfferItem::UpdateUI});
}

void ExclusiveOfferItem::OpenCardInfo() {
  const int unitId = GameRS::Ins()->ExclusiveOffer->items.at(index_).UnitID();
  CardInfoPopup::Open(ConstantRS::Instance()->Cards->GetItem(unitId), [] { Above().showOffers(); });
}

void ExclusiveOffer::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  for (size_t i = 0; i < offers.size(); i++) offers[i]->AddEvent({this, [this, i] { ChooseOffer(i); }});
}

void ExclusiveOffer::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  AutoOpenOffer();
}

void ExclusiveOffer::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Links().updateHome(HomePart::ExclusiveButton);
  Above().showOffers();
}

void ExclusiveOffer::AutoOpenOffer() {
  const auto& packs = GameRS::Ins()->ExclusiveOffer->items;
  // Packs are bought in order, so the first unbought one is also the one that can be bought. When
  // all are bought, index 0 is shown.
  const auto next = std::ranges::find(packs, false, &ExclusiveOfferItemData::purchased);
  ChooseOffer(next == packs.end() ? 0 : next - packs.begin());
}

void ExclusiveOffer::ChooseOffer(size_t index) {
  for (size_t i = 0; i < offers.size(); i++) offers[i]->OnSelect(i == index, /*alpha=*/1);
  item->Show(index);
}

}  // namespace Vastel
