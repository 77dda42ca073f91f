#pragma once
#include "combat/fighter/AttackLink.h"
#include "enemies/EAttackComponent.h"

namespace Vastel {

// An enemy's beam. It grows until it reaches its target, and goes over to the next one when that is lost.
class EAttackLink : public AttackLink<EAttackComponent> {
 public:
  void UpdateLine() override;

 protected:
  bool Lasts() const override { return durationCd.IsCd(); }
  void PlayTickSound() override { PlaySkillSound(); }
};

}  // namespace Vastel
