#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class PEffect;

// Slab's skill: a barrier on itself. Its forms of zones 7 and 9 differ in what is seen of it.
class E11Skill : public EAttackComponent {
 public:
  Optional<SceneObject> effect;  // while the barrier lasts
  float percentBuff = 1;         // of ability power

  void Shot() override;
  void Unbinding() override;

 private:
  void ShieldActive();
};

// Crowned Slab, the form of zone 9: its blows flash.
class E9_11Attack : public EAttackNonBullet {
 public:
  Optional<PEffect> efAttack;
  void PlayEffect() override;
};

}  // namespace Vastel
