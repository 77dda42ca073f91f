/*
 * Flies a homing shot in fixed steps and grows a ring with a tween. Shoot sets velocity, target
 * and homing time, and EachStep carries the shot straight on until Active lets it search and
 * steer. Search and steering share the target, and the homing time runs down only in steps that
 * steer.
 */
#include "combat/spare/MissileBullet.h"

#include "combat/fighter/CharacterBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"
#include "framework/spare/BorderHelper.h"
#include "framework/spare/EngineHelper.h"

namespace Vastel {

FIELDS(MissileBullet, BulletBase, turn, timeHoming, hitEffect, trail)
FIELDS(RoundBullet, BulletBase, unitRange)

// ---- MissileBullet

void MissileBullet::Initalize() {
  BulletBase::Initalize();
  active = false;
  if (trail) trail->SetActive(false);
}

void MissileBullet::Shoot(float newSpeed, CharacterBase* newTarget, Vec2 direction, float newAcceler,
                          bool findNextTarget) {
  constexpr float kStraightDown = 2;  // degrees
  target = newTarget;
  speed = newSpeed;
  acceler = newAcceler;
  canFindTarget = findNextTarget;
  if (std::abs(SignedAngle(direction, {0, -1})) < kStraightDown) direction = EngineHelper::Down;
  object->SetRotation(SignedAngle({0, 1}, direction));
  velocity = direction.Normalized() * speed;
  isHoming = true;
  countdownHoming = timeHoming;
}

void MissileBullet::Active() {
  active = true;
  if (trail) trail->SetActive(true);
}

void MissileBullet::EachStep() {
  object->SetPosition(object->Position() + velocity * Time::kStep);
  if (!active) return;
  // If the search finds nobody, the target stays as it was and the next step searches again.
  if (canFindTarget && !(target && target->object->IsActive())) FindNewTarget();
  if (target && isHoming && countdownHoming > 0) {
    Vec2 up = object->Up(), way = target->object->Position() - object->Position();
    // The cross product is how far the target lies beside the up axis, positive on the left. With
    // up (0, 1) and way (-2, 5) it is 2, so a turn of 50 gives 100 degrees a second. A target
    // straight behind gives 0 and no turn.
    object->local.rotation += (up.x * way.y - up.y * way.x) * turn * Time::kStep;
    velocity = object->Up() * speed;
    speed += acceler * Time::kStep;
    countdownHoming -= Time::kStep;
  }
}

void MissileBullet::FindNewTarget() {
  constexpr float kWidth = 15, kReach = 20;
  static std::vector<Collider*> found;
  Vec2 from = object->Position();
  Triggers::AlongCircle(from, from + object->Up() * kReach, kWidth, found);
  for (Collider* other : found) {
    // The first match in the list wins; distances aren't compared.
    if (!HasTag(other->object, TargetType::Enemy) || BorderHelper::IsOutBound(other->object->Position())) continue;
    target = other->Get<CharacterBase>();
    return;
  }
}

void MissileBullet::DestroyWithEffect() {
  Vec2 position = object->Position();
  Destroy();
  ShowBurst(hitEffect, position);
}

// ---- RoundBullet

void RoundBullet::Initalize() {
  BulletBase::Initalize();
  object->local.scale = {};
}

void RoundBullet::Shoot(float speedTime, const Curve& ease) {
  // speedTime is a duration: the ring reaches unitRange when it ends, and is destroyed then.
  engine::Scale(object, unitRange, speedTime).With(ease).Then(Callback<>(this, &RoundBullet::Destroy));
}

}  // namespace Vastel
