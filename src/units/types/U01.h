#pragma once
#include "units/ClassUnits.h"
#include "units/UAttackComponent.h"

namespace Vastel {

class PierceFrontBullet;

// Pip, a kid with a bow. With the highest ability its arrows reach one cell farther.
class U01Base : public RangerUnit {
 public:
  int GetAttackRange() override;
};

// One great arrow that flies straight through every enemy in its way.
class U01Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power
  float bulletSpeed = 18;        // world units a second
  Optional<PierceFrontBullet> bulletPrefab, bulletPrefabLevel5;
  Optional<Particles> bulletEffect;  // template, at the bow

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
