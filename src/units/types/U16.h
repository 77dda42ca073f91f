#pragma once
#include "units/UAttackComponent.h"
#include "units/UBase.h"

namespace Vastel {

// A chick that Henna called. It has its numbers from her and does not come back after its death.
class U16ChildBase : public UBase {
 public:
  void SetData(int attack, int hp);
  void Revive();  // with full health
  void Died() override;
};

// Peep hops, and the landing hurts and stuns everyone around.
class U16Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;               // percent of ability power
  float timeStun = 1, timeStunLevel5 = 1.5f;  // seconds
  Optional<Particles> effect;                 // on the unit

  bool CheckTargetDied() override { return false; }
  void Shot() override;
};

}  // namespace Vastel
