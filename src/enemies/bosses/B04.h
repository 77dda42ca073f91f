#pragma once
#include "enemies/EPulseSkill.h"

namespace Vastel {

// Iron Wheel's shot, which bursts on its target.
class B04Attack : public ESkillAttackBase {
 public:
  Optional<Particles> hitEffect;  // template

  void Shot() override;

 private:
  void PlayHitEffect();
};

// Its skill: a beam that burns all units in its way.
class B04Skill : public EPulseSkill {
 public:
  float radius = 0.6f;   // half its width, world units
  int maxDistance = 12;  // world units

  void Shot() override;
  void EndAttack() override;
  void DeltaShot() override;
};

}  // namespace Vastel
