#pragma once

#include <string>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"

namespace Vastel {

// One day of the first week.
struct Daily7dItemData {
  int day = 1;
  ItemClaim rewards;
  ItemCardClaim cardReward;  // on the last day: the unit that `rewards` brings

  ItemClaim GetReward(int multiplier = 1) const;  // more pieces for a player who has that unit
};

// A reward for each of a player's first seven days. Those of missed days are paid with the next one.
class Daily7dData : public Data {
 public:
  static constexpr int Count = 7;

  std::vector<Daily7dItemData> itemData;

  int claimDay = 0;    // the last one that was paid, from 1
  int currentDay = 1;  // today, from 1

  bool Status() const { return claimDay < Count; }  // it still runs
  bool Claimable() const { return Status() && claimDay < currentDay; }
  bool Claim(int multiplier = 1);
  double GetRemainTime() const;  // seconds to the end of the seventh day

  void Refresh() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void FindCurrentDay();

  DayStamp start_;
};

// One day of the month.
struct Daily28dItemData {
  int day = 1;
  ItemClaim rewards;
  bool claimed = false;
};

// A reward for each day of the month, on that day only. Its day moves on at a start of the game.
class Daily28dData : public Data {
 public:
  std::vector<Daily28dItemData> itemData;

  int Count = 31;  // days of this month
  int checkinDay = 1, checkinMonth = 1, checkinYear = 0;
  bool TriggerOpen = false;  // only kept for the save

  std::string MonthDes() const;  // "Mar"
  bool Claimable() const;
  bool Claim();
  ItemClaim GetCurrentReward() const;

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void LoadTime();
  void ChangeSheet();
  bool HasToday() const;

  int currentMonth_ = 0, currentYear_ = 0;  // of the sheet
};

}  // namespace Vastel
