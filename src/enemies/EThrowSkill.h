#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class ParabolBullet;

// A skill that throws something. The thing itself hurts nobody: the skill strikes where it lands.
class EThrowSkill : public EAttackComponent {
 public:
  Optional<ParabolBullet> bulletPrefab;
  float percentDamage = 1;  // of ability power
  HitInfor hit;

  void OnCreate() override;

 protected:
  ParabolBullet* TakeBullet();  // at the fire point
  void SetHitInfo();            // as strong as the thrower is now
  void Strike(CharacterBase* victim);
};

}  // namespace Vastel
