#pragma once
#include "data/Data.h"

namespace Vastel {

class ChestPackData;
class CoinPackData;
class DailyShopData;
class GemPackData;
class GoldPackData;
class StagePackData;

// The sections of the shop that remember something.
class ShopData : public Data {
 public:
  Ref<ChestPackData> Chest;
  Ref<DailyShopData> Card;
  Ref<GoldPackData> Gold;
  Ref<StagePackData> Stage;
  Ref<GemPackData> Gems;
  Ref<CoinPackData> Coin;

  bool NotiFree() const;  // something can be taken for nothing, or opened with a key
  void Refresh() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
