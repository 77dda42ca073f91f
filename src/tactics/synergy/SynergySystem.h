#pragma once
#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class FactionBeast;
class FactionFuture;
class FactionImperial;
class FactionMorden;
class FactionRaider;
class UBase;

// Lets a unit's faction act when its moment comes.
class SynergySystem : public Component {
 public:
  Ref<FactionMorden> morden;
  Ref<FactionFuture> future;
  Ref<FactionRaider> raider;
  Ref<FactionImperial> imperial;
  Ref<FactionBeast> beast;

  void WhenStarted() override;
  void InitData();  // fixes the tiers for this battle
  void StartWave();
  void Apply(UBase* unit);
  void Stop();       // ends what the factions have begun
  int GetCrystal();  // what the Modern rockets add to a wave's crystals
};

}  // namespace Vastel
