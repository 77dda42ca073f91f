#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// Dish calls a thunderbolt on a random enemy, which stuns it and sprays sparks on those around it.
class U14Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;                                  // percent of ability power
  float timeStun = 1;                                            // seconds
  int percentDamageAround = 40, percentDamageAroundLevel5 = 70;  // of the strike
  Optional<Particles> thunderEffect;                             // template

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
