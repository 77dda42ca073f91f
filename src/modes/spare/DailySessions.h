#pragma once
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A run for rewards instead of coins, on some days of the week.
class DailySession3Data : public Data {
 public:
  std::vector<std::vector<ItemClaim>> rewards;  // by difficulty
  std::vector<int> weekdays;                    // 0 is Sunday
  int maxDif = 0;                               // the highest difficulty that is open

  bool IsOpen() const;  // today
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

// The same in a campaign zone that is drawn each day.
class DailySession2Data : public DailySession3Data {
 public:
  int zone = 0;
  int currentTurn = 0;  // entries left today

  void Refresh() override { CheckReset(drawn_, 1); }
  void ResetOnOverDay() override;
  Json SavePeriod() override { return {{"ie", zone}, {"i1", currentTurn}}; }
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp drawn_;
};

}  // namespace Vastel
