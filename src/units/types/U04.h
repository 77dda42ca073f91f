#pragma once
#include "units/ClassUnits.h"
#include "units/DroneCarrier.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Clonk, a guardsman with a bell.
class U04Base : public StrikerUnit<DroneCarrier> {};

// Rings the target's head: damage and a stun.
class U04Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;            // percent of ability power
  float timeStun = 1, level5timeStun = 2;  // seconds
  Optional<Particles> effectAttack;        // template, on the target

  void Shot() override;
};

}  // namespace Vastel
