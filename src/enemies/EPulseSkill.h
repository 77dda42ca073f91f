#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class PEffect;

// A skill that lasts for a while and strikes again and again.
class EPulseSkill : public EAttackComponent {
 public:
  Optional<PEffect> attackEffect;        // while it lasts
  float percentDamage = 1;               // of ability power
  float duration = 2, deltaShot = 0.4f;  // seconds: of it all, between two strikes
  HitInfor hit;

  void Shot() override;
  void Unbinding() override;
  virtual void DeltaShot() = 0;  // one strike
  virtual void OnTimeOut() {}

 protected:
  void StopEffect();
  void CutShort() { durationCd.EndImmediate(); }

 private:
  Routine IEAttack();
  Countdowner durationCd, deltaShotCd;
};

}  // namespace Vastel
