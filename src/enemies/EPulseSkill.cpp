/*
 * Runs a timed skill as a routine that strikes at intervals until its duration is out, leaving the
 * strike itself to the subclass.
 */
#include "enemies/EPulseSkill.h"

#include "combat/effects/EffectPlayers.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EPulseSkill, EAttackComponent, attackEffect, percentDamage, duration, deltaShot)

void EPulseSkill::Shot() {
  if (attackEffect) attackEffect->Play();
  durationCd.StartCd(duration);
  deltaShotCd.StartCd(deltaShot);
  Start(IEAttack());
}

// The first strike comes one deltaShot after the start. CutShort also leads to OnTimeOut, on the
// routine's next pass, whereas Unbinding stops the routine before it gets there.
Routine EPulseSkill::IEAttack() {
  while (durationCd.IsCd()) {
    durationCd.Cd();
    deltaShotCd.Cd();
    if (deltaShotCd.IsOut()) {
      DeltaShot();
      deltaShotCd.StartCd(deltaShot);
    }
    co_await NextFrame();
  }
  OnTimeOut();
}

void EPulseSkill::StopEffect() {
  if (attackEffect) attackEffect->Stop();
}

void EPulseSkill::Unbinding() {
  StopEffect();
  StopRoutines();
  EAttackComponent::Unbinding();
}

}  // namespace Vastel
