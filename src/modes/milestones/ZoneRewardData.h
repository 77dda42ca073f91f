#pragma once
#include <string>
#include <vector>

#include "data/ItemClaim.h"
#include "data/zones/ZoneData.h"

namespace Vastel {

// A milestone of the campaign: it pays once for passing a wave of a zone on one difficulty.
struct ZoneRewardItemData {
  std::vector<ItemClaim> rewards;
  int zoneUnlock = 1;  // from 1
  int waveHightestToUnlocked = 0;
  ZoneRewardMode mode = ZoneRewardMode::Easy;  // of the list that holds it
  bool claimed = false;

  bool IsTechcore() const;  // its first reward is a point for the tech core
  bool CheckUnlockedStatus() const;
  bool Claimable() const { return !claimed && CheckUnlockedStatus(); }
  bool Claim();  // answers whether it paid
  std::string GetDescription() const;
  std::string GetMiles() const { return Fmt("{0}-{1}", zoneUnlock, waveHightestToUnlocked); }
};

// All milestones. The tech core's points follow from those that are claimed.
class ZoneRewardData : public Data {
 public:
  using List = std::vector<ZoneRewardItemData>;  // the nearest first; never reorder: the save stores them by place
  List easyData, normalData, hardData;

  List& Of(ZoneRewardMode mode);
  bool HasNoti(ZoneRewardMode mode);  // one of them can be claimed
  bool HasNoti();

  void WhenLoaded() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
