/*
 * Takes each offer through a cycle: it counts what the player does, runs for a day once it is due,
 * then rests. The base class keeps the state, the times and the purchase, while the derived
 * classes bring their counters and the rule for being due. ActiveOffer starts an offer, and a
 * purchase or GetRemainTime ends it. GetRemainTime is therefore more than a query: paging,
 * IsActiving and the other searches for running offers go through it and may change state.
 */
#include "shop/offers/PackOfferData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/ItemStack.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/widgets/Noti.h"
#include "progression/profile/ProfileData.h"
#include "shop/offers/PackOfferPopup.h"

namespace Vastel {

FIELDS(PackOfferItemData, DataAsset, Type, PackName, keyName, PackDes, keyDes, Tag, product, rewards)
FIELDS(PieceOfferData, PackOfferItemData, rarity)
FIELDS(CountedOfferData, PackOfferItemData, requireCount)
FIELDS(PackOffer3Data, CountedOfferData)
FIELDS(PackOffer4Data, CountedOfferData, requireLevel)
FIELDS(PackOfferData, Data, Offers)
DOT_CONDITION(PackOfferRunsCondition, GameRS::Ins()->Offer->IsActiving())

// The home screen's way to the offers that run.
struct OpenPackOfferAction : GameAction {
  void Execute(Entity*, Callback<>) override { GameRS::Ins()->Offer->ShowOfferCurrentActive(); }
};
FIELDS(OpenPackOfferAction, GameAction)

namespace {

constexpr int64_t kOfferSeconds = Constant::DayToSecond;
// An offer sold one hour after its start thus rests for the remaining 47 hours.
constexpr int64_t kOfferRest = 2 * kOfferSeconds;  // from its start

}  // namespace

// ---- An offer

void PackOfferItemData::ActiveOffer(int) {
  if (!Activeable()) return;
  Begin();
  // Saved before the popup opens, so the start is already on record while the player looks at the
  // offer.
  SaveNow();
  PackOfferPopup::Open(Type);
}

// Without a server an offer doesn't end, but makes room for the next one.
bool PackOfferItemData::IsCounting() const { return !delaying && (!active || SecondsPassed() > kOfferRest); }

void PackOfferItemData::Begin() {
  active = true;
  sold = false;
  startTime = DeviceTime::UnixSeconds();
}

int64_t PackOfferItemData::SecondsPassed() const {
  return GameRS::Ins()->Almanac->SecondsBetween(startTime, DeviceTime::UnixSeconds());
}

int64_t PackOfferItemData::GetEndTime() const {
  // Built from the time passed rather than from startTime, so it agrees with GetRemainTime: after
  // 6 hours it lies 18 hours from now.
  return active ? DeviceTime::UnixSeconds() + kOfferSeconds - SecondsPassed() : 0;
}

int64_t PackOfferItemData::GetRemainTime() {
  if (!active) return 0;
  const int64_t left = kOfferSeconds - SecondsPassed();
  // After 25 hours, left is minus one hour. The caller gets 0 either way, but the offer is ended
  // only when the time is confirmed; until then it stays active.
  if (left < 0 && RM::Instance()->Confirmed) ResetData();  // a device's clock alone may be wrong
  return std::max<int64_t>(left, 0);
}

// What was offered is paid, also when the time runs out before the store has answered.
void PackOfferItemData::Buy(Callback<> bought) {
  // An offer that is over never reaches the store, yet bought still runs so that the caller can
  // move on.
  if (GetRemainTime() <= 0) return bought();
  // The rewards are copied now, because a PieceOfferData may be given another card before take
  // runs.
  const auto take = [this, offered = Rewards()] {
    sold = true;
    ResetData();
    return offered;
  };
  Purchase(*product, take, bought);
}

void PackOfferItemData::ResetData() {
  active = false;
  // Begin doesn't clear this and only loading can, so an ended offer stays out for as long as the
  // game keeps running.
  delaying = true;
  ResetCounters();
}

// LoadFJson is virtual, so the derived classes reset their own fields along with these.
void PackOfferItemData::ResetProgress() { LoadFJson({}); }

void PackOfferItemData::LoadFJson(const Json& node) {
  // This comes first because in a PieceOfferData it rebuilds cards_, which the derived load then
  // fills by place.
  ResetCounters();
  // The upper bound keeps startTime plus either span from overflowing. A negative start becomes 0,
  // which beganWithin takes as never begun.
  startTime = std::clamp<int64_t>(JK::GetLong(node, "p1", 0), 0, INT64_MAX - kOfferRest);
  sold = JK::Get(node, "s", 0) == 1;
  const int64_t now = DeviceTime::UnixSeconds();  // a wrong clock may have ended the offer, or its rest
  const auto beganWithin = [this, now](int64_t span) {
    return startTime > 0 && startTime <= now && now <= startTime + span;
  };
  // An unsold offer that began 10 hours ago runs again even if it was saved as ended. A sold one
  // does not.
  active = JK::Get(node, "ie", 0) == 1 || (!sold && beganWithin(kOfferSeconds));
  // Begun 30 hours ago and saved as ended, an offer rests; after 49 hours SecondsPassed exceeds
  // the limit and it counts again. SecondsPassed reads startTime, which must be set by now.
  delaying = !active && (JK::Get(node, "iw", 0) == 1 || beganWithin(kOfferRest)) && SecondsPassed() <= kOfferRest;
}

Json PackOfferItemData::Save2Json() const {
  return {{"ie", int{active}}, {"iw", int{delaying}}, {"p1", startTime}, {"s", int{sold}}};
}

// ---- Pieces

void PieceOfferData::Count(int uid, int Counter::*counter) {
  const auto found = std::ranges::find(cards_, uid, &Counter::card);
  // Cards of another rarity aren't in the list and are ignored. The sum is made in 64 bits so that
  // adding 1 can't overflow before ToAmount.
  if (IsCounting() && found != cards_.end()) (*found).*counter = ToAmount(int64_t{(*found).*counter} + 1);
}

bool PieceOfferData::IsDue() const {
  // One and the same card must have been both played and upgraded: playing one and upgrading
  // another is not enough.
  return std::ranges::any_of(cards_, [](const Counter& card) { return card.playCount > 0 && card.upgradeCount > 0; });
}

void PieceOfferData::ActiveOffer(int uid) {
  // The card is chosen only if the offer is about to start, so a running offer keeps its own. It
  // must come before the base call, which saves and opens the popup with these rewards.
  if (Activeable()) RefreshReward(uid);
  PackOfferItemData::ActiveOffer(uid);
}

std::vector<ItemClaim> PieceOfferData::Rewards() const {
  std::vector<ItemClaim> claims = rewards;
  // An id without a card leaves the configured rewards as they are.
  if (ConstantRS::Instance()->Cards->GetItem(offered_)) claims.at(0).ForceCloneP(offered_);
  return claims;
}

void PieceOfferData::ResetCounters() {
  cards_.clear();
  for (const auto& card : ConstantRS::Instance()->Cards->cardItems)
    if (card->rarity == rarity) cards_.push_back({.card = card->uId});
}

void PieceOfferData::LoadFJson(const Json& node) {
  PackOfferItemData::LoadFJson(node);
  for (size_t i = 0; i < cards_.size(); i++) {
    // Counts are matched by place among the cards of this rarity, so a changed card order would
    // give them to other cards.
    cards_[i].playCount = JK::At(JK::List(node, "p2"), i, 0);
    cards_[i].upgradeCount = JK::At(JK::List(node, "p3"), i, 0);
  }
  RefreshReward(JK::Get(node, "i", 0));
}

Json PieceOfferData::Save2Json() const {
  Json node = PackOfferItemData::Save2Json();
  for (const Counter& card : cards_) {
    node["p2"].push_back(card.playCount);
    node["p3"].push_back(card.upgradeCount);
  }
  node["i"] = Rewards().at(0).id;
  return node;
}

// ---- Keys and stars

void CountedOfferData::AddUpgradeCount(int value) {
  if (IsCounting()) count = ToAmount(int64_t{count} + value);
}

void CountedOfferData::LoadFJson(const Json& node) {
  PackOfferItemData::LoadFJson(node);
  count = std::max(JK::Get(node, "p2", 0), 0);
}

Json CountedOfferData::Save2Json() const {
  Json node = PackOfferItemData::Save2Json();
  node["p2"] = count;
  return node;
}

// It does not save: the key is gone by now, and what it opens is not given yet.
void PackOffer3Data::ActiveOffer(int) {
  if (!Activeable()) return;
  // Lets SpecialTriggerable answer true once more for this new run.
  showUp = false;
  Begin();
}

// The first call during a run returns true and the next ones false. When the offer isn't running,
// the exchange is not reached and showUp stays as it was.
bool PackOffer3Data::SpecialTriggerable() { return GetRemainTime() > 0 && !std::exchange(showUp, true); }

void PackOffer3Data::LoadFJson(const Json& node) {
  CountedOfferData::LoadFJson(node);
  showUp = JK::Get(node, "c", 0) == 1;
}

Json PackOffer3Data::Save2Json() const {
  Json node = CountedOfferData::Save2Json();
  node["c"] = int{showUp};
  return node;
}

bool PackOffer4Data::IsDue() const {
  // The stored level is one below the one the player sees: requireLevel 10 is met at currentLv 9.
  return CountedOfferData::IsDue() && GameRS::Ins()->Profile->currentLv >= requireLevel - 1;
}

// ---- All four

std::optional<PackOfferType> PackOfferData::FindRunning(int from, int step) {
  // A start outside the list, such as -1 when looking before the first offer, ends the search at
  // once.
  for (int i = from; i >= 0 && i < std::ssize(Offers); i += step)
    if (Offers[i]->GetRemainTime() > 0) return Offers[i]->Type;
  return std::nullopt;
}

int64_t PackOfferData::GetRemainTime() {
  constexpr int64_t kNoneRuns = 100'000;
  int64_t least = kNoneRuns;
  // Offers that don't run report 0 and are skipped, or they would always be the least.
  for (const auto& offer : Offers)
    if (const int64_t left = offer->GetRemainTime(); left > 0) least = std::min(least, left);
  return least;
}

void PackOfferData::ShowOfferCurrentActive() {
  if (const auto first = FindRunning(/*from=*/0, /*step=*/1)) PackOfferPopup::Open(*first);
}

void PackOfferData::LoadFJson(const Json& node) {
  for (size_t i = 0; i < Offers.size(); i++) Offers[i]->LoadFJson(JK::Get(node, Fmt("p{0}", i + 1).c_str()));
}

Json PackOfferData::Save2Json() {
  Json node = Json::object();
  for (size_t i = 0; i < Offers.size(); i++) node[Fmt("p{0}", i + 1)] = Offers[i]->Save2Json();
  return node;
}

}  // namespace Vastel
