/*
 * Takes a shot from its start through its touches to its return to the pool. A touch first meets
 * the border test, then the tag test and Strikes, and what passes goes to Hit, which deals the
 * damage and ends the shot. Destroy tells the listeners where it ended before RemoveMe clears them
 * and gives the shot back.
 */
#include "combat/shots/BulletBase.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(BulletBase, Component, targetTypes, bulletType, sprite, myTrail, isBlocked)

void BulletBase::WhenCreated() { HitCollider = Get<Collider>(); }

void BulletBase::Initalize() {
  isHitted = isDestroyed = false;
  HitCollider->SetEnabled(true);
  onDestroy.Clear();
  if (!myTrail) return;
  // The trail is emptied first, or a reused shot would still show the one from its last flight.
  myTrail->Stop(/*clear=*/true);
  myTrail->Play();
}

void BulletBase::TouchBegins(Collider& other) {
  if (HasTag(other.object, TargetType::Border)) return Destroy();
  if (other.object->tag != object->tag && Strikes(other)) Hit(other);
}

bool BulletBase::Strikes(const Collider& other) const {
  if (isBlocked) return !targetTypes.empty() && HasTag(other.object, targetTypes.front());
  return target && other.object == target->object;
}

bool BulletBase::StrikesAll(const Collider& other, TargetType except) const {
  if (HasTag(other.object, except)) return false;
  // For a fake causer targetTypes plays no part: what counts is a unit that is not fake itself.
  if (hitInfor.causer && hitInfor.causer->isFake) {
    auto* unit = other.Get<UBase>();
    return unit && !unit->isFake && HasTag(other.object, TargetType::Unit);
  }
  return std::ranges::any_of(targetTypes, [&](TargetType type) { return HasTag(other.object, type); });
}

void BulletBase::Hit(Collider& other) {
  auto* victim = other.Get<IHitbox>();
  if (!victim) return;
  isHitted = true;
  // Closed before the blow, so that this shot strikes no second body.
  HitCollider->SetEnabled(false);
  victim->TakeHit(hitInfor, object->Position());
  DestroyWithEffect();
}

void BulletBase::Destroy() {
  if (isDestroyed) return;
  // Set before the listeners run: one that calls Destroy again returns at once, and the shot is
  // not removed twice.
  isDestroyed = true;
  onDestroy(object->Position());
  RemoveMe();
}

void BulletBase::RemoveMe() {
  onDestroy.Clear();
  GameSpawn::Instance()->RemoveBullet(this);
}

IStats BulletBase::GetStat(int dam, int crit, int critDamage) {
  return {IntStat(dam), IntStat(crit), IntStat(critDamage), FloatStat(), FloatStat()};
}

void BulletBase::SetTarget(CharacterBase* victim) { target = victim; }

void BulletBase::SetAlpha(float alpha) {
  if (sprite) sprite->color.a = alpha;
}

void ShowBurst(Particles* effect, Vec2 position) { GameSpawn::Instance()->SpawnEffectExplosion(effect, position); }

}  // namespace Vastel
