/*
 * Shows the honor shop's offers and sells them through a second popup. A tapped cell reports its
 * offer to Choose, which opens HonorShopInfo if the offer can be bought and GetMorePopup if not.
 * Both receive UpdateUi as their callback, which redraws the shelves and raises the currency bar
 * they had lowered. The token count also follows the inventory event, so it stays current while a
 * popup is in front.
 */
#include "shop/markets/HonorShop.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "shop/CurrencyFrame.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(HonorShopItem, Component)
FIELDS(HonorShopInfo, TweenFrame, imageItem, textItemDes, textItemQuantity, textLimit, buttonBuyItem)
FIELDS(HonorShop, TweenFrame, items, textHonorToken, timeReset, buttonGo)

void HonorShopItem::UpdateUI() {
  const ItemClaim& reward = Model->Reward_;
  // Ids found in the card inventory are drawn as cards; the rest are shown as plain items.
  if (const CardData* card = ConstantRS::Instance()->Cards->GetItem(reward.id)) View().ShowCard(*card, reward.amount);
  else View().ShowItem(reward);
  View().note->text = Model->GetLimitDes();
  View().buyButton->Set(Model->Cost());
  // Must follow the other setters, so that the taken look is laid over a fully filled cell.
  if (Model->IsLimit()) View().CloseAsTaken();
}

void HonorShopInfo::AddEvent() {
  buttonBuyItem->AddEvent({this, &HonorShopInfo::Buy});
  tap2Hide->AddEvent({this, [this] { Hide(); }});
}

void HonorShopInfo::UpdateUi(Ref<HonorShopItemData> offer, Callback<> onClose) {
  offer_ = offer;
  // Set anew for each offer, so closing the popup redraws the shop behind it.
  OnOneShotHide = onClose;
  imageItem->sprite = offer->Reward_.Icon();
  textItemDes->text = offer->Reward_.Name();
  textItemQuantity->text = Fmt("x{0}", offer->Reward_.amount);
  textLimit->text = offer->GetLimitDes();
  buttonBuyItem->Set(offer->Cost());
  CurrencyFrame::ShowAbovePopups(false);
}

void HonorShopInfo::Buy() {
  offer_->Claim();
  // The popup stays open after a purchase so that the player can buy again up to the limit. With a
  // limit of 3, the numbers go from 0 and 3 to 1 and 3.
  textLimit->text = offer_->GetLimitDes();
}

void HonorShop::AddEvent() {
  buttonGo->AddEvent({this, &HonorShop::GetMore});
  EventDispatcher::Instance()->AddListener(EventKey::OnInventoryChanged, {this, &HonorShop::ShowTokens});
}

void HonorShop::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUi();
  timeReset->SetDay(HonorShopData::DaysToMonday());
  timeReset->Active(true);
}

void HonorShop::OnHide(Callback<> onCompleted, bool instant) {
  timeReset->Active(false);
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
  // Called after the base class has been told to hide.
  actionOnClose_();
}

void HonorShop::ShowTokens() {
  textHonorToken->text = std::to_string(GameRS::Ins()->Inv->GetAmount(ConstantItemID::HonorToken));
}

void HonorShop::UpdateUi() {
  ShowTokens();
  for (size_t i = 0; i < items.size(); i++)
    items[i]->Initialize(GameRS::Ins()->Honor->itemDatas.at(i), {this, &HonorShop::Choose});
  // Raises the currencies only while this frame is shown, since this also runs as a callback from
  // other popups.
  CurrencyFrame::ShowAbovePopups(Showed);
}

void HonorShop::Choose(Ref<HonorShopItemData> offer) {
  // CanClaim only looks at limit and tokens; the purchase itself waits for the button in
  // HonorShopInfo.
  if (offer->CanClaim()) PopupHUD::Instance()->Show<HonorShopInfo>()->UpdateUi(offer, {this, &HonorShop::UpdateUi});
  else GetMore();
}

void HonorShop::GetMore() {
  CurrencyFrame::ShowAbovePopups(false);
  PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(ConstantItemID::HonorToken, {this, &HonorShop::UpdateUi});
}

}  // namespace Vastel
