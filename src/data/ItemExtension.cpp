/*
 * Replaces rewards that stand for others, telling them apart by the class of their definition.
 * OpenP turns an ItemAfk, Open draws from a RandomItem, and other claims, even those of an unknown
 * id, pass through as they are. Stack then merges what has the same id.
 */
#include "data/ItemExtension.h"

#include "data/RandomItems.h"

namespace Vastel {

ItemClaim ItemExtension::OpenP(const ItemClaim& claim) {
  auto* afk = dynamic_cast<ItemAfk*>(claim.Item());
  return afk ? afk->GetItem(claim.amount) : claim;
}

std::vector<ItemClaim> ItemExtension::Open(const ItemClaim& claim) {
  auto* random = dynamic_cast<RandomItem*>(claim.Item());
  if (!random) return {claim};
  std::vector<ItemClaim> picks;
  // One draw for each piece: a claim of 3 gives up to three claims of 1. A draw without a result
  // is left out.
  for (int i = 0; i < claim.amount; i++)
    if (Item* pick = random->GetItem()) picks.emplace_back(pick->id, 1);
  return picks;
}

std::vector<ItemClaim> ItemExtension::Open(const std::vector<ItemClaim>& claims) {
  std::vector<ItemClaim> all;
  for (const ItemClaim& claim : claims)
    for (const ItemClaim& opened : Open(claim)) all.push_back(opened);
  return all;
}

std::vector<Item*> ItemExtension::Open(const std::vector<Item*>& items) {
  std::vector<Item*> all;
  for (Item* item : items) {
    auto* random = dynamic_cast<RandomItem*>(item);
    // A plain item becomes a list of one, so both cases share the loop that drops nulls.
    for (Item* opened : random ? random->GetItem(1) : std::vector{item})
      if (opened) all.push_back(opened);
  }
  return all;
}

std::vector<ItemClaim> ItemExtension::Stack(const std::vector<ItemClaim>& claims) {
  std::vector<ItemClaim> stacked;
  for (const ItemClaim& claim : claims) {
    auto same = std::find_if(stacked.begin(), stacked.end(), [&](auto& s) { return s.id == claim.id; });
    if (same == stacked.end()) stacked.emplace_back(claim.id, claim.amount);
    else same->amount = ToAmount(int64_t{same->amount} + claim.amount);
  }
  return stacked;
}

}  // namespace Vastel
