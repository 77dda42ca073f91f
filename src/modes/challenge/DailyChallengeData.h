#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"

namespace Vastel {

// The daily challenge: today's entries, today's best wave, and the three chests that it opens.
class DailyChallengeData : public Data {
 public:
  static constexpr int kEntries = 2, kChests = 3;

  struct Chest {
    int waveReward = 0;              // the best wave that opens it
    std::vector<ItemClaim> rewards;  // coins, stars, ability points
    bool rewarded = false;           // today
  };

  std::array<Chest, kChests> chests;
  bool turnUseGemToPlay = true;       // the day's extra entry is still there; not saved
  bool buff = false, debuff = false;  // the day's kind, which the save block keeps; it acts on nothing
  int remainningEntry = kEntries;
  int currentWave = 0;  // most waves won in one battle today

  void UpdateData() { CheckReset(day_, 1); }  // starts a new day, if it is one
  void ResetOnOverDay() override;
  void SelectBuff();
  void EventPlay() { remainningEntry -= remainningEntry > 0; }
  void EventUseTurnGemToPlay();
  void StartRun();  // takes an entry; without one nothing happens
  void RecordWave(int won);
  bool Claimable(int chest) const;
  void EventClaimChest(int chest);
  bool HasNoti() const;
  static int64_t GetNextDay();  // seconds from the next midnight to now: negative

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  DayStamp day_;
};

}  // namespace Vastel
