/*
 * Runs two kinds of area damage that strike through trigger touches and pass their hitInfor to
 * whatever hitbox they meet. A circling shot leaves its motion to a tween animation and hurts on
 * touch. A blast is set up by chained setters, then Explosioning opens its collider and starts the
 * countdown that EachFrame runs down. When it is over, the collider closes, the callback gets the
 * place and the blast is despawned.
 */
#include "combat/shots/AreaObjects.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/frames/Transitions.h"

namespace Vastel {

FIELDS(FlyAroundBullet, Component, tweenAnimation)
FIELDS(Explosioner, Component, targetTypes, explosion, lifeTime)

// ---- FlyAroundBullet

void FlyAroundBullet::SetDuration(float seconds) {
  if (!tweenAnimation) return;
  for (TweenTransition& transition : tweenAnimation->transitions) transition.duration = seconds;
}

void FlyAroundBullet::Play() {
  if (tweenAnimation) tweenAnimation->Play();
}

// Pauses the tweens where they stand, while Remove stops the whole animation.
void FlyAroundBullet::Stop() {
  if (!tweenAnimation) return;
  for (TweenTransition& transition : tweenAnimation->transitions) transition.tween.SetPaused(true);
}

void FlyAroundBullet::Remove() {
  if (tweenAnimation) tweenAnimation->Stop();
}

void FlyAroundBullet::TouchBegins(Collider& other) {
  if (HasTag(other.object, TargetType::Enemy)) Hit(other);
}

void FlyAroundBullet::Hit(Collider& other) {
  if (auto* victim = other.Get<IHitbox>()) victim->TakeHit(hitInfor, object->Position());
}

// ---- Explosioner

Explosioner* Explosioner::SetHitInfor(int damage, CharacterBase* causer, HitType type) {
  hitInfor.SetInfo(damage, causer, type);
  return this;
}

Explosioner* Explosioner::SetRadius(float radius) {
  object->local.scale = {radius, radius};
  return this;
}

Explosioner* Explosioner::SetRadiusEffect(float radius) {
  std::vector<Particles*> effects;
  object->CollectInChildren(effects);
  // Scales the present size and takes y for both axes: (1, 0.5) with radius 3 becomes (1.5, 1.5).
  for (Particles* effect : effects) effect->startSize = Vec2{1, 1} * (effect->startSize.y * radius);
  return this;
}

Explosioner* Explosioner::AddOnDestroy(Callback<Vec2> callback) {
  onDestroy = std::move(callback);
  return this;
}

Explosioner* Explosioner::Explosioning() {
  if (explosion) explosion->Play();
  Need<Collider>()->SetEnabled(true);
  isExplosing = true;
  lifeTimeCountdowner.StartCd(lifeTime);
  return this;
}

void Explosioner::EachFrame() {
  if (!isExplosing) return;
  if (lifeTimeCountdowner.IsCd()) return lifeTimeCountdowner.Cd();
  Need<Collider>()->SetEnabled(false);
  isExplosing = false;
  Destroy();
}

void Explosioner::TouchBegins(Collider& other) {
  // Goes through the whole list without stopping at a match, so a type listed twice would hurt
  // twice.
  for (TargetType type : targetTypes)
    if (HasTag(other.object, type))
      if (auto* victim = other.Get<IHitbox>()) victim->TakeHit(hitInfor, object->Position());
}

void Explosioner::Destroy() {
  onDestroy(object->Position());
  GameSpawn::Instance()->DespawnExplosion(this);
}

}  // namespace Vastel
