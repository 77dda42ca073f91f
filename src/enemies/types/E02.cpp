/*
 * Throws three bullets at random units in quick succession and strikes each victim when its bullet
 * lands, provided it still exists.
 */
#include "enemies/types/E02.h"

#include "battle/flow/GameSpawn.h"
#include "combat/shots/TweenBullets.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(E_4_2SKill, EThrowSkill, effectHit, flyTime)

void E_4_2SKill::Shot() { Start(FireBullet()); }

Routine E_4_2SKill::FireBullet() {
  // The throws leave at 0, 0.05 and 0.1 seconds and swing left, right, left.
  FindTarget(/*left=*/true);
  for (bool left : {false, true}) {
    co_await Wait(0.05f);
    FindTarget(left);
  }
}

void E_4_2SKill::FindTarget(bool left) {
  LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomUnitUsing();
  if (!victim) return;
  // The callback holds a LifeRef, so Land can tell when the unit has gone during the flight.
  TakeBullet()->U42Shot(victim->object, flyTime, {this, [this, victim] { Land(victim); }}, left);
}

void E_4_2SKill::Land(CharacterBase* victim) {
  if (!victim) return;
  ShowBurst(effectHit, victim->object->Position());
  SetHitInfo();
  Strike(victim);
}

}  // namespace Vastel
