/*
 * Hides its unit for five seconds while a timer sets off strikes. Each strike draws its enemy
 * anew, so the same one may be hit twice in a row. Hide switches unit and cloud together.
 */
#include "units/types/U32.h"

#include "battle/flow/GameSpawn.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U32Skill, UAttackBaseNonBullet, damageLevel, pEffect, thunderEffect)

void U32Skill::OnCreate() { Pool::RegisterPool(thunderEffect, 3); }

Routine U32Skill::IStorm() {
  constexpr float kDuration = 5;  // seconds
  Hide(/*inCloud=*/true);
  ticks.Start(kDuration, IsMaxSkill() ? 0.1f : 0.3f);
  while (ticks.Lasts()) {
    co_await NextFrame();
    if (ticks.Advance()) Strike();
  }
  Hide(/*inCloud=*/false);
}

void U32Skill::Strike() {
  CharacterBase* victim = GameSpawn::Instance()->GetRandomEnemy(uBase->isFake);
  // With no enemy to strike, the tick passes without sound or flash and the storm goes on.
  if (!victim) return;
  PlaySkillSound();
  ShowBurst(thunderEffect, victim->object->Position());
  hit.SetInfo(SkillDamage(damageLevel, percentDamage), uBase, HitType::Skill);
  victim->HitDam(hit);
}

void U32Skill::Unbinding() {
  UAttackBaseNonBullet::Unbinding();
  // Shows the unit again if the storm ends before its last line.
  Hide(/*inCloud=*/false);
}

void U32Skill::Hide(bool inCloud) {
  uBase->SetHidden(inCloud);
  if (pEffect) pEffect->SetActive(inCloud);
}

}  // namespace Vastel
