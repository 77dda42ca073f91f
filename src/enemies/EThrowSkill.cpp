#include "enemies/EThrowSkill.h"

#include "combat/TweenBullets.h"
#include "engine/Fields.h"
#include "enemies/EBase.h"
#include "framework/PoolManager.h"

namespace Vastel {

FIELDS(EThrowSkill, EAttackComponent, bulletPrefab, percentDamage)

void EThrowSkill::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 3);
}

ParabolBullet* EThrowSkill::TakeBullet() { return Pool::Spawn(bulletPrefab, firePoint->Position()); }

void EThrowSkill::SetHitInfo() { hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type); }

void EThrowSkill::Strike(CharacterBase* victim) {
  victim->HitDam(hit);
  PlaySkillSound();
}

}  // namespace Vastel
