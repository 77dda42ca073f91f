#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"
#include "shop/markets/HonorShopData.h"
#include "shop/packs/OfferView.h"

namespace Vastel {

// An offer on the honor shop's shelves. It tells the shop through `onClaimed` that it was tapped.
class HonorShopItem : public OfferCell<HonorShopItemData> {
 public:
  void UpdateUI() override;
  void Buy() override { onClaimed(Model); }
};

// Sells one offer, as often as it is asked to.
class HonorShopInfo : public TweenFrame {
 public:
  Ref<Image> imageItem;
  Ref<Text> textItemDes, textItemQuantity, textLimit;
  Ref<PriceButton> buttonBuyItem;

  void UpdateUi(Ref<HonorShopItemData> offer, Callback<> onClose);
  void AddEvent() override;

 private:
  void Buy();

  Ref<HonorShopItemData> offer_;
};

// The shelves of the honor shop.
class HonorShop : public TweenFrame {
 public:
  std::vector<Ref<HonorShopItem>> items;  // in the order of the offers
  Ref<Text> textHonorToken;
  Ref<UITimeReset> timeReset;
  Ref<ButtonBase> buttonGo;

  void SetActionOnClose(Callback<> action) { actionOnClose_ = std::move(action); }
  void UpdateUi();
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void ShowTokens();
  void Choose(Ref<HonorShopItemData> offer);
  void GetMore();

  Callback<> actionOnClose_;
};

}  // namespace Vastel
