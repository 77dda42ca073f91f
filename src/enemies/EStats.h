#pragma once
#include "combat/fighter/CharacterStats.h"

namespace Vastel {

class EBase;
struct FighterInfoData;

// An enemy's numbers: from its record, the zone and its rank.
class EStats : public CharacterStats {
 public:
  EBase* eBase = nullptr;

  void Preload() override;
  void InitStat() override;
  static float GetZoneMulti();  // of the mode and zone being fought

 protected:
  // `growth` is how often the record's growth counts, `rank` the factor of the rank.
  void Derive(const FighterInfoData& info, float growth, float rank);
};

}  // namespace Vastel
