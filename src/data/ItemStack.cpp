/*
 * Names an amount of an item and checks whether the player can pay it. Enough compares it with the
 * inventory and, if asked, takes the price or tells what is missing.
 */
#include "data/ItemStack.h"

#include <limits>

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "framework/core/Constant.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {
namespace {

void TellShortage(int id, int missing) {
  // Gems are first offered through offerGems. The toast comes for other items, and for gems when
  // the offer answers false.
  if (id != ConstantItemID::GemId || !Above().offerGems(missing)) Toast(Constant::InsufficientResources());
}

}  // namespace

IItem* ItemStack::Item() const {
  if (!item_) item_ = ItemDatabase::TryGetItem(i);
  return item_;
}

std::string ItemStack::Name() const { return Item() ? Item()->Name() : ""; }
std::string ItemStack::Description() const { return Item() ? Item()->Description() : ""; }
Sprite ItemStack::Icon() const { return Item() ? Item()->Icon() : Sprite{}; }
std::string ItemStack::ToString() const { return Fmt("{0} - {1}", Name(), a); }
std::string ItemStack::ToShortString() const { return Fmt("{0}{1}", i, a); }

bool ItemStack::Enough(bool paid, int multi, bool noti) const {
  // In 64 bits, since 2000000000 times 2 doesn't fit an int. The cast below loses nothing, because
  // need is at most held there, which is an int.
  int64_t held = GameRS::Ins()->Inv->GetItem(i).a, need = int64_t{a} * multi;
  if (held >= need) {
    if (paid) GameRS::Ins()->Inv->Remove(i, static_cast<int>(need));
    return true;
  }
  if (noti) TellShortage(i, ToAmount(need - held));
  return false;
}

void ItemStack::Clone(int id) {
  i = id;
  // Item() keeps what it found, so a new id needs its definition set here.
  item_ = ItemDatabase::TryGetItem(id);
}

}  // namespace Vastel
