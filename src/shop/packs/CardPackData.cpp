/*
 * Fills, prices, sells and saves the offers of the card shop. Today() hands out the shared
 * section: the first call reads it from the preferences, later ones look whether the day has
 * changed. A new day and Reroll() both end in RefreshReward(), which makes the offers buyable
 * again, fills them by the script or by chance, and saves the result. Rewards are set through
 * UpdateReward(itemId, value), so that price and badge follow them. Prices are not saved but
 * worked out anew on loading.
 */
#include "shop/packs/CardPackData.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "shop/packs/CurrencyPacks.h"

namespace Vastel {

FIELDS(CardPackItemData, ShopPack, IsWildCard)
FIELDS(CardPackData, Data, packs, maxRefresh, defaultReward, typeRate)

namespace {

constexpr const char* kCardShopPreference = "cardShop";

// What one piece of a rarity costs, and in which amounts it is offered.
struct PieceTerms {
  int currency, price;
  const char* sale;
  std::vector<int> amounts;
};
const PieceTerms& TermsOf(CardRarity rarity) {
  // Indexed by rarity, so the rows must keep the order N, R, SR, SSR.
  static const PieceTerms kTerms[] = {{ConstantItemID::CoinID, 250, "50%", {1}},
                                      {ConstantItemID::CoinID, 1000, "50%", {5, 10}},
                                      {ConstantItemID::GemId, 100, "60%", {5, 10}},
                                      {ConstantItemID::GemId, 360, "80%", {5}}};
  return kTerms[static_cast<size_t>(rarity)];
}

int OneOrTwo() { return RandomHelper::Range(1, 3); }

}  // namespace

// ---- An offer

void CardPackItemData::UpdateReward(int cardId) {
  const CardData* card = ConstantRS::Instance()->Cards->GetItem(cardId);
  // An id that belongs to no card ends as one or two pieces of the first card. NormalRefresh()
  // relies on this when it passes 0 for a draw without a result.
  if (card) UpdateReward(cardId, RandomHelper::RandomInCollection(TermsOf(card->rarity).amounts));
  else UpdateReward(ConstantItemID::FirstCard, OneOrTwo());
}

void CardPackItemData::UpdateReward(int itemId, int value) {
  constexpr int kMost = 20;
  // Amounts outside 0 to 20 become 1: the scripted 11 stays, a saved 25 does not.
  reward = {itemId, value >= 0 && value <= kMost ? value : 1};
  UpdatePrice();
}

void CardPackItemData::UpdatePrice() {
  constexpr int kWildCardPrice = 360, kNewSRPrice = 250;
  if (IsWildCard) {
    // The currency stays what the offer already has. Two wild cards come to 2 * 360 = 720.
    price.a = reward.amount * kWildCardPrice;
    SaleValue = "80%";
    return;
  }
  const CardData* card = ConstantRS::Instance()->Cards->GetItem(reward.id);
  // Starts over with the first card. That card must exist, or the two methods would call each
  // other without end.
  if (!card) return UpdateReward(ConstantItemID::FirstCard, reward.amount);
  const PieceTerms& terms = TermsOf(card->rarity);
  // An SR card that the player lacks costs 250 for the whole offer, without a badge. Once it is
  // owned, 5 pieces cost 5 * 100 = 500.
  const bool flat = card->rarity == CardRarity::SR && !card->isOwn;
  price = {terms.currency, flat ? kNewSRPrice : terms.price * reward.amount};
  SaleValue = flat ? "" : terms.sale;
}

void CardPackItemData::Buy() {
  // Pay() comes last in the test, so a second press on a bought offer costs nothing.
  if (bought || !Pay()) return;
  Dispatch(EventKey::MissionBuyUnitCardShop);
  Dispatch(EventKey::MissionBuyItemInShop);
  Claim(1, /*showable=*/true);
}

std::vector<ItemClaim> CardPackItemData::Take(int amount) {
  bought = true;
  return {{reward.id, reward.amount * amount}};
}

void CardPackItemData::LoadFJson(const Json& node) {
  bought = JK::Get(node, "b", 0) == 1;
  // Without a saved offer the reward stays as it is.
  if (JK::Exist(node)) UpdateReward(JK::Get(node, "i", 0), JK::Get(node, "a", 0));
}

Json CardPackItemData::Save2Json() const { return {{"b", bought ? 1 : 0}, {"a", reward.amount}, {"i", reward.id}}; }

// ---- The section

CardPackData* CardPackData::Today() {
  const Ref<CardPackData> shop = Assets::Get<CardPackData>("Datas/CardPackData");
  if (shop->loaded_) shop->CheckReset(shop->since_, 1);
  else shop->LoadFJson(JK::Parse(Use().preferences->GetText(kCardShopPreference)));
  return shop;
}

void CardPackData::Keep() { Use().preferences->SetText(kCardShopPreference, Save2Json().dump()); }

std::string CardPackData::RefreshRatio() const { return Fmt("{0}/{1}", currentRefresh, maxRefresh); }

void CardPackData::Reroll() {
  if (!Refreshable()) return;
  // Steps 0 and 2 end with a reroll, steps 1 and 3 with a new day, so a player who does not reroll
  // stays on step 0. The step moves before RefreshReward(), which reads and saves it.
  if (tutIndex == 0 || tutIndex == 2) tutIndex++;
  currentRefresh--;
  RefreshReward();
  Dispatch(EventKey::OnRefreshShopPanel);
}

void CardPackData::ResetOnOverDay() {
  unit23Appear_++;
  if (tutIndex == 1 || tutIndex == 3) tutIndex++;
  // The day and the refreshes are set first, because RefreshReward() ends by saving them.
  since_.SetToday();
  currentRefresh = maxRefresh;
  RefreshReward();
}

void CardPackData::RefreshReward() {
  for (const auto& pack : packs) pack->ResetData();
  OfferWildCards();
  tutIndex > 3 ? NormalRefresh() : TutRefresh();
  Keep();
}

void CardPackData::OfferWildCards() { packs.at(0)->UpdateReward(ConstantItemID::WildCard, OneOrTwo()); }

void CardPackData::TutRefresh() {
  constexpr struct { int id, amount; } kScript[] = {{106, 11}, {106, 7}, {115, 3}, {115, 3}};  // by `tutIndex`
  constexpr int kDaysWithoutUnit23 = 3;
  const CardInventory* all = ConstantRS::Instance()->Cards;
  packs.at(1)->UpdateReward(kScript[tutIndex].id, kScript[tutIndex].amount);
  // A copy, because Ran() takes out what it draws and later refreshes need the full rates.
  RateInfo rarities = typeRate.Clone();
  for (size_t i = 2; i < packs.size(); i++) {
    const auto rarity = static_cast<CardRarity>(rarities.Ran(/*remove=*/true));
    CardInventory::Cards cards;
    if (IsUseOwner(rarity)) cards = all->GetCardOwnerType(rarity);
    else if (rarity == CardRarity::SR && unit23Appear_ <= kDaysWithoutUnit23)
      cards = all->GetCardNotOwnerNotContainU23();
    else cards = all->GetCardNotOwnerType(rarity);
    // When no card fits, ownership no longer counts and the rarity is held to R at most: an empty
    // SSR draw offers an R card.
    if (cards.empty()) cards = all->GetCardType(std::min(rarity, CardRarity::R));
    packs[i]->UpdateReward(RandomHelper::RandomInCollection(cards)->uId);
  }
}

void CardPackData::NormalRefresh() {
  RateInfo rarities = typeRate.Clone();
  for (size_t i = 1; i < packs.size(); i++) {
    const auto rarity = static_cast<CardRarity>(rarities.Ran(/*remove=*/true));
    const CardData* card = DrawCard(rarity, IsUseOwner(rarity));
    packs[i]->UpdateReward(card ? card->uId : 0);
  }
}

bool CardPackData::IsUseOwner(CardRarity rarity) {
  constexpr int kOwnedPercent[] = {50, 65, 95};  // N, R, SR
  // SSR is settled before the table is read, which has no entry for it.
  return rarity >= CardRarity::SSR || RandomHelper::Range(0, 100) < kOwnedPercent[static_cast<size_t>(rarity)];
}

void CardPackData::SetRewardValues() {
  OfferWildCards();
  std::vector<int> owned;
  for (const auto& card : ConstantRS::Instance()->Cards->cardItems)
    if (card->isOwn) owned.push_back(card->uId);
  // Six offers need six owned cards: five are left after the pop, one for each offer behind the
  // wild cards. With fewer, the defaults are taken by the offer's index.
  const bool enough = owned.size() >= packs.size();
  if (enough) owned.pop_back();  // the last one is never offered
  RandomHelper::Shuffle(owned);
  for (size_t i = 1; i < packs.size(); i++) packs[i]->UpdateReward(enough ? owned[i - 1] : defaultReward.at(i));
}

void CardPackData::LoadPeriod(const Json& node) {
  LoadFJson(node);
  Keep();
}

void CardPackData::LoadFJson(const Json& node) {
  loaded_ = true;
  if (!JK::Exist(node)) unit23Appear_ = 0;
  since_.Load(node, "y", "d");
  // Clamped because TutRefresh() uses it as an index into its script; 4 means that the script is
  // over.
  tutIndex = std::clamp(JK::Get(node, "n", 0), 0, 4);
  currentRefresh = std::clamp(JK::Get(node, "pgr", 0), 0, maxRefresh);
  for (size_t i = 0; i < packs.size(); i++) packs[i]->LoadFJson(SavedPack(node, "ps", i));
  // Comes last, since a new day replaces what was just read.
  CheckReset(since_, 1);
}

Json CardPackData::Save2Json() {
  Json offers = Json::array();
  for (const auto& pack : packs) offers.push_back(pack->Save2Json());
  return {{"d", since_.day}, {"y", since_.year}, {"pgr", currentRefresh}, {"n", tutIndex}, {"ps", offers}};
}

}  // namespace Vastel
