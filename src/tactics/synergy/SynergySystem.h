#pragma once
#include "framework/core/Singleton.h"

namespace Vastel {

class UBase;

// Lets a unit's faction act when its moment comes. For now no faction does.
class SynergySystem : public Component {
 public:
  void InitData() {}
  void StartWave() {}
  void Apply(UBase* unit) {}
  int GetCrystal() { return 0; }  // what the Modern rockets add to a wave's crystals
};

}  // namespace Vastel
