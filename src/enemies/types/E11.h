#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class PEffect;

// Crowned Slab, the form of zone 9: its blows flash.
class E9_11Attack : public EAttackNonBullet {
 public:
  Optional<PEffect> efAttack;
  void PlayEffect() override;
};

}  // namespace Vastel
