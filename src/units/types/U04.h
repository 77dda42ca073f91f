#pragma once
#include "units/DroneCarrier.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Clonk, a guardsman with a bell.
class U04Base : public DroneCarrier {
 public:
  int strikerStunPercent = 0;
  void OnNormalAttack() override;
};

// Rings the target's head: damage and a stun.
class U04Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;            // percent of ability power
  float timeStun = 1, level5timeStun = 2;  // seconds
  Optional<Particles> effectAttack;        // template, on the target

  void Shot() override;
};

}  // namespace Vastel
