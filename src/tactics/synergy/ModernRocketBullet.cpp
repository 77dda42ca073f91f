#include "tactics/synergy/ModernRocketBullet.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(ModernRocketBullet, Component, destroyEffect, curve)

void ModernRocketBullet::Shot1(Vec2 target, float time, Callback<> onCompleted, bool left) {
  constexpr float kBow = 1.5f;  // world units beside the straight way
  onCompleted_ = onCompleted;
  const Vec2 start = object->Position(), way = (target - start).Normalized();
  const Vec2 aside = Vec2{-way.y, way.x} * (left ? kBow : -kBow);
  const Vec2 bend = Vec2{(start.x + target.x) / 2, (3 * target.y + 2 * start.y) / 5} + aside;
  MoveAlong(object, {bend, target}, time, /*turn=*/true).With(curve).Then({this, &ModernRocketBullet::Arrive});
}

// The hit comes last: it may end the battle, and all pools with it.
void ModernRocketBullet::Arrive() {
  const Callback<> hit = onCompleted_;
  GameSpawn::Instance()->SpawnEffectExplosion(destroyEffect, object->Position());
  Pool::Recycle(this);
  hit();
}

}  // namespace Vastel
