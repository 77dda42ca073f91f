/*
 * Holds the item definitions and finds them by id. WhenLoaded files the items of all collectors in
 * one dictionary, which TryGetItem searches, so lookups depend on the database asset being loaded.
 * Claim adds an item to the player's inventory and then opens the popup if that is wanted.
 */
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

// Fails when its file is broken: without it no inventory may be read.
const ItemDatabase::Items& ItemDatabase::All() { return Ref<ItemDatabase>(Instance())->itemDictionary_; }

Item* ItemDatabase::TryGetItem(int id) {
  auto found = All().find(id);
  return found == All().end() ? nullptr : found->second.get();
}

int ItemDatabase::GetCount() { return static_cast<int>(All().size()); }

}  // namespace Vastel
