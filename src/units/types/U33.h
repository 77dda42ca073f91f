#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// Ribby's slap. A special one lands on each enemy beside the target, and each time on the target too. It misses a lone
// target.
class U33Attack : public UAttackBaseNonBullet {
 public:
  Optional<SceneObject> special;       // shown while its strikes are special
  Optional<Particles> specialEffect;   // template, on each enemy beside the target
  std::vector<int> specialLevel{100};  // percent of a usual blow, by ability level
  bool isSpecialAttack = false;

  void Shot() override;
  void Unbinding() override;
  void SetSpecialAttack(bool status);
  void BeSpecialFor(float seconds) { StartLasting(Special(seconds)); }

 protected:
  virtual bool StrikesSpecial() { return isSpecialAttack; }

 private:
  Routine Special(float seconds);
};

// For a while all its slaps are special.
class U33Skill : public UAttackBaseNonBullet {
 public:
  float duration = 4;  // seconds

  void Shot() override;
};

}  // namespace Vastel
