/*
 * Fires one piercing bolt and applies the unit's synergy; without a target neither happens.
 */
#include "units/types/U17.h"

#include "combat/shots/FrontBullet.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U17Base, UBase)
FIELDS(U17Skill, UAttackComponent, damageLevel, reduceLevel, bulletSpeed, bulletPrefab)

void U17Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U17Skill::Shot() {
  if (!uBase->Target) return;
  PlaySkillSound();
  // The loss for each victim is set on the bolt after its launch. The synergy follows even if no
  // bolt came.
  if (PierceFrontBullet* bolt = ShootThrough(bulletPrefab, SkillDamage(damageLevel), bulletSpeed))
    bolt->SetReducePercentDamage(AtLevel(reduceLevel));
  uBase->ApplySynergy();
}

}  // namespace Vastel
