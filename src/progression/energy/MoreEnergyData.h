#pragma once
#include <string>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/ItemStack.h"
#include "data/PaidTime.h"

namespace Vastel {

// The energy that campaign battles take: it comes back by itself, also while the game is closed, and faster for an
// advertisement or gems.
class MoreEnergyData : public Data {
 public:
  static constexpr int kPeriod = 600;  // seconds for one energy
  static constexpr int kMostOffline = 20;

  ItemStack playGameNeed{3, 5};  // a campaign battle
  ItemStack paidPrice;           // one refill
  ItemClaim freeReward, paidReward;
  int maxTurn = 3;                 // advertisements in a day
  int currentTurn = 0;             // watched today
  int startCountAt = kPeriod - 1;  // seconds to the next energy
  bool counting = true;            // off in a battle and in the background: time adds up until the bar is back

  bool CanPlayGame() const { return playGameNeed.Enough(); }
  void Paid() const { playGameNeed.Enough(/*paid=*/true, 1, /*noti=*/true); }
  void GiveEnergyOffline();
  void SetOldQuitTime();
  void SetStartCount(int value) { startCountAt = value; }
  void ResetCurrent() { currentTurn = 0; }
  bool Watchable() const { return currentTurn < maxTurn; }
  void ClaimFreeReward();
  void ClaimPaidReward() const;
  bool Enough(bool paid, bool noti) const { return paidPrice.Enough(paid, 1, noti); }
  std::string GetRemainString() const;

  void Refresh() override { CheckReset(checkIn_, 1); }
  void ResetOnOverDay() override;
  Json SavePeriod() override { return {{"c", currentTurn}}; }
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  PaidTime oldTimeQuit_;  // until the countdown stopped
  DayStamp checkIn_;
};

}  // namespace Vastel
