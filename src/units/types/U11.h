#pragma once
#include "units/ClassUnits.h"
#include "units/RaiderBase.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Chop, a cook with a huge cleaver.
class U11Base : public StrikerUnit<RaiderBase> {};

// One wide slash over the cells ahead. With the highest ability whom it hits strikes weaker for a while.
class U11Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;     // percent of ability power
  float percentAtk = -0.2f;         // part of the victims' attack
  Optional<Particles> ef, warning;  // on the unit: the slash, and what announces it

  void OnStartPlayAnim() override;
  void Shot() override;

 private:
  void Weaken(CharacterBase* victim);
  std::shared_ptr<StatModifier> weaker;  // on each victim once for each time
  HitInfor hitInfor;
};

}  // namespace Vastel
