#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

// Three Roots' skill: its roots hit and stun everyone around it.
class B01Skill : public EAttackAround {
 public:
  Optional<Particles> animFx;
  void Shot() override;
};

}  // namespace Vastel
