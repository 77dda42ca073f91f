/*
 * Runs an event whose free gifts open by a running count of watched advertisements and whose
 * bundle opens by a purchase. Game events move the counters, the CanClaim checks compare them with
 * the gifts, and a claim sets its flag before it pays, so a repeated call pays nothing. Four gifts
 * are cards drawn by rarity, whose ids go into the save so that the same cards come back.
 * LoadFJson also registers the listeners, so it has to run before anything is counted.
 */
#include "progression/gifts/GiftCenterData.h"

#include <algorithm>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/ItemStack.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "framework/widgets/Noti.h"
#include "progression/SavedFlags.h"

namespace Vastel {

RECORD(GiftCenterFreeData, itemClaim, AdsAmount)
RECORD(GiftCenterPremiumData, itemClaim)
FIELDS(GiftCenterData, Data, FreeData, PremiumData)

DOT_CONDITION(GiftCenterNotiCondition, GameRS::Ins()->GiftCenter->ClaimAble())
DOT_CONDITION(GiftCenterUnlockedCondition, GameRS::Ins()->GiftCenter->Unlocked())

struct GiftCenterData::DrawnCard {
  ItemClaim* gift;
  CardRarity rarity;
  const char* saveKey;
};

// The pointers lead into FreeData and PremiumData and hold only until either list is resized.
// Content must supply at least eight free gifts and one bundle entry, because at() throws on a
// missing index.
std::array<GiftCenterData::DrawnCard, 4> GiftCenterData::DrawnCards() {
  return {{{&FreeData.at(1).itemClaim, CardRarity::N, "carf"},
           {&FreeData.at(4).itemClaim, CardRarity::SR, "csrf"},
           {&FreeData.at(7).itemClaim, CardRarity::SSR, "cssrf"},
           {&PremiumData.at(0).itemClaim, CardRarity::SR, "cprm"}}};
}

void GiftCenterData::RandomCard() {
  for (const DrawnCard& drawn : DrawnCards()) {
    const auto cards = GameRS::Ins()->Cards->GetCards(drawn.rarity, /*onlyOwn=*/false);
    drawn.gift->ForceCloneP(RandomHelper::RandomInCollection(cards)->uId);
  }
}

bool GiftCenterData::Unlocked() const {
  return GameRS::Ins()->Tut->CurrentStep >= GameProgressStep::UnlockGiftCenter && !GiftCompleted();
}

// Gifts are taken in any order, and none may vanish with the event.
bool GiftCenterData::GiftCompleted() const {
  // ClaimPremium needs a purchase, so without one the event stays open even when the last free
  // gift is taken.
  return iapClaimed && std::ranges::all_of(FreeData, &GiftCenterFreeData::Claimed);
}

bool GiftCenterData::CanClaimFree(size_t gift) const {
  return gift < FreeData.size() && !FreeData[gift].Claimed && adsWatched >= FreeData[gift].AdsAmount;
}

bool GiftCenterData::CanClaimFree() const {
  for (size_t gift = 0; gift < FreeData.size(); gift++)
    if (CanClaimFree(gift)) return true;
  return false;
}

// Needs a valid index. With gifts at 3 and 8 advertisements and 5 watched, the second stretch is
// (5 - 3) / (8 - 3) = 0.4 full. The length is at least 1, so equal amounts do not divide by zero.
float GiftCenterData::ProgressTo(size_t gift) const {
  const int from = gift == 0 ? 0 : FreeData[gift - 1].AdsAmount;
  const int length = std::max(FreeData[gift].AdsAmount - from, 1);
  return std::clamp(static_cast<float>(adsWatched - from) / static_cast<float>(length), 0.0f, 1.0f);
}

void GiftCenterData::ClaimFree(size_t gift) {
  if (!CanClaimFree(gift)) return;
  FreeData[gift].Claimed = true;
  Grant({FreeData[gift].itemClaim});
}

void GiftCenterData::ClaimPremium() {
  if (!CanClaimPremium()) return;
  iapClaimed = true;
  std::vector<ItemClaim> bundle;
  // The exchange marks an entry and tells whether it was marked before, so one already claimed is
  // left out of the payout.
  for (GiftCenterPremiumData& gift : PremiumData)
    if (!std::exchange(gift.Claimed, true)) bundle.push_back(gift.itemClaim);
  Grant(bundle);
}

void GiftCenterData::OnAdWatched() {
  // Added in 64 bits, so that the sum cannot overflow before ToAmount sees it.
  adsWatched = ToAmount(int64_t{adsWatched} + 1);
  SaveLoad::Instance()->Save();
  Dispatch(EventKey::OnCloseGiftCenter);
}

void GiftCenterData::ResetOnOverDay() { LoadFJson(Json()); }

void GiftCenterData::LoadFJson(const Json& node) {
  iapClaimed = JK::Get(node, "iapc", 0) == 1;
  iapPurchased = JK::Get(node, "kpsd", 0) == 1;
  adsWatched = std::max(JK::Get(node, "adw", 0), 0);
  LoadFlags(FreeData, &GiftCenterFreeData::Claimed, node, "kfd");
  LoadFlags(PremiumData, &GiftCenterPremiumData::Claimed, node, "kpd");
  for (size_t i = 0; i < FreeData.size(); i++) FreeData[i].AdsProgess = JK::At(JK::List(node, "kfp"), i, 0);

  bool allDrawn = true;
  for (const DrawnCard& drawn : DrawnCards()) {
    const CardData* card = GameRS::Ins()->Cards->GetCard(JK::Get(node, drawn.saveKey, 0));
    if (card) drawn.gift->ForceCloneP(card->uId);
    else allDrawn = false;
  }
  // A single id without a card has all four drawn again, also those just restored.
  if (!allDrawn) RandomCard();

  EventDispatcher::Instance()->AddListener(EventKey::OnWatchRewardAdSuccess, {this, &GiftCenterData::OnAdWatched});
  EventDispatcher::Instance()->AddListener(EventKey::MissionBuyIAP, {this, &GiftCenterData::OnPurchased});
}

Json GiftCenterData::Save2Json() {
  // Flags are written as 0 or 1, because LoadFJson compares them with 1.
  Json node = {{"iapc", int{iapClaimed}}, {"kpsd", int{iapPurchased}}};
  for (const DrawnCard& drawn : DrawnCards()) node[drawn.saveKey] = drawn.gift->id;
  node["adw"] = adsWatched;
  node["kfd"] = SaveFlags(FreeData, &GiftCenterFreeData::Claimed);
  node["kpd"] = SaveFlags(PremiumData, &GiftCenterPremiumData::Claimed);
  node["kfp"] = SaveFlags(FreeData, &GiftCenterFreeData::AdsProgess);
  return node;
}

}  // namespace Vastel
