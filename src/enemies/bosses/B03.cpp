/*
 * Fires one bullet whose direct hit and spread deal the same damage, a share of the boss's attack
 * damage and not of its ability power.
 */
#include "enemies/bosses/B03.h"

#include "combat/shots/FrontBullet.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(B03Skill, ESkillAttackBase, spreadBullet)

void B03Skill::Shot() {
  if (!eBase->HasTarget()) return;
  const int damage = Part(percentDamage, eBase->GetDamage());
  if (auto* bone = static_cast<SpreadFrontBullet*>(ShootAtTarget(spreadBullet, damage, HitType::BaseEnemy)))
    bone->SetDamageSpread(damage);
}

}  // namespace Vastel
