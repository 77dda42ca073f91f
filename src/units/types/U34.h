#pragma once
#include "units/BarrierSkill.h"
#include "units/types/U33.h"

namespace Vastel {

// Dome's bite. It is special like Ribby's slap, but only by chance.
class U34Attack : public U33Attack {
 public:
  std::vector<int> percentSingleDamage{51};  // one more than the chance in percent, by ability level

 protected:
  bool StrikesSpecial() override;
};

// A barrier, or with the highest ability a shield against one hit, and for a while its bites may be special.
class U34Skill : public BarrierSkill {
 public:
  float duration = 4;  // seconds

  void Shot() override;
};

}  // namespace Vastel
