/*
 * Throws a bullet at a random unit and strikes it on landing 0.7 seconds later, unless the unit
 * has gone by then.
 */
#include "enemies/types/E08.h"

#include "battle/flow/GameSpawn.h"
#include "combat/shots/TweenBullets.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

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
