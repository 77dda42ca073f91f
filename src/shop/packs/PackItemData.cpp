/*
 * A pack is on offer until it is bought and once the campaign's zone index has reached `uz`;
 * `Take` marks it bought and hands over its rewards, whatever the amount.
 */
#include "shop/packs/PackItemData.h"

#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(PackItemData, ShopPack, product, saleProduct, rewards, uz, CharacterIcon, color)

bool PackItemData::Available() const { return !bought && GameRS::Ins()->Conqueror->UZ >= uz; }

std::vector<ItemClaim> PackItemData::Take(int) {
  bought = true;
  return rewards;
}

}  // namespace Vastel
