/*
 * Offers a chest that can be opened once and pays all its cards together. Open checks the offer,
 * reports to the missions and claims; Claim draws the list, sets progress and only then gives and
 * shows the cards. That progress is what ends the offer and what the save keeps.
 */
#include "shop/chests/BeginnerChestItemData.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "shop/chests/OpenChestPopups.h"

namespace Vastel {

FIELDS(BeginnerChestItemData, ShopItem, rewardCount, target, rarityRate)

bool BeginnerChestItemData::IsOffered() const {
  constexpr int kWavesNeeded = 10;  // of the first zone
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  return Remain() > 0 && (campaign->UZ > 0 || campaign->Zones.front().highestWave >= kWavesNeeded);
}

// Missions are credited with `target` openings, 10 by default, not one. Claim then sets progress
// to the target, so Remain is 0 and a second call stops at the guard. The refresh comes last, when
// the panel can see that the offer is over.
void BeginnerChestItemData::Open() {
  if (!IsOffered()) return;
  Dispatch(EventKey::MissionOpenChest, target);
  Claim(target, /*showable=*/true);
  Dispatch(EventKey::OnRefreshShopPanel);
}

// There is no check here, so a caller other than Open must ask IsOffered itself.
void BeginnerChestItemData::Claim(int amount, bool) {
  constexpr int kChestIndex = 1;
  std::vector<ItemClaim> rewards;
  if (const CardData* first = ConstantRS::Instance()->Cards->GetRandomItem(CardRarity::SR))
    rewards.emplace_back(first->uId, 1);
  // Counting starts at 1 because the SR card has the first place: a rewardCount of 10 makes nine
  // draws. Empty draws are dropped, so fewer cards may come out.
  for (int i = 1; i < rewardCount; i++)
    if (ItemClaim reward = GetReward(); !reward.IsEmpty()) rewards.push_back(reward);
  progress = amount;
  Give(rewards);
  ShowOpenedChest(rewards, kChestIndex);
}

ItemClaim BeginnerChestItemData::GetReward() const {
  const ShopRewardRare* odds = ConstantRS::Instance()->ShopReward;
  const CardRarity type = rarityRate->Ran();
  const CardData* card = DrawCard(type, odds->GetCardOwned(type, /*special=*/false));
  if (!card) return {};
  return {card->uId, odds->GetAmount(type, /*special=*/false)};
}

// Clamping keeps Remain from going negative: with a target of 10, a saved 25 loads as 10.
void BeginnerChestItemData::LoadFJson(const Json& node) { progress = std::clamp(JK::Get(node, "pgr", 0), 0, target); }

// "cls" marks rewards that were taken one by one; all are given at once.
Json BeginnerChestItemData::Save2Json() const { return {{"cls", std::vector<int>(rewardCount)}, {"pgr", progress}}; }

}  // namespace Vastel
