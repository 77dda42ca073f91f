#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

class ParabolBullet;

// Posy lobs a cure to the friend who needs it most; with the highest ability Posy takes one as well.
class U09Skill : public UAttackComponent {
 public:
  std::vector<int> healLevel;  // percent of ability power
  float flyTime = 0.5f;        // seconds
  Optional<ParabolBullet> bulletPrefab;

  void OnCreate() override;
  void Shot() override;

 private:
  void Heal(CharacterBase* patient);
};

}  // namespace Vastel
