#pragma once
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

// What a campaign battle pays, by zone and difficulty.
class CstLootCampaign : public DataAsset {
 public:
  using Ranges = std::vector<RangeIntValue>;  // by zone, from 0
  Ranges Coin, Star, Ability, RandomUnitN, RandomUnitR, RandomUnitSR, RandomUnitSSR, CollectionChip;
  std::vector<int> Diff;  // percent by Difficulty

  // Drawn anew at each call, for so many waves won.
  int GetCoin(int zone, int diff, int won) const;  // a multiple of 50
  int GetStar(int zone, int diff, int won) const { return GetAmount(Star, zone, diff, won); }
  int GetAbility(int zone, int diff, int won) const { return GetAmount(Ability, zone, diff, won); }
  int GetRandomN(int zone, int diff, int won) const { return GetAmount(RandomUnitN, zone, diff, won); }
  int GetRandomR(int zone, int diff, int won) const { return GetAmount(RandomUnitR, zone, diff, won); }
  int GetRandomSR(int zone, int diff, int won) const { return GetAmount(RandomUnitSR, zone, diff, won); }
  int GetRandomSSR(int zone, int diff, int won) const { return GetAmount(RandomUnitSSR, zone, diff, won); }
  int GetCollectionChip(int zone, int diff, int won) const { return GetAmount(CollectionChip, zone, diff, won); }

  // The range that is advertised for a full clear.
  std::string GetCoinDes(int zone, int diff) const;
  std::string GetStarDes(int zone, int diff) const { return GetDes(Star, zone, diff); }
  std::string GetAbilityDes(int zone, int diff) const { return GetDes(Ability, zone, diff); }
  std::string GetRandomNDes(int zone, int diff) const { return GetDes(RandomUnitN, zone, diff); }
  std::string GetRandomRDes(int zone, int diff) const { return GetDes(RandomUnitR, zone, diff); }
  std::string GetRandomSRDes(int zone, int diff) const { return GetDes(RandomUnitSR, zone, diff); }
  std::string GetRandomSSRDes(int zone, int diff) const;  // only its upper end
  std::string GetCollectionChipDes(int zone, int diff) const { return GetDes(CollectionChip, zone, diff); }

 private:
  int GetAmount(const Ranges& kind, int zone, int diff, int won) const;
  std::string GetDes(const Ranges& kind, int zone, int diff) const;
  int PercentOf(int diff) const;
};

}  // namespace Vastel
