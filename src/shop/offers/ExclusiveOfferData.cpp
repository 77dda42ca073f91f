/*
 * Tracks which packs of a chain are bought and keeps that in the save. Each pack opens once the
 * one before it is bought, so the last pack alone tells whether the chain is finished.
 */
#include "shop/offers/ExclusiveOfferData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Noti.h"
#include "shop/offers/FirstPurchaseData.h"

namespace Vastel {

RECORD(ExclusiveOfferItemData, product, item, Value, frame)
FIELDS(ExclusiveOfferData, Data, items)
DOT_CONDITION(ExclusiveOfferRunsCondition, GameRS::Ins()->ExclusiveOffer->Status())

namespace {

// Gives "ps", "p1", "p2" for indexes 0, 1 and 2. Saves are read back by these keys, so they must
// not change, nor may the order of the configured packs.
std::string ExclusivePackKey(size_t index) { return index == 0 ? "ps" : Fmt("p{0}", index); }

}  // namespace

int ExclusiveOfferItemData::UnitID() const { return item.empty() ? ConstantItemID::FirstCard : item.front().id; }

bool ExclusiveOfferData::Status() const {
  return GameRS::Ins()->FirstPurchase->purchased && !items.empty() && !items.back().purchased;
}

void ExclusiveOfferData::Purchase(size_t index, Callback<> bought) {
  if (items.at(index).purchased || !Claimable(index)) return;
  const auto take = [this, index] {
    // Both flags are set together, as buying a pack also hands over its rewards.
    items[index].purchased = items[index].claimed = true;
    return items[index].item;
  };
  Vastel::Purchase(*items[index].product, take, bought);
}

void ExclusiveOfferData::LoadFJson(const Json& node) {
  for (size_t i = 0; i < items.size(); i++) {
    const Json& pack = JK::Get(node, ExclusivePackKey(i).c_str());
    items[i].purchased = JK::Get(pack, "ipc", false);
    items[i].claimed = JK::Get(pack, "c", false);
  }
}

Json ExclusiveOfferData::Save2Json() {
  Json node = Json::object();
  for (size_t i = 0; i < items.size(); i++)
    node[ExclusivePackKey(i)] = {{"ipc", items[i].purchased}, {"c", items[i].claimed}};
  return node;
}

}  // namespace Vastel
