#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

class DropBullet;

// Brass punches with both fists at once.
class U28AttackBase : public UAttackBaseNonBullet {
 public:
  Optional<Particles> p1, p2;  // templates: of the first punch, of the others
  int attackCount = 2;

  void TakeHit() override;

 private:
  Routine Punch(int index);
};

// A shield that swallows a few hits and heals when it breaks. With the highest ability a friend gets one too.
class U28Skill : public UAttackComponent {
 public:
  std::vector<int> shieldTurn;  // hits
  std::vector<int> HealHp;      // percent of ability power
  Optional<DropBullet> bullet;  // the friend's shield on its way

  void OnCreate() override;
  void Shot() override;

 private:
  void AttackOnMaxLevel();
  void Protect(UBase* unit);
};

}  // namespace Vastel
