/*
 * Shoots a bullet at the target and gives its spread the same damage as its direct hit. The cast
 * relies on `spreadBullet` being a `SpreadFrontBullet`.
 */
#include "enemies/B03.h"

#include "combat/FrontBullet.h"
#include "engine/Fields.h"
#include "enemies/EBase.h"

namespace Vastel {

FIELDS(B03Skill, ESkillAttackBase, spreadBullet)

void B03Skill::Shot() {
  if (!eBase->HasTarget()) return;
  const int damage = Part(percentDamage, eBase->GetDamage());
  if (auto* bone = static_cast<SpreadFrontBullet*>(ShootAtTarget(spreadBullet, damage, HitType::BaseEnemy)))
    bone->SetDamageSpread(damage);
}

}  // namespace Vastel
