#pragma once
#include "enemies/EThrowSkill.h"

namespace Vastel {

// Three-Eye Dart, the form of zone 4: three throws that swing out to the left and the right, each at a unit of its own.
class E_4_2SKill : public EThrowSkill {
 public:
  Optional<Particles> effectHit;  // template
  float flyTime = 0.6f;           // seconds

  void Shot() override;

 private:
  Routine FireBullet();
  void FindTarget(bool left);
  void Land(CharacterBase* victim);
};

}  // namespace Vastel
