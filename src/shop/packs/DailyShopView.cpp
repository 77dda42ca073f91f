/*
 * Draws the daily shop and leads a press to the right way of taking an offer. Gems are taken
 * straight from the cell, at first for nothing and then for an advertisement, while other offers
 * open a popup that shows details and buys. Cell and popup share the same slot, and the popup
 * calls back after a purchase so that the cell is redrawn.
 */
#include "shop/packs/DailyShopView.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"
#include "shop/CardPoster.h"
#include "shop/GetMorePopup.h"
#include "shop/ShopData.h"

namespace Vastel {

FIELDS(ShopDailyItem, Component)
FIELDS(DailyShopView, Component, itemPrefab, container, timer)
FIELDS(DetailItemClaim, TweenFrame, title, amount, description, progressValue, icon, progress, poster, progressGroup,
       progressFull, claim)

void ShopDailyItem::UpdateUI() {
  // Draws the offer if this is the first time the slot is shown today.
  const ItemClaim& offer = Model->GetItemClaim();
  const CardData* card = ConstantRS::Instance()->Cards->GetItem(offer.id);
  if (!card) View().ShowItem(offer);
  else if (Model->IsShowItem) View().ShowCard(*card, offer.amount);
  else
    View().ShowUnknownCard(*card, offer.amount,
                           Fmt("{0} {1}", Language::GetKey("uishop_random", "Random"), RarityName(card->rarity)));
  // Tested before the kind of offer, so gems without takes left are closed like a bought card.
  if (!Model->IsBuyAble()) View().CloseAsTaken();
  else if (Model->IsGem()) ShowFreeGems();
  else View().buyButton->Set(Model->GetPrice());
}

void ShopDailyItem::ShowFreeGems() {
  PriceButton* button = View().buyButton;
  View().noti->SetActive(true);
  if (Model->IsFirstWatch()) return button->SetFree();
  button->SetAd();
  // SetAd() must come before this, because its text and icon are reused behind the number of takes
  // left, such as (2) after the free one.
  button->SetText(Fmt("({0}){1}", Model->watchAdsCount, button->price->text), button->icon->sprite);
}

void ShopDailyItem::Buy() {
  // Nothing is paid yet; the popup's own button buys.
  if (!Model->IsGem()) PopupHUD::Instance()->Show<DetailItemClaim>()->SetData(Model, {this, &ShopDailyItem::UpdateUI});
  else if (Model->IsFirstWatch()) Later (&DailyShopItemData::TakeGems)();
  else WatchAd(Later(&DailyShopItemData::TakeGems));
}

// A popup that is still open shows the offer of the day before.
void DailyShopView::UpdateUI() {
  ShowOffers(GameRS::Ins()->Shop->Card->items);
  if (auto detail = PopupHUD::Instance()->GetActiveFrame<DetailItemClaim>()) detail->UpdateUI();
}

// ---- The popup

void DetailItemClaim::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  claim->AddEvent({this, &DetailItemClaim::Buy});
}

DetailItemClaim* DetailItemClaim::SetData(DailyShopItemData* slot, Callback<> onCompleted) {
  // UpdateUI() reads the slot, so it must be set before the first drawing.
  slot_ = slot;
  onCompleted_ = onCompleted;
  UpdateUI();
  return this;
}

void DetailItemClaim::UpdateUI() {
  const ItemClaim& offer = slot_->GetItemClaim();
  const CardData* card = ConstantRS::Instance()->Cards->GetItem(offer.id);
  title->text = offer.Name();
  description->text = offer.Description();
  amount->text = Fmt("x{0}", offer.amount);
  icon->sprite = offer.Icon();
  icon->object->SetActive(!card);
  poster->object->SetActive(card);
  // Progress would give away which card it is, so it stays hidden for an unknown one.
  progressGroup->SetActive(card && slot_->IsShowItem);
  claim->Set(slot_->GetPrice());
  // Comes last, because it replaces the title and description set above with those of the card.
  if (card) ShowCard(*card);
}

void DetailItemClaim::ShowCard(const CardData& card) {
  if (!slot_->IsShowItem) {
    title->text = Fmt(Language::GetKey("uishop_randomcard", "Random {0} Card"), RarityName(card.rarity));
    description->text = Language::GetKey("uishop_randomcard_des", "Buy it to see who it is.");
    // Returns before the name, picture and progress of the card are filled in.
    return poster->ShowUnknown(card.rarity);
  }
  title->text = UnitName(card);
  poster->Show(card);
  progress->fillAmount = card.Ratio();
  progressValue->text = card.RatioString();
  progressFull->SetActive(card.Ratio() >= 1);
}

void DetailItemClaim::Buy() {
  slot_->Buy();
  // Buy() returns nothing, so the flag tells whether it went through. If not, the popup stays open
  // and the price is passed on to offer what is lacking.
  if (!slot_->bought) return OfferWhatIsShort(slot_->GetPrice(), this);
  onCompleted_();
  Hide();
}

}  // namespace Vastel
