/*
 * Sells the stage packs and keeps which of them are bought. A purchase marks its pack only when
 * the grant runs `Take`, and saving writes one 0 or 1 for each pack under "b".
 */
#include "shop/packs/StagePackData.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

namespace Vastel {

FIELDS(StagePackData, Data, packs)

bool StagePackData::IsStarter(const PackItemData* pack) const {
  // Goes by position: indexes 0 and 1 are starters, and a pack that is not in the list gets the
  // list's size as its index.
  return std::ranges::find(packs, pack, &Ref<PackItemData>::get) - packs.begin() < 2;
}

bool StagePackData::IsStarterBought() const {
  return std::ranges::any_of(packs, [this](const auto& pack) { return pack->bought && IsStarter(pack); });
}

void StagePackData::Buy(Ref<PackItemData> pack, Callback<> bought) {
  if (!pack->Available()) return;
  const auto grant = [pack] {
    Dispatch(EventKey::MissionBuyItemInShop);
    return pack->Take(1);
  };
  Purchase(pack->GetBuyProduct(/*sale=*/true), grant, bought);
}

void StagePackData::LoadFJson(const Json& node) {
  // Flags belong to positions, so reordering `packs` would hand a saved purchase to another pack.
  for (size_t i = 0; i < packs.size(); i++) packs[i]->bought = JK::At(JK::List(node, "b"), i, 0) == 1;
}

Json StagePackData::Save2Json() {
  Json bought = Json::array();
  for (const auto& pack : packs) bought.push_back(pack->bought ? 1 : 0);
  return {{"b", bought}};
}

}  // namespace Vastel
