#pragma once
#include <vector>

#include "data/ItemClaim.h"
#include "engine/content/Content.h"

namespace Vastel {

// A gift on the way through a zone: it pays once for passing a wave on one difficulty.
struct LevelProcessReward {
  std::vector<ItemClaim> reward;  // two
  int zone = 0;                   // from 0
  int diff = 0, wave = 0;
  bool comingSoon = false;  // announced, but not to be had yet
  bool claimed = false;

  bool ClaimableProgress() const;  // the player has come that far
  bool Claimable() const { return !claimed && !comingSoon && ClaimableProgress(); }
  void Claim();
};

// The gifts of all zones. They are saved with the profile.
class LevelProcessData : public DataAsset {
 public:
  static constexpr int kPerZone = 6;
  static constexpr float kStep = 0.167f;    // of the bar, for each gift
  std::vector<LevelProcessReward> rewards;  // zone after zone

  LevelProcessReward* GetData(int zone, int k);  // null for a zone without them
  float GetProcess(int zone);
  bool Claimable() const;
  bool Claimable(int zone, bool desc) const;  // in a zone before it, or else after it
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

}  // namespace Vastel
