#pragma once
#include "shop/packs/CardPackData.h"
#include "shop/packs/OfferView.h"

namespace Vastel {

// The cell of an offer of the card shop.
class CardPackItem : public OfferCell<CardPackItemData> {
 public:
  void UpdateUI() override;
  void Buy() override;
};

// The card shop's section.
class CardPackView : public OfferSection<CardPackItemData, CardPackItem> {
 public:
  Ref<PriceButton> refreshButton;

  void WhenStarted() override { refreshButton->AddEvent({this, &CardPackView::Refresh}); }
  void UpdateUI();
  void Refresh();
  void InvokeOnClaimed(Ref<CardPackItemData>) override { shop_->Keep(); }

 private:
  Ref<CardPackData> shop_;
};

}  // namespace Vastel
