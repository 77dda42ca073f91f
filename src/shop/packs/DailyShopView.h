#pragma once
#include "shop/packs/DailyShopData.h"
#include "shop/packs/OfferView.h"

namespace Vastel {

// The cell of a slot of the daily shop.
class ShopDailyItem : public OfferCell<DailyShopItemData> {
 public:
  void UpdateUI() override;
  void Buy() override;

 private:
  void ShowFreeGems();
};

// The daily shop's section.
class DailyShopView : public OfferSection<DailyShopItemData, ShopDailyItem> {
 public:
  void UpdateUI();
};

// Shows an offer of the daily shop closely before it is bought.
class DetailItemClaim : public TweenFrame {
 public:
  Ref<Text> title, amount, description, progressValue;
  Ref<Image> icon, progress;
  Ref<CardPoster> poster;
  Ref<SceneObject> progressGroup, progressFull;
  Ref<PriceButton> claim;

  DetailItemClaim* SetData(DailyShopItemData* slot, Callback<> onCompleted);
  using Frame::SetData;
  void AddEvent() override;
  void UpdateUI();
  void Buy();

 private:
  void ShowCard(const CardData& card);
  Ref<DailyShopItemData> slot_;
  Callback<> onCompleted_;
};

}  // namespace Vastel
