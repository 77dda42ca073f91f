#pragma once
#include "units/BarrierSkill.h"
#include "units/ClassUnits.h"

namespace Vastel {

// Bramble, a moose with a log.
class U20Base : public StrikerUnit<UBase> {};

// A heavy blow that leaves a barrier; with the highest ability also a shield against one hit.
class U20Skill : public BarrierSkill {
 public:
  std::vector<int> damageLevel;      // percent of ability power
  Optional<Particles> effectAttack;  // template, on the target

  void Shot() override;
};

}  // namespace Vastel
