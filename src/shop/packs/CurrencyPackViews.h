#pragma once
#include "shop/packs/CurrencyPacks.h"
#include "shop/packs/OfferView.h"

namespace Vastel {

// The cell of a gem pack.
class GemPackItem : public OfferCell<GemPackItemData> {
 public:
  void UpdateUI() override;
  void Buy() override { Model->Buy({this, &GemPackItem::UpdateUI}); }
};

// The cell of a weekly pack.
class GoldPackItem : public OfferCell<GoldPackItemData> {
 public:
  void UpdateUI() override;
  void Buy() override;
};

// The cell of a coin pack. Once the free one is taken, it counts down to the next.
class CoinPackItem : public OfferCell<CoinPackItemData> {
 public:
  Ref<UITimeReset> timer;
  void UpdateUI() override;
  void Buy() override;
};

// The shop's section of gems.
class GemPackView : public OfferSection<GemPackItemData, GemPackItem> {
 public:
  void UpdateUI();
};

// The shop's section of weekly packs.
class GoldPackView : public OfferSection<GoldPackItemData, GoldPackItem> {
 public:
  void UpdateUI();
};

// The shop's section of coins.
class CoinPackView : public OfferSection<CoinPackItemData, CoinPackItem> {
 public:
  void UpdateUI();
};

}  // namespace Vastel
