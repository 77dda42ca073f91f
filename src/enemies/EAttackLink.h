#pragma once
#include "combat/AttackLink.h"
#include "enemies/EAttackComponent.h"

namespace Vastel {

// An enemy's beam. It grows until it reaches its target.
class EAttackLink : public AttackLink<EAttackComponent> {
 public:
  void UpdateLine() override;

 protected:
  void PlayTickSound() override { PlaySkillSound(); }
};

}  // namespace Vastel
