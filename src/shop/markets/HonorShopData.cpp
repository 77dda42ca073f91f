/*
 * Keeps the stock of the honor shop: draws the SR and SSR offers, counts purchases against their
 * limits and saves both. Loading restores the counts and the two cards, draws new ones if either
 * cannot be sold, and then lets ResetTime decide whether a Monday renewal is due. The drawn offers
 * are written into the last two entries of itemDatas, so that list needs at least two, in that
 * order.
 */
#include "shop/markets/HonorShopData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/RandomHelper.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(HonorShopItemData, DataAsset, Reward_, Price, Limit)
FIELDS(HonorShopData, Data, itemDatas)

namespace {

struct HonorTier {
  int pieces, price;
};
using HonorTiers = std::array<HonorTier, 3>;
// An SR piece costs 100 tokens in each tier, while SSR pieces get cheaper in bulk: 500, 350 and
// 300 tokens.
constexpr HonorTiers kSRTiers = {{{10, 1000}, {15, 1500}, {20, 2000}}};
constexpr HonorTiers kSSRTiers = {{{5, 2500}, {10, 3500}, {15, 4500}}};

void DrawHonorOffer(HonorShopItemData& offer, const HonorTiers& tiers, const CardInventory::Cards& cards,
                    int fallbackIndex) {
  // Pieces and price come from one roll, so they stay a pair: the middle SR tier gives 15 pieces
  // for 1500 tokens.
  const HonorTier& tier = tiers[RandomHelper::Range(0, static_cast<int>(tiers.size()))];
  const CardData* card = cards.empty() ? ConstantRS::Instance()->Cards->GetItem(ConstantItemID::CardOf(fallbackIndex))
                                       : cards[RandomHelper::Range(0, static_cast<int>(cards.size()))].get();
  // Without even a fallback card the offer keeps its former reward and price.
  if (!card) return;
  offer.Reward_ = {card->uId, tier.pieces};
  offer.Price = tier.price;
}

// Answers whether the save held an offer that can be sold.
bool LoadHonorOffer(HonorShopItemData& offer, const Json& node, const char* idKey, const char* amountKey,
                    const char* priceKey) {
  offer.Reward_ = {JK::Get(node, idKey, 0), JK::Get(node, amountKey, 0)};
  offer.Price = JK::Get(node, priceKey, 0);
  // A save without these keys yields zeros, which fail here and lead to a new draw.
  return ConstantRS::Instance()->Cards->GetItem(offer.Reward_.id) && offer.Reward_.amount > 0 && offer.Price > 0;
}

}  // namespace

ItemStack HonorShopItemData::Cost() const { return {ConstantItemID::HonorToken, Price}; }

std::string HonorShopItemData::GetLimitDes() const {
  return Fmt(Language::GetKey("uihonor_limit", "Limit: {0}/{1}"), Progess, Limit);
}

void HonorShopItemData::Claim() {
  // The limit is tested first, so an offer that is used up never reaches the step that deals with
  // the tokens.
  if (IsLimit() || !Cost().Enough(/*paid=*/true)) return Toast(Constant::NotReachable());
  Progess++;
  Grant({Reward_});
}

int HonorShopData::DayOnWeek() { return DateTime::FromSeconds(DeviceTime::LocalSeconds()).DayOfWeek(); }

void HonorShopData::ResetTime(bool forceRandom) {
  constexpr int kMonday = 1, kAnyOtherDay = 1 << 20;  // the stock stays
  // Uses RealTime, whereas DayOnWeek and the countdown built on it read the device's clock.
  const bool monday = RM::Instance()->RealTime.DayOfWeek() == kMonday;
  // A save without a stamp but with the flag set has had its Monday stock, so it is stamped today
  // rather than drawn again.
  if (!stockedOn_.IsSet() && resetRamdom) stockedOn_.SetToday();
  // On a Monday, or when forced, the stock is held to a period of one day; otherwise to 1048576
  // days, which in practice keeps it.
  CheckReset(stockedOn_, monday || forceRandom ? 1 : kAnyOtherDay);
  resetRamdom = monday;
}

void HonorShopData::ResetOnOverDay() {
  // Stamped with the draw, so the ResetTime call that ends loading sees today's stock.
  stockedOn_.SetToday();
  RandomSR();
  RandomSSR();
  hasNoti = true;
  for (const auto& offer : itemDatas) offer->Progess = 0;
}

void HonorShopData::RandomSR() {
  const CardInventory* cards = ConstantRS::Instance()->Cards;
  const CardInventory::Cards owned = cards->GetCardOwnerType(CardRarity::SR);
  // Prefers SR cards from the owner list and turns to all SR cards when that list is empty.
  DrawHonorOffer(SROffer(), kSRTiers, owned.empty() ? cards->cardSR : owned, /*fallbackIndex=*/1);
}

void HonorShopData::RandomSSR() {
  DrawHonorOffer(SSROffer(), kSSRTiers, ConstantRS::Instance()->Cards->cardSSR, /*fallbackIndex=*/7);
}

void HonorShopData::LoadFJson(const Json& node) {
  hasNoti = JK::Get(node, "hnt", 0) == 1;
  resetRamdom = JK::Get(node, "rsr", 0) == 1;
  stockedOn_.Load(node, "ry", "rd");
  // A missing count reads as 0, and a limit that was lowered since the save caps the count.
  for (size_t i = 0; i < itemDatas.size(); i++)
    itemDatas[i]->Progess = std::clamp(JK::At(JK::List(node, "ic"), i, 0), 0, itemDatas[i]->Limit);
  // If the SR offer fails, the SSR offer is not even read; that does no harm, as the reset draws
  // both and clears the counts loaded above.
  if (!LoadHonorOffer(SROffer(), node, "isr", "sra", "Srp") || !LoadHonorOffer(SSROffer(), node, "isS", "ssra", "ssrp"))
    ResetOnOverDay();
  ResetTime(/*forceRandom=*/false);
}

Json HonorShopData::Save2Json() {
  const HonorShopItemData &sr = SROffer(), &ssr = SSROffer();
  Json counts = Json::array();
  for (const auto& offer : itemDatas) counts.push_back(offer->Progess);
  return {{"hnt", int{hasNoti}},
          {"isr", sr.Reward_.id},
          {"Srp", sr.Price},
          {"sra", sr.Reward_.amount},
          {"isS", ssr.Reward_.id},
          {"ssrp", ssr.Price},
          {"ssra", ssr.Reward_.amount},
          {"cday", DayOnWeek()},
          {"rsr", int{resetRamdom}},
          {"ic", counts},
          {"ry", stockedOn_.year},
          {"rd", stockedOn_.day}};
}

}  // namespace Vastel
