/*
 * Draws the shop's gem, weekly and coin packs and turns a press on a cell into a purchase on its
 * model. The sections take their packs from the shop data whenever they are drawn. The cells hold
 * no state of a purchase themselves: they read it from the model and are redrawn to show a change.
 */
#include "shop/packs/CurrencyPackViews.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/text/Language.h"
#include "shop/ShopData.h"

namespace Vastel {

FIELDS(GemPackItem, Component)
FIELDS(GoldPackItem, Component)
FIELDS(CoinPackItem, Component, timer)
FIELDS(GemPackView, Component, itemPrefab, container)
FIELDS(GoldPackView, Component, itemPrefab, container, timer)
FIELDS(CoinPackView, Component, itemPrefab, container)

void GemPackItem::UpdateUI() {
  View().ShowPack(Model->Name(), Model->icon, Model->reward);
  View().buyButton->SetProduct(*Model->product.get());
  // The double amount is promised only until the first purchase, just as GemPackItemData::Take()
  // grants it.
  if (Model->bought) return;
  View().SetBadge("x2");
  View().note->text = Language::GetKey("uishop_firstdouble", "Double the first time");
}

void GoldPackItem::UpdateUI() {
  View().ShowPack(Model->Name(), Model->reward.Icon(), Model->reward);
  View().buyButton->Set(Model->price);
  if (Model->SaleValue > 0) View().SetBadge(Fmt("-{0}%", Model->SaleValue));
  if (Model->Limited()) View().note->text = Fmt(Language::GetKey("uishop_left", "{0} left"), Model->RatioString());
  // The level is tested first, so a pack that is both locked and used up shows the level it needs.
  if (!Model->Status())
    View().Close(Fmt("{0} {1}", Language::GetKey("uishop_weakly_requirelevel", "Require level"), Model->profileLevel),
                 "lock");
  else if (!Model->Buyable()) View().CloseAsTaken();
}

void GoldPackItem::Buy() {
  // The model refuses a purchase without a result to read, so the cell is redrawn either way.
  Model->Buy();
  UpdateUI();
}

void CoinPackItem::UpdateUI() {
  View().ShowPack(Model->Name(), Model->icon, {Model->reward.id, Model->GetValueReward()});
  Model->freeReward ? View().buyButton->SetFree() : View().buyButton->Set(Model->price);
  // Paid packs are always buyable, so the dot, the check mark and the countdown concern the free
  // pack alone.
  View().noti->SetActive(Model->freeReward && Model->Buyable());
  if (!Model->Buyable()) View().Close("", "check");
  timer->object->SetActive(!Model->Buyable());
  timer->Active(!Model->Buyable());
}

void CoinPackItem::Buy() {
  const Callback<> take = Later(&CoinPackItemData::NormalBuy);
  // A paid pack is bought at once. For the free one the popup offers a choice: take the amount
  // shown, or watch an advertisement for three times as much, 300 instead of 100.
  if (!Model->freeReward) return take();
  Ref<WatchAdsPopup> popup = PopupHUD::Instance()->Show<WatchAdsPopup>();
  popup->UpdateUIItem(Model->reward.Icon(), std::to_string(Model->GetValueReward()));
  popup->AddAction(take, Later(&CoinPackItemData::WacthedAds));
}

void GemPackView::UpdateUI() { ShowOffers(GameRS::Ins()->Shop->Gems->packs); }
void CoinPackView::UpdateUI() { ShowOffers(GameRS::Ins()->Shop->Coin->packs); }

void GoldPackView::UpdateUI() {
  const Ref<GoldPackData> weekly = GameRS::Ins()->Shop->Gold;
  // A copy, because packs are saved by their position: erasing from the shop's own list would
  // shift the saved entries and drop the hidden packs from the save.
  std::vector<Ref<GoldPackItemData>> shown = weekly->packs;
  std::erase_if(shown, [](const auto& pack) { return pack->coin; });
  ShowOffers(shown, weekly->GetRemainDay());
}

}  // namespace Vastel
