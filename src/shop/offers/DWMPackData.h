#pragma once
#include <array>
#include <vector>

#include "data/Data.h"
#include "data/DayStamp.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"
#include "shop/packs/PackItemData.h"

namespace Vastel {

// A pack that can be taken once in its period.
class DWMPackItemData : public PackItemData {
 public:
  bool free = false;

  bool IsFreeable() const { return free && !bought; }
  void Purchase();
  std::vector<ItemClaim> Take(int amount) override;
};

// The packs of a day, a week or a month. A period that is over is renewed at the next start.
class PeriodPackData : public Data {
 public:
  std::vector<Ref<DWMPackItemData>> packs;
  int period = 1;  // days

  bool ShowNoti() const;
  int GetRemainDay();

  void ResetOnOverDay() override;
  std::string PeriodName() const override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp since_;
};

// The packs of a day, with rewards for taking several of them.
class DailyPackData : public PeriodPackData {
 public:
  std::vector<ItemClaim> progressReward;
  std::array<bool, 3> claimedProgress{};

  int CountBought() const;
  float FillAmount() const;
  bool ProgressClaimable(size_t index) const;
  bool AnyProgressClaimable() const;
  void ClaimProgressReward(size_t index);

  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

// The packs of all three periods.
class DWMPackData : public Data {
 public:
  bool locked = false;  // not offered, and nothing is saved
  Ref<DailyPackData> daily;
  Ref<PeriodPackData> weekly, monthly;

  std::array<PeriodPackData*, 3> Periods() const { return {&*daily, &*weekly, &*monthly}; }

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
