/*
 * Gives shop items a translated name and lets a pack's claim run as one sequence: Take marks it,
 * Give pays it, and the rewards are shown on request.
 */
#include "shop/ShopItem.h"

#include "data/Grant.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(ShopItem, Item, keyName)
FIELDS(ShopPack, ShopItem)

std::string ShopItem::Name() const { return keyName.empty() ? displayName : Language::GetKey(keyName, displayName); }

void ShopPack::Claim(int amount, bool showable) {
  const std::vector<ItemClaim> given = Give(Take(amount));
  if (showable) ShowRewards(given);
}

}  // namespace Vastel
