#include "combat/shots/FrontBullet.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"

namespace Vastel {

FIELDS(FrontBullet, BulletBase, muzzleEffect, destroyEffect)
FIELDS(PierceFrontBullet, FrontBullet, blockTypes, hitEffect)
FIELDS(SpreadFrontBullet, FrontBullet, explosion)
FIELDS(StunFrontBullet, FrontBullet, explosion, stunTime, attackable)

// ---- FrontBullet

void FrontBullet::Initalize() {
  BulletBase::Initalize();
  actionOnCompleted = nullptr;
}

void FrontBullet::Shoot(float newSpeed, Vec2 newDirection, float acceleration, BulletType type) {
  speed = newSpeed;
  accelerationSpeed = acceleration == 0 ? speed * 0.5f : acceleration;
  bulletType = type;
  Face(newDirection.Normalized());
  ShowBurst(muzzleEffect, object->Position());
}

// The container of all shots lies at the origin of the world, so that their own places are places in the world.
void FrontBullet::EachStep() {
  speed += accelerationSpeed * Time::kStep;
  if (bulletType == BulletType::Directional) {
    if (!target || !target->object->IsActive()) return Destroy();
    Steer(target->object->Position());
  }
  object->local.position += direction * (speed * Time::kStep);
}

// Most shots already fly at their target, and finding an angle is what costs most.
void FrontBullet::Steer(Vec2 to) {
  constexpr float kClose = 1e-3f;  // what it may miss by, as a part of the distance
  Vec2 way = to - object->local.position;
  float aside = direction.x * way.y - direction.y * way.x;
  if (Dot(direction, way) <= 0 || aside * aside > kClose * kClose * way.LengthSquared()) Face(way.Normalized());
}

void FrontBullet::Face(Vec2 newDirection) {
  direction = newDirection;
  object->local.rotation = SignedAngle({0, 1}, direction);
}

void FrontBullet::Hit(Collider& other) {
  BulletBase::Hit(other);
  if (isHitted) actionOnCompleted();
}

void FrontBullet::DestroyWithEffect() {
  Vec2 position = object->Position();
  Destroy();
  ShowBurst(destroyEffect, position);
}

void FrontBullet::ChangeSpritePosition(Vec2 offset) {
  if (sprite) sprite->object->local.position = offset;
}

// ---- PierceFrontBullet

void PierceFrontBullet::Initalize() {
  FrontBullet::Initalize();
  piercingTime = 0;
  reducePiercingPercent = 0;
  SetAlpha(1);
}

void PierceFrontBullet::Hit(Collider& other) {
  auto* victim = other.Get<IHitbox>();
  if (!victim) return;
  if (++piercingTime > 1) Weaken();
  Vec2 where = other.object->Position();
  victim->TakeHit(hitInfor, object->Position());
  ShowBurst(hitEffect, where);
}

void PierceFrontBullet::Weaken() {
  if (piercingTime == 2) damage.SetBaseValue(hitInfor.Damage(), /*reset=*/true);
  loss->Value = reducePiercingPercent;
  damage.AddModifier(loss);
  hitInfor.stat.Damage.SetBaseValue(damage.Value(), /*reset=*/true);
}

// ---- SpreadFrontBullet

void SpreadFrontBullet::SetDamageSpread(int damage) { hitSpread.SetInfo(damage, hitInfor.HitType); }

// The blow may end its victim, which then lies in its pool: its place is taken before.
void SpreadFrontBullet::Hit(Collider& other) {
  auto* body = other.Get<CharacterHitBox>();
  BackgroundHitBox* cell = body ? BoardController::Instance()->Cell(body->PositionX, body->PositionY) : nullptr;
  Vec2 where = other.object->Position();
  if (auto* victim = other.Get<IHitbox>()) victim->TakeHit(hitInfor, object->Position());
  if (!body) return;  // a shield: it flies on
  if (cell)
    for (BackgroundHitBox* neighbour : cell->Edge)
      if (neighbour->CanGetUnit()) neighbour->HitU(hitSpread);
  DestroyWithEffect(where);
}

void SpreadFrontBullet::DestroyWithEffect(Vec2 where) {
  ShowBurst(explosion, where);
  FrontBullet::DestroyWithEffect();
}

// ---- StunFrontBullet

void StunFrontBullet::SetStunInfo(float time, bool hurts) {
  stunTime = time;
  attackable = hurts;
}

void StunFrontBullet::Hit(Collider& other) {
  if (auto* victim = other.Get<CharacterBase>()) victim->AddStatusEffect(StatusEffectType::Stun1, stunTime, 1, 0);
  if (attackable) BulletBase::Hit(other);
}

void StunFrontBullet::Destroy() {
  if (!isDestroyed) ShowBurst(explosion, object->Position());
  FrontBullet::Destroy();
}

}  // namespace Vastel
