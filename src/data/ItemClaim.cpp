/*
 * Turns rewards into what the player gets. An ItemClaim finds its definition by id and leaves the
 * giving to it, while an ItemCardClaim finds the card and hands pieces, star and level to its
 * unit's record. When nothing is found, claiming does nothing and the texts are empty.
 */
#include "data/ItemClaim.h"

#include <cmath>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

RECORD(ItemClaim, id, amount)
RECORD(ItemCardClaim, id, amount, grade, rank)

namespace {

// Halves go to the even neighbour.
int Times(int amount, float multi) { return ToAmount(std::llrint(static_cast<double>(amount) * multi)); }

}  // namespace

void ShowReward(const ItemClaim& claim) {
  if (auto popup = TopMostHUD::Instance()->Show<RewardPopup>()) popup->UpdateUI(claim);
}

IItem* ItemClaim::Item() const {
  // Looked up at the first use and then kept. A lookup that finds nothing is tried again at the
  // next call.
  if (!item_) item_ = ItemDatabase::TryGetItem(id);
  return item_;
}

std::string ItemClaim::Name() const { return Item() ? Item()->Name() : ""; }
std::string ItemClaim::Description() const { return Item() ? Item()->Description() : ""; }
Sprite ItemClaim::Icon() const { return Item() ? Item()->Icon() : Sprite{}; }

void ItemClaim::Claim() const {
  if (IItem* item = Item()) item->Claim(amount, /*showable=*/false);
}

void ItemClaim::Claim(float multi, bool showable) const {
  // With a factor of 0.5, an amount of 5 gives 2 and an amount of 7 gives 4.
  if (IItem* item = Item()) item->Claim(Times(amount, multi), showable);
}

void ItemClaim::CloneP(int newId) {
  id = newId;
  // Replaced together with the id, or Item() would go on answering the old definition.
  item_ = ItemDatabase::TryGetItem(newId);
}

UnitInfoData* ItemCardClaim::Item() const {
  CardData* card = ConstantRS::Instance()->Cards->GetItem(id);
  return card ? card->unitData.get() : nullptr;
}

std::string ItemCardClaim::Name() const { return Item() ? Item()->unitName : ""; }
std::string ItemCardClaim::Description() const { return Item() ? Item()->Description() : ""; }
Sprite ItemCardClaim::Icon() const { return Item() ? Item()->Icon() : Sprite{}; }

bool ItemCardClaim::IsOwn() const {
  CardData* card = GameRS::Ins()->Cards->GetCard(id);
  return card && card->isOwn;
}

void ItemCardClaim::Claim() const {
  // The star goes before the level here, the reverse of the order of the fields.
  if (UnitInfoData* unit = Item()) unit->Claim(amount, rank, grade);
}

void ItemCardClaim::Claim(float multi) const {
  UnitInfoData* unit = Item();
  if (!unit) return;
  // All pieces but one go without star and level, and the last one brings them: 3 pieces times 2
  // are 6, given as 5 and 1.
  unit->Claim(Times(amount, multi) - 1, /*showable=*/false);
  unit->Claim(1, rank, grade);
}

}  // namespace Vastel
