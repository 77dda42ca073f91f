/*
 * A ranger whose skill sends one piercing arrow, with a greater arrow and a longer reach at the
 * highest ability. OnCreate prepares the pools from which Shot later takes its arrow and burst.
 */
#include "units/types/U01.h"

#include "combat/shots/FrontBullet.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(U01Base, UBase)
FIELDS(U01Skill, UAttackComponent, damageLevel, bulletSpeed, bulletPrefab, bulletPrefabLevel5, bulletEffect)

int U01Base::GetAttackRange() { return UBase::GetAttackRange() + (data->ability->IsMax() ? 1 : 0); }

void U01Skill::OnCreate() {
  Pool::RegisterPool(bulletPrefab, 5);
  if (bulletPrefabLevel5) Pool::RegisterPool(bulletPrefabLevel5, 3);
  if (bulletEffect) Pool::RegisterPool(bulletEffect, 3);
}

// Without a template for the great arrow the highest ability shoots the ordinary one. The synergy
// comes last, and only if an arrow really left.
void U01Skill::Shot() {
  if (!uBase->Target) return;
  ShowBurst(bulletEffect, firePoint->Position());
  PlaySkillSound();
  const bool great = IsMaxSkill() && bulletPrefabLevel5;
  if (!ShootThrough(great ? bulletPrefabLevel5 : bulletPrefab, SkillDamage(damageLevel), bulletSpeed)) return;
  if (GameRS::Ins()->Synergy->Modern.IsActive()) uBase->ApplySynergy();
}

}  // namespace Vastel
