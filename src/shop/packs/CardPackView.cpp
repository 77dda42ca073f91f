/*
 * Draws the card shop's offers and passes presses on to their data. UpdateUI() fetches the section
 * through Today() and keeps it in shop_, so it must have run before Refresh() or a claim uses that
 * field.
 */
#include "shop/packs/CardPackView.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

FIELDS(CardPackItem, Component)
FIELDS(CardPackView, Component, itemPrefab, container, timer, refreshButton)

void CardPackItem::UpdateUI() {
  const ItemClaim& offer = Model->reward;
  if (const CardData* card = ConstantRS::Instance()->Cards->GetItem(offer.id)) {
    View().ShowCard(*card, offer.amount);
    // Levels count from 0 but are shown from 1.
    if (card->isOwn)
      View().note->text =
          Fmt("{0} {1} · {2}", Language::GetKey("uiunit_ablity_level", "Level"), card->level + 1, card->RatioString());
  } else {
    View().ShowItem(offer);
  }
  View().SetBadge(Model->SaleValue);
  View().buyButton->Set(Model->price);
  if (Model->bought) View().CloseAsTaken();
}

void CardPackItem::Buy() {
  Model->Buy();
  UpdateUI();
  // Called after a refused purchase too; the section then merely saves the same state again.
  onClaimed(Model);
}

void CardPackView::UpdateUI() {
  shop_ = CardPackData::Today();
  ShowOffers(shop_->packs);
  refreshButton->label->text = Fmt(Language::GetKey("uishop_newoffers", "New offers {0}"), shop_->RefreshRatio());
  refreshButton->SetAd();
  refreshButton->object->SetActive(shop_->Refreshable());
}

void CardPackView::Refresh() {
  // Tested before the advertisement, so that none is watched for nothing.
  if (shop_->Refreshable()) WatchAd({shop_.get(), &CardPackData::Reroll});
}

}  // namespace Vastel
