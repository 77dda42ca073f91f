/*
 * Fires one bullet at the current target, worth a share of the boss's ability power; without a
 * target nothing happens.
 */
#include "enemies/bosses/B02.h"

#include "combat/shots/FrontBullet.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(B02Skill, ESkillAttackBase)

void B02Skill::Shot() {
  if (!eBase->HasTarget()) return;
  PlaySkillSound();
  ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetAp()), type);
}

}  // namespace Vastel
