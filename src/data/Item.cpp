#include "data/Item.h"

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/ItemClaim.h"
#include "engine/content/Fields.h"
#include "framework/text/Translated.h"

namespace Vastel {

RECORD(ItemStack, i, a)
FIELDS(IItem, DataAsset)
FIELDS(Item, IItem, icon, id, displayName, description, price)
FIELDS(ItemCollector, DataAsset, nameCollector, items)
FIELDS(ItemDatabase, DataAsset, collectors)

std::string Item::Name() const { return Translated(displayName); }
std::string Item::Description() const { return Translated(description); }

void Item::Claim(int amount, bool showable) {
  GameRS::Ins()->Inv->Add(id, amount);
  if (showable) ShowReward({id, amount});
}

void ItemDatabase::WhenLoaded() {
  for (const auto& collector : collectors)
    for (const auto& item : collector->items)
      if (item) itemDictionary_.emplace(item->id, item);
}

Item* ItemDatabase::TryGetItem(int id) {
  const auto& items = Ref<ItemDatabase>(Instance())->itemDictionary_;  // without it no inventory may be read
  auto found = items.find(id);
  return found == items.end() ? nullptr : found->second.get();
}

}  // namespace Vastel
