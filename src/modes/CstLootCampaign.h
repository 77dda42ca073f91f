#pragma once
#include <string>
#include <vector>

#include "engine/Content.h"
#include "framework/RandomHelper.h"

namespace Vastel {

// What a campaign battle pays, by zone and difficulty.
class CstLootCampaign : public DataAsset {
 public:
  using Ranges = std::vector<RangeIntValue>;  // by zone, from 0
  Ranges Coin, Star, Ability, RandomUnitN, RandomUnitR, RandomUnitSR, RandomUnitSSR, CollectionChip;
  std::vector<int> Diff;  // percent by Difficulty

  // Drawn anew at each call, for so many waves won.
  int GetAmount(const Ranges& kind, int zone, int diff, int wavesWon) const;
  int GetCoin(int zone, int diff, int wavesWon) const;  // a multiple of 50
  // The range that is advertised for a full clear.
  std::string GetDes(const Ranges& kind, int zone, int diff) const;
  std::string GetCoinDes(int zone, int diff) const;
  std::string GetRandomSSRDes(int zone, int diff) const;  // only its upper end

 private:
  int PercentOf(int diff) const;
};

}  // namespace Vastel
