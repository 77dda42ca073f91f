#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// A skill that calls small fighters, whose numbers are parts of its unit's own.
class SummonSkill : public UAttackComponent {
 public:
  int damageBase = 0, hpBase = 0;                 // percent of the unit's attack and max HP
  std::vector<int> damageMoreLevel, hpMoreLevel;  // percent of its ability power, on top of them
  Optional<Particles> spawnEffect;                // on the unit

 protected:
  int ChildAttack() const;
  int ChildHp() const;
  void ShowCall();
};

}  // namespace Vastel
