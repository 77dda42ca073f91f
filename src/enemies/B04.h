#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class PEffect;

// Iron Wheel's shot, which bursts on its target.
class B04Attack : public ESkillAttackBase {
 public:
  Optional<Particles> hitEffect;  // template

  void Shot() override;

 private:
  void PlayHitEffect();
};

// Its skill: a beam that burns all units in its way.
class B04Skill : public EAttackComponent {
 public:
  Optional<PEffect> attackEffect;
  float percentDamage = 1;                 // of ability power
  float duration = 2.4f, deltaShot = 0.4f;  // seconds: of the beam, between two burns
  float radius = 0.6f;                     // half its width, world units
  int maxDistance = 12;                    // world units
  HitInfor hit;

  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  Routine IEAttack();
  void Burn();
  void StopEffect();

  Countdowner durationCd, deltaCd;
};

}  // namespace Vastel
