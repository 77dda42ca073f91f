/*
 * Holds the five chests and the counters that force a new card after too many repeats. A draw
 * first asks MustBeNew, and the card it gives is then reported through SetDataBackup, which
 * lengthens or clears the counters of that rarity. R and SR look only at repeats of one card; SSR
 * also counts owned cards of any kind and honours what a purchase owes. The counters are saved
 * with the chests, so a streak outlasts a session.
 */
#include "shop/chests/ChestPackData.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "shop/ShopData.h"
#include "shop/packs/StagePackData.h"

namespace Vastel {

FIELDS(ChestPackData, Data, coinChest, normalChest, eliteChest, beginnerChest, specialChest)

std::array<KeyChestItemData*, 3> ChestPackData::KeyChests() const { return {&*coinChest, &*normalChest, &*eliteChest}; }

// Looks at the three chests for keys only; the beginner and the promoted chest don't count here.
bool ChestPackData::NotiFree() const {
  return std::ranges::any_of(KeyChests(), [](const auto* chest) { return chest->free || chest->KeysHeld() > 0; });
}

bool ChestPackData::SSRIAP() const { return !sSROnPurchaseIap && GameRS::Ins()->Shop->Stage->IsStarterBought(); }

bool ChestPackData::MustBeNew(CardRarity type) {
  switch (type) {
    case CardRarity::R: return IsNewR();
    case CardRarity::SR: return IsNewSR();
    case CardRarity::SSR: return IsNewSSR();
    default: return false;
  }
}

bool ChestPackData::IsNewSSR() {
  constexpr int kMostInARow = 4, kMostOwned = 9;
  // The assignment is meant: it answers true and marks the debt as paid, so SSRIAP is false from
  // then on. Ask once for each SSR draw, or the owed card is lost.
  if (SSRIAP()) return sSROnPurchaseIap = true;
  return ssrBackup.count >= kMostInARow || progessSSROwnedBackup >= kMostOwned;
}

ChestPackData::Streak* ChestPackData::StreakOf(CardRarity type) {
  switch (type) {
    case CardRarity::R: return &rBackup;
    case CardRarity::SR: return &srBackup;
    case CardRarity::SSR: return &ssrBackup;
    default: return nullptr;
  }
}

void ChestPackData::SetDataBackup(bool isOwned, const CardData& card) {
  // The streak goes first, because a new card then clears it. In the other order the new card
  // would itself count as the first of a row.
  SetIDUnit(card.rarity, card.uId);
  SetOwned(card.rarity, isOwned);
}

void ChestPackData::SetIDUnit(CardRarity type, int id) {
  // Owned SR card 7 drawn twice running gives counts 1 and 2, and at 2 IsNewSR demands a new card.
  // Another id starts again at 1.
  if (Streak* streak = StreakOf(type)) *streak = {id, streak->id == id ? streak->count + 1 : 1};
}

void ChestPackData::SetOwned(CardRarity type, bool owned) {
  if (!owned) ResetBackup(type);
  else if (type == CardRarity::SSR) progessSSROwnedBackup++;
}

void ChestPackData::ResetBackup(CardRarity type) {
  // The id beside a count of 0 has no effect: whether the next card matches it or not, its count
  // becomes 1.
  if (Streak* streak = StreakOf(type)) *streak = {0, 0};
  if (type == CardRarity::SSR) progessSSROwnedBackup = 0;
}

void ChestPackData::ResetBackup() {
  ssrBackup = srBackup = rBackup = {};
  progessSSROwnedBackup = 0;
}

void ChestPackData::CheckReset() {
  for (KeyChestItemData* chest : KeyChests()) chest->CheckReset();
}

void ChestPackData::LoadFJson(const Json& node) {
  coinChest->LoadFJson(JK::Get(node, "cn"));
  normalChest->LoadFJson(JK::Get(node, "nc"));
  eliteChest->LoadFJson(JK::Get(node, "ec"));
  beginnerChest->LoadFJson(JK::Get(node, "st"));
  specialChest->LoadFJson(JK::Get(node, "sl"));
  sSROnPurchaseIap = JK::Get(node, "ssriap", 0) == 1;
  if (!JK::Exist(node)) return ResetBackup();
  // Negative counts become 0, and the upper bound leaves room for the increments that follow
  // without overflow.
  const auto count = [&node](const char* key) { return std::clamp(JK::Get(node, key, 0), 0, INT32_MAX / 2); };
  ssrBackup = {JK::Get(node, "irb", 0), count("srb")};
  srBackup = {JK::Get(node, "irk", 0), count("srk")};
  rBackup = {JK::Get(node, "idb", 0), count("rrb")};
  progessSSROwnedBackup = count("srbb");
}

Json ChestPackData::Save2Json() {
  // The short keys must stay the same as in LoadFJson, or saved progress is dropped. Those of the
  // SSR streak are srb and irb, while srbb is the count of owned SSR cards.
  return {{"cn", coinChest->Save2Json()},
          {"nc", normalChest->Save2Json()},
          {"ec", eliteChest->Save2Json()},
          {"st", beginnerChest->Save2Json()},
          {"sl", specialChest->Save2Json()},
          {"srb", ssrBackup.count},
          {"srbb", progessSSROwnedBackup},
          {"irb", ssrBackup.id},
          {"ssriap", sSROnPurchaseIap ? 1 : 0},
          {"srk", srBackup.count},
          {"irk", srBackup.id},
          {"rrb", rBackup.count},
          {"idb", rBackup.id}};
}

}  // namespace Vastel
