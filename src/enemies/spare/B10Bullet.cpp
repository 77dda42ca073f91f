/*
 * Fires two waving bullets from the same point, with damage, causer and target supplied by the
 * caller.
 */
#include "enemies/spare/B10Bullet.h"

#include "battle/flow/GameSpawn.h"
#include "combat/shots/SinBullet.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(B10Bullet, Component, left, right)

void B10Bullet::Shot(SceneObject* firePoint, int atk, CharacterBase* causer, CharacterBase* target) {
  for (SinBullet* prefab : {left.get(), right.get()}) {
    SinBullet* flames = GameSpawn::Instance()->SpawnBullet<SinBullet>(prefab, firePoint->Position());
    // A flame that did not spawn is skipped, so the other can still leave.
    if (!flames) continue;
    flames->SetHitInfor(atk, causer, HitType::BaseEnemy);
    flames->SetTarget(target);
  }
}

}  // namespace Vastel
