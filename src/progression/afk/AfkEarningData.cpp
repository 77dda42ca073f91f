/*
 * Counts the time a player is away and turns it into rewards. CaculaterTime measures from oldTime
 * by the device's clock up to a limit, and FillCurrentReward makes amounts of those seconds by the
 * player's level. A claim measures again by the server's clock before it grants. Quick rewards
 * stand apart from this: they give four hours at once and use up daily counts, which
 * ResetOnOverDay fills again.
 */
#include "progression/afk/AfkEarningData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(AfkEarningData, Data, currentReward, quickReward, maxClaimAds)

namespace {

constexpr int kHour = Constant::HourToSecond, kQuickHours = 4;

int PlayerLevel() { return GameRS::Ins()->Profile->currentLv; }
int MaxTime() { return GameRS::Ins()->ConfigData->MaxTimeAfk(); }
int MaxClaimEnergy() { return GameRS::Ins()->ConfigData->MaxQuickAfkReward(); }

// Nothing below the first level, then a half, and a step more with every five levels.
float RateFrom(int firstLevel, float step, int level) {
  if (level < firstLevel) return 0;
  // The division drops the rest, so tokens at level 27 get (27 - 15) / 5 = 2 steps, which is 0.5 +
  // 0.25 * 2 = 1 an hour.
  const int steps = (level - firstLevel) / 5;
  return 0.5f + step * static_cast<float>(steps);
}

void SetAmounts(std::vector<ItemClaim>& rewards, const std::vector<int>& amounts) {
  // Amounts go to items by position, so the lists passed in must keep the order of the items in
  // the content. The shorter list sets the end.
  for (size_t i = 0; i < std::min(rewards.size(), amounts.size()); i++) rewards[i].amount = amounts[i];
}

}  // namespace

int AfkEarningData::GetCoinPerHour() { return GetCoinPerHour(PlayerLevel()); }
float AfkEarningData::GetTokenPerHour(int level) { return RateFrom(/*firstLevel=*/15, /*step=*/0.25f, level); }

float AfkEarningData::GetCardPerHour(int level, CardRarity type) {
  // At level 25 an SR card has one step, 0.5 + 0.5 = 1 an hour, while SSR still gives 0.
  const int firstLevel = type == CardRarity::SSR ? 40 : type == CardRarity::SR ? 20 : type == CardRarity::R ? 10 : 0;
  return RateFrom(firstLevel, /*step=*/0.5f, level);
}

void AfkEarningData::UnlockThis() {
  started = true;  // or the home button would begin the count anew
  currentTime = kQuickHours * kHour;
  // The start is moved back as well, or the next look at the clock would count the waiting hours
  // away.
  oldTime = {DeviceTime::UnixSeconds() - currentTime};
}

void AfkEarningData::ResetTime() {
  // Only the first call clears the start, which CaculaterTime then sets to the present; after
  // UnlockThis a call changes nothing.
  if (!std::exchange(started, true)) oldTime = {};
}

void AfkEarningData::CaculaterTime() {
  // At the limit more time adds nothing. Should the limit rise, the two differ and counting goes
  // on from the same oldTime.
  if (currentTime == MaxTime()) return;
  const int64_t now = DeviceTime::UnixSeconds();
  if (oldTime.until <= 0) oldTime = {now};
  AccrueUntil(now);
}

void AfkEarningData::AccrueUntil(int64_t unixSeconds) {
  // The limit is applied in 64 bits before the cast, so a very long absence cannot overflow the
  // int.
  currentTime = static_cast<int>(std::min<int64_t>(oldTime.Unpaid(unixSeconds), MaxTime()));
}

// The server's clock, which pays, runs a little ahead: right after a claim nothing accrues until it is caught up with.
int AfkEarningData::SecondsUntilClaimable() const {
  // With 200 seconds accrued 400 are left; beyond 600 the result is negative.
  if (currentTime > 0) return kClaimableAfter - currentTime;
  const int64_t paidAhead = oldTime.until - DeviceTime::UnixSeconds();
  // If the last payment lies 20 seconds ahead of the device, the wait is 620; the clamp keeps it
  // from 600 to 1200.
  return kClaimableAfter + static_cast<int>(std::clamp<int64_t>(paidAhead, 0, kClaimableAfter));
}

void AfkEarningData::RefreshReward() {
  CaculaterTime();
  FillCurrentReward();
}

void AfkEarningData::FillCurrentReward() {
  const int level = PlayerLevel();
  // Multiplying before dividing lets parts of an hour count: half an hour at level 5, with 225
  // coins an hour, gives 112. The product is taken in 64 bits.
  const auto accrued = [this](int perHour) { return ToAmount(int64_t{currentTime} * perHour / kHour); };
  const int tokens = static_cast<int>(GetTokenPerHour(level) * static_cast<float>(currentTime) / kHour);
  SetAmounts(currentReward, {accrued(GetCoinPerHour(level)), accrued(GetExpPerHour(level)), tokens, tokens,
                             accrued(GetCollectionPerHour(level))});
}

void AfkEarningData::Claim(Callback<> onPaid) {
  // The flag holds until the server's answer arrives. onPaid then follows ClaimCurrent even if
  // that had nothing to pay.
  if (std::exchange(claiming_, true)) return;
  RM::Instance()->GetRealTime1({this, [this, onPaid] {
                                  claiming_ = false;
                                  ClaimCurrent();
                                  onPaid();
                                }});
}

void AfkEarningData::ClaimCurrent() {
  const int64_t now = RM::Instance()->RealTimeOffset;
  // This replaces the time counted by the device's clock, so the amounts below follow the
  // server's.
  AccrueUntil(now);
  FillCurrentReward();
  // The server tells no new time, or the device's clock runs ahead of it.
  if (std::exchange(currentTime, 0) == 0) return Toast(Constant::NotReachable());
  // The time is spent and the payment recorded before the event and the grant, so a listener finds
  // nothing left to claim.
  oldTime.Pay(now);
  Dispatch(EventKey::ClaimAfkEarning);
  Grant(currentReward);
}

const std::vector<ItemClaim>& AfkEarningData::GetQuickReward() {
  using enum CardRarity;
  const int level = PlayerLevel();
  const auto cards = [level](CardRarity rarity) {
    return static_cast<int>(GetCardPerHour(level, rarity) * kQuickHours);
  };
  // Rates move in quarters, so four hours give a whole number: 0.75 an hour at level 20 makes 3.
  const int tokens = static_cast<int>(GetTokenPerHour(level) * kQuickHours);
  SetAmounts(quickReward, {GetCoinPerHour(level) * kQuickHours, GetExpPerHour(level) * kQuickHours, cards(N), cards(R),
                           cards(SR), cards(SSR), tokens, tokens, GetCollectionPerHour(level) * kQuickHours});
  return quickReward;
}

bool AfkEarningData::AdsClaimable() const { return currentClaimAds > 0 && Links().adReady(); }

bool AfkEarningData::EnergyClaimable(bool pay, bool noti) const {
  // The count is tested first, so no energy is taken when no quick reward is left.
  if (currentClaimEnergy <= 0) return false;
  if (ItemStack(ConstantItemID::EnergyId, kQuickEnergy).Enough(pay)) return true;
  if (noti) Toast(Constant::InsufficientResources());
  return false;
}

void AfkEarningData::QuickClaimAds() {
  if (currentClaimAds <= 0) return;
  currentClaimAds--;
  FreeClaimEnergy();
}

void AfkEarningData::QuickClaimEnergy() {
  // Unlike the way by advertisement, this does not test the count; EnergyClaimable must have
  // agreed before.
  currentClaimEnergy--;
  FreeClaimEnergy();
}

// Any quick reward ends its tutorial.
void AfkEarningData::FreeClaimEnergy() {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  tutorial->QuickClaimAfk = true;
  tutorial->RaiseStep(GameProgressStep::UnlockWelcomeMission);
  Dispatch(EventKey::ClaimQuickRewardAfk);
  Grant(GetQuickReward());
}

void AfkEarningData::AddcurrentClaimEnergy(int quantity) {
  // What would go above the day's limit is lost.
  currentClaimEnergy = std::min(ToAmount(int64_t{currentClaimEnergy} + quantity), MaxClaimEnergy());
}

void AfkEarningData::ResetOnOverDay() {
  checkIn_.SetToday();
  currentClaimAds = maxClaimAds;
  currentClaimEnergy = MaxClaimEnergy();
}

Json AfkEarningData::SavePeriod() { return {{"p3", currentClaimAds}, {"p4", currentClaimEnergy}}; }

void AfkEarningData::LoadPeriod(const Json& node) {
  currentClaimAds = std::clamp(JK::Get(node, "p3", 0), 0, maxClaimAds);
  // Only the lower bound is applied here; the upper one waits for WhenAllLoaded.
  currentClaimEnergy = std::max(JK::Get(node, "p4", 0), 0);
}

void AfkEarningData::LoadFJson(const Json& node) {
  Quickable = JK::Get(node, "e", 0) == 1;
  LoadPeriod(node);
  oldTime.until = std::max<int64_t>(JK::GetLong(node, "p5", JK::Exist(node) ? 0 : DeviceTime::UnixSeconds()), 0);
  oldTime.before = JK::GetLong(node, "p7", 0);
  // The accrued seconds are not saved, as they are counted anew from oldTime.
  currentTime = 0;
  started = JK::Get(node, "p6", 0) == 1;
  checkIn_.Load(node, "y", "d");
}

// How many quick rewards a day has is known only once the clubs are loaded.
void AfkEarningData::WhenAllLoaded() {
  // A new day may refill the counts, so this comes before the saved count is cut to the present
  // limit.
  CheckReset(checkIn_, 1);
  currentClaimEnergy = std::min(currentClaimEnergy, MaxClaimEnergy());
}

Json AfkEarningData::Save2Json() {
  return {{"e", int{Quickable}}, {"p3", currentClaimAds}, {"p4", currentClaimEnergy}, {"p5", oldTime.until},
          {"p6", int{started}},  {"d", checkIn_.day},     {"y", checkIn_.year},       {"p7", oldTime.before}};
}

[[maybe_unused]] static const bool afkLinked = [] {
  Above().coinsPerHour = [] { return AfkEarningData::GetCoinPerHour(); };
  return true;
}();

}  // namespace Vastel
