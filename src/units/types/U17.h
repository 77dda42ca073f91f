#pragma once
#include "units/ClassUnits.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Plug, an electrician.
class U17Base : public EnergizeUnit<UBase> {};

// One bolt through all enemies in its way, weaker with each of them.
class U17Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;    // percent of ability power
  std::vector<float> reduceLevel;  // part of the damage for each further victim, negative
  float bulletSpeed = 18;          // world units a second
  Optional<PierceFrontBullet> bulletPrefab;

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
