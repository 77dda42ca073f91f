/*
 * Shoots one bullet at the target, measured by ability power instead of the base class's attack
 * damage.
 */
#include "enemies/B02.h"

#include "combat/FrontBullet.h"
#include "engine/Fields.h"
#include "enemies/EBase.h"

namespace Vastel {

FIELDS(B02Skill, ESkillAttackBase)

void B02Skill::Shot() {
  if (!eBase->HasTarget()) return;
  PlaySkillSound();
  ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetAp()), type);
}

}  // namespace Vastel
