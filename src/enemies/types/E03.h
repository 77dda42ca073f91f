#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

// Stomper's skill: a bullet that stuns its target.
class E03Skill : public ESkillAttackBase {
 public:
  float stunTime = 1;  // seconds
  void Shot() override;
};

// The same with a flash at its mouth, of Long Tongue, the form of zone 7.
class E_7_3Skill : public E03Skill {
 public:
  Optional<Particles> hitEffect;
  void Shot() override;
};

// Long Tongue's blow: the tongue shoots out as far as the target and strikes there.
class E_7_3Attack : public EAttackComponent {
 public:
  static constexpr float kTongue = 3.36f;  // its length at full size, world units
  Optional<SceneObject> tongue;
  HitInfor hit;

  void Initialize() override;
  void Shot() override;

 private:
  void Attack();
};

}  // namespace Vastel
