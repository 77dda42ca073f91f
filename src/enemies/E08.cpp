/*
 * Throws one bullet at a random unit, whatever the enemy's own target is. The damage is dealt on
 * landing, and dropped if the unit is gone by then.
 */
#include "enemies/E08.h"

#include "battle/GameSpawn.h"
#include "combat/TweenBullets.h"
#include "engine/Fields.h"
#include "enemies/EBase.h"

namespace Vastel {

FIELDS(E08Skill, EThrowSkill)

void E08Skill::Shot() {
  LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomUnitUsing(eBase->isFake);
  if (!victim) return;
  SetHitInfo();
  auto land = [this, victim] {
    if (victim) Strike(victim);
  };
  TakeBullet()->Shot(victim->object, 0.7f, {this, land});
}

}  // namespace Vastel
