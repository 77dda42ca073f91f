#pragma once

#include <vector>

#include "data/CardTypes.h"
#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/ItemStack.h"
#include "data/PaidTime.h"

namespace Vastel {

// What the player earns while away, and four hours of it at once a few times a day.
class AfkEarningData : public Data {
 public:
  static constexpr int kClaimableAfter = 600, kNotiableAfter = 3600;  // seconds
  static constexpr int kQuickEnergy = 15;                             // the price of a quick reward

  // Content names the items; their amounts follow from the player's level.
  std::vector<ItemClaim> currentReward;  // coins, experience, stars, ability books, chips
  std::vector<ItemClaim> quickReward;    // coins, experience, cards of each rarity, stars, ability books, chips
  int maxClaimAds = 1;                   // in a day

  PaidTime oldTime;     // time accrues since then; 0: from the next look at the clock
  int currentTime = 0;  // seconds accrued
  bool started = false;
  bool Quickable = false;                           // only kept for the save
  int currentClaimAds = 0, currentClaimEnergy = 0;  // quick rewards left today

  static int GetCoinPerHour(int level) { return ToAmount(150 + int64_t{15} * level); }
  static int GetCoinPerHour();  // at the player's level
  static int GetExpPerHour(int level) { return 75 + level; }
  static float GetTokenPerHour(int level);
  static int GetCollectionPerHour(int level) { return level / 5; }
  static float GetCardPerHour(int level, CardRarity type);

  void UnlockThis();  // with four hours waiting
  void UnlockQuickReward() { Quickable = true; }
  void ResetTime();  // starts the count, once

  void CaculaterTime();
  bool Claimable() const { return currentTime >= kClaimableAfter; }
  int SecondsUntilClaimable() const;
  bool Notiable() const { return currentTime >= kNotiableAfter; }
  void RefreshReward();
  // Asks the server for the time and pays by that. A second call while it waits does nothing.
  void Claim(Callback<> onPaid);
  bool IsClaiming() const { return claiming_; }

  const std::vector<ItemClaim>& GetQuickReward();
  bool AdsClaimable() const;
  // `pay` also takes the energy, `noti` says what is missing.
  bool EnergyClaimable(bool pay = false, bool noti = false) const;
  void QuickClaimAds();
  void QuickClaimEnergy();  // already paid
  void FreeClaimEnergy();
  void AddcurrentClaimEnergy(int quantity);

  void ResetOnOverDay() override;
  Json SavePeriod() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  void WhenAllLoaded() override;
  Json Save2Json() override;

 private:
  void AccrueUntil(int64_t unixSeconds);
  void FillCurrentReward();
  void ClaimCurrent();

  bool claiming_ = false;
  DayStamp checkIn_;
};

}  // namespace Vastel
