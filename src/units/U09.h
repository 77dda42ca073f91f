#pragma once
#include "units/UAttackComponent.h"
#include "units/UBase.h"

namespace Vastel {

class ParabolBullet;

// Posy, who throws petals at enemies and cures at friends.
class U09Base : public UBase {
 public:
  void Died() override;
};

// Lobs a cure to the friend who needs it most; with the highest ability Posy takes one as well.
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
