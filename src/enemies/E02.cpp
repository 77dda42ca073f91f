/*
 * Throws three bullets in quick succession, on alternating sides, each at a random unit chosen at
 * that moment. All three share the hit that `Shot` sets up once.
 */
#include "enemies/E02.h"

#include "battle/GameSpawn.h"
#include "combat/TweenBullets.h"
#include "engine/Fields.h"
#include "engine/Visuals.h"

namespace Vastel {

FIELDS(E_4_2SKill, EThrowSkill, effectHit, flyTime)

void E_4_2SKill::Shot() {
  SetHitInfo();
  Start(FireBullet());
}

Routine E_4_2SKill::FireBullet() {
  for (bool left : {true, false, true}) {
    ThrowAtAnyone(left);
    co_await Wait(0.05f);
  }
}

void E_4_2SKill::ThrowAtAnyone(bool left) {
  LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomUnitUsing();
  if (!victim) return;
  // The callback holds a `LifeRef`, so that `Land` can find it null and do nothing if the unit is
  // gone before the bullet arrives.
  TakeBullet()->U42Shot(victim->object, flyTime, {this, [this, victim] { Land(victim); }}, left);
}

void E_4_2SKill::Land(CharacterBase* victim) {
  if (!victim) return;
  ShowBurst(effectHit, victim->object->Position());
  Strike(victim);
}

}  // namespace Vastel
