#pragma once
#include <memory>

#include "enemies/EAttackComponent.h"

namespace Vastel {

class PEffect;
struct StatModifier;

// Volt Eel's skill: hard to hit for a while, it shocks the units around it again and again. A stun ends the shocks, but
// it stays hard to hit.
class B05Skill : public EAttackComponent {
 public:
  Optional<PEffect> attackEffect;
  float percentDamage = 1;                  // of ability power
  float duration = 2.4f, deltaShot = 0.4f;  // seconds: of it all, between two shocks
  float evasion = 0.5f;                     // part of its evasion that it gains
  HitInfor hitInfor;

  void Shot() override;
  void Unbinding() override;

 private:
  Routine IEAttack();
  void DeltaShot();
  void Calm();

  Countdowner durationCd, deltaShotCd;
  std::shared_ptr<StatModifier> evasionGained;  // while it is on the stat
};

}  // namespace Vastel
