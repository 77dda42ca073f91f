/*
 * Gives throwing skills a pooled projectile, a prepared hit and the strike on landing.
 */
#include "enemies/EThrowSkill.h"

#include "combat/shots/TweenBullets.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(EThrowSkill, EAttackComponent, bulletPrefab, percentDamage)

void EThrowSkill::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 3);
}

ParabolBullet* EThrowSkill::TakeBullet() { return Pool::Spawn(bulletPrefab, firePoint->Position()); }

// Has to run before Strike, which uses the stored hit: ability power gained after this call does
// not count.
void EThrowSkill::SetHitInfo() { hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type); }

void EThrowSkill::Strike(CharacterBase* victim) {
  victim->HitDam(hit);
  PlaySkillSound();
}

}  // namespace Vastel
