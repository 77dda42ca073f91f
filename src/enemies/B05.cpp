/*
 * Raises evasion for a while and shocks the surrounding cells at intervals. `Shot` adds the
 * modifier and starts both countdowns, `IEAttack` advances them every frame, and `Calm` undoes the
 * effect and the modifier.
 */
#include "enemies/B05.h"

#include "combat/EffectPlayers.h"
#include "engine/Fields.h"
#include "enemies/EBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EStats.h"

namespace Vastel {

FIELDS(B05Skill, EAttackComponent, attackEffect, percentDamage, duration, deltaShot, evasion)

void B05Skill::Shot() {
  // `evasionGained` remembers a single modifier, so one left from an earlier cast must go before
  // it is overwritten, or it could not be removed.
  Calm();
  evasionGained = std::make_shared<StatModifier>(evasion, StatModType::PercentAdd);
  eBase->Stat->evasion.AddModifier(evasionGained);
  if (attackEffect) attackEffect->Play();
  durationCd.StartCd(duration);
  deltaShotCd.StartCd(deltaShot);
  Start(IEAttack());
}

Routine B05Skill::IEAttack() {
  while (durationCd.IsCd()) {
    durationCd.Cd();
    deltaShotCd.Cd();
    if (deltaShotCd.IsOut()) {
      DeltaShot();
      deltaShotCd.StartCd(deltaShot);
    }
    co_await NextFrame();
  }
  Calm();
}

void B05Skill::DeltaShot() {
  hitInfor.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, HitType::Skill);
  HitAround(eBase->Hit->PositionX, eBase->Hit->PositionY, hitInfor);
}

void B05Skill::Calm() {
  if (attackEffect) attackEffect->Stop();
  if (evasionGained) eBase->Stat->evasion.RemoveModifier(evasionGained);
  evasionGained = nullptr;
}

void B05Skill::Unbinding() {
  // Stopping the routine skips the `Calm` at its end, so it is called here.
  Calm();
  StopRoutines();
  EAttackComponent::Unbinding();
}

}  // namespace Vastel
