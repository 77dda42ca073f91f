/*
 * Decides what each opening of the promoted chest gives. GetReward raises two counters, rolls a
 * rarity and goes on to GiveSSR or GiveLesser, and it resets the counters only after the card is
 * chosen, because the choice depends on them. `guarantee` runs through cycles of ten openings,
 * while `progress` belongs to one promoted unit and is cleared by FollowPromotion when the unit
 * changes.
 */
#include "shop/chests/SpecialChestItemData.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "online/RemoteSystem.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackData.h"

namespace Vastel {

FIELDS(SpecialChestItemData, ChestItem)

PromotedRemote& SpecialChestItemData::Promotion() {
  if (RemoteSystem::Initialized()) return RemoteSystem::Instance()->promoted;
  static PromotedRemote none;
  // Callers get a reference they can write to, so the shared object is switched off again on every
  // call.
  none.Enable = false;
  return none;
}

CardData* SpecialChestItemData::PromotedCard() {
  return ConstantRS::Instance()->Cards->GetItem(ConstantItemID::CardOf(Promotion().Id));
}

// The remote values may come after the save was loaded, so every opening asks again. Until then none is running, and
// what was paid for must not be lost to it.
void SpecialChestItemData::FollowPromotion() {
  if (Promotion().IsTimeOut()) return;
  // Stores the current id and compares the one it replaces: going from 12 to 15 clears the
  // progress, 15 to 15 keeps it.
  if (std::exchange(currentUid, Promotion().Id) != Promotion().Id) progress = 0;
}

ItemClaim SpecialChestItemData::GetReward() {
  FollowPromotion();
  // Both counters include this opening before anything is decided. A guarantee of 9 becomes 10,
  // forces an SSR card and wraps to 0 below; an SSR card rolled at 4 leaves it at 4.
  guarantee++;
  progress++;
  const CardRarity type = GetCardType();
  if (type == CardRarity::SSR && ConstantRS::Instance()->ShopReward->GetCardOwned(type, Freeable()))
    GameRS::Ins()->Shop->Chest->IsNewSSR();  // this SSR card counts as the one that a purchase owes
  const bool givesSSR = type == CardRarity::SSR || Freeable() || guarantee == kGuarantee;
  const ItemClaim reward = givesSSR ? GiveSSR() : GiveLesser(type);
  guarantee %= kGuarantee;
  if (Freeable()) progress = 0;
  return reward;
}

std::vector<ItemClaim> SpecialChestItemData::GetReward(int count) {
  std::vector<ItemClaim> rewards;
  // Each opening moves the counters, so ten in a row meet the guarantee exactly once: starting
  // from 6, at the fourth.
  for (int i = 0; i < count; i++) rewards.push_back(GetReward());
  return rewards;
}

CardRarity SpecialChestItemData::GetCardType() {
  const CardRarity type = RollRarity();
  UpdateAmount(type);
  return type;
}

ItemClaim SpecialChestItemData::GiveSSR() {
  // GetCardType has already worked out an amount for the rolled rarity, which may be a lesser one,
  // so it is done afresh for SSR.
  amount = 0;
  UpdateAmount(CardRarity::SSR);
  const CardData* card = CaculatorItem(/*promotedUnit=*/Freeable());
  if (Freeable()) amount *= 2;
  return GivePieces(card);
}

ItemClaim SpecialChestItemData::GiveLesser(CardRarity type) {
  const CardData* card = RandomHelper::RandomInCollection(ConstantRS::Instance()->Cards->GetCardType(type));
  if (card) GameRS::Ins()->Shop->Chest->SetDataBackup(card->isOwn, *card);
  return GivePieces(card);
}

const CardData* SpecialChestItemData::CaculatorItem(bool promotedUnit) const {
  if (promotedUnit) return PromotedCard();
  const CardInventory* all = ConstantRS::Instance()->Cards;
  // Still reads 10 here, since GetReward wraps the counter only after the card is chosen.
  const bool guaranteed = guarantee == kGuarantee;
  const bool owned = ConstantRS::Instance()->ShopReward->GetCardOwned(CardRarity::SSR, /*special=*/guaranteed);
  const CardData* card =
      RandomHelper::RandomInCollection(owned ? all->PromotedGetCardOwnerType() : all->PromotedGetCardNotOwnerType());
  if (card && !guaranteed && card->rarity == CardRarity::SSR)
    GameRS::Ins()->Shop->Chest->SetDataBackup(card->isOwn, *card);
  return card;
}

void SpecialChestItemData::LoadFJson(const Json& node) {
  progress = std::clamp(JK::Get(node, "pgr", 0), 0, target);
  // At most 9, so that the next opening cannot step over the test for exactly 10.
  guarantee = std::clamp(JK::Get(node, "p1", 0), 0, kGuarantee - 1);
  // A save without this id takes the current one, so its progress is kept.
  currentUid = JK::Get(node, "p2", Promotion().Id);
  FollowPromotion();
}

Json SpecialChestItemData::Save2Json() const { return {{"pgr", progress}, {"p1", guarantee}, {"p2", currentUid}}; }

}  // namespace Vastel
