#pragma once
#include "data/Data.h"
#include "shop/packs/PackItemData.h"

namespace Vastel {

// The packs that open with the zones of the campaign.
class StagePackData : public Data {
 public:
  std::vector<Ref<PackItemData>> packs;

  bool IsStarter(const PackItemData* pack) const;  // one of the first two: the chests owe its buyer an SSR card
  bool IsStarterBought() const;
  static void Buy(Ref<PackItemData> pack, Callback<> bought);
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
