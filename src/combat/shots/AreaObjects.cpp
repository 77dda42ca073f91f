#include "combat/shots/AreaObjects.h"

#include "battle/flow/GameSpawn.h"
#include "combat/fighter/StatusEffects.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"
#include "framework/frames/Transitions.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(FlyAroundBullet, Component, tweenAnimation)
FIELDS(FollowCurve, Component, curveX, curveY)
FIELDS(Ribbon, Component, items)
FIELDS(Explosioner, Component, targetTypes, explosion, lifeTime)

// ---- FlyAroundBullet

void FlyAroundBullet::SetDuration(float seconds) {
  if (!tweenAnimation) return;
  for (TweenTransition& transition : tweenAnimation->transitions) transition.duration = seconds;
}

void FlyAroundBullet::Play() {
  if (tweenAnimation) tweenAnimation->Play();
}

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

// ---- FollowCurve

void FollowCurve::SetCurves(const Curve& x, const Curve& y) {
  curveX = x;
  curveY = y;
}

void FollowCurve::EachFrame() {
  float now = static_cast<float>(Time::now);
  object->SetPosition({curveX.At(now), curveY.At(now)});
}

// ---- Ribbon

constexpr float kUnrolls = 0.3f;  // seconds for each segment

void Ribbon::Onshow(int newDistance, int time, float newDelta, const HitInfor& newHit) {
  distance = std::min(newDistance, static_cast<int>(items.size()));
  delta = newDelta;
  hit = newHit;
  cd.StartCd(static_cast<float>(time));
  deltaTime.StartCd(delta);
  SetBullet();
}

void Ribbon::SetBullet() {
  if (distance > 0) items[distance - 1]->sprite = items.back()->sprite;
  for (int i = 0; i < distance; i++) {
    items[i]->object->SetActive(true);
    Change(items[i], &items[i]->color.a, 1, i * kUnrolls);
  }
}

void Ribbon::ResetBullet() {
  constexpr int kMiddle = 2;  // has the picture of all segments but the tip
  for (size_t i = 0; i < items.size(); i++) Change(items[i], &items[i]->color.a, 0, i * kUnrolls);
  if (distance > 0 && items.size() > kMiddle) items[distance - 1]->sprite = items[kMiddle]->sprite;
}

void Ribbon::Hide() {
  cd.EndImmediate();
  ResetBullet();
  units.clear();
  After(distance * kUnrolls, this, [this] { Pool::Recycle(this); });
}

void Ribbon::EachFrame() {
  if (cd.IsOut()) return;
  cd.Cd();
  deltaTime.Cd();
  if (cd.IsOut()) return Hide();
  if (deltaTime.IsCd()) return;
  deltaTime.StartCd(delta);
  for (size_t i = 0; i < units.size(); i++)  // who dies may leave the list
    if (units[i]) units[i]->HitDam(hit);
}

void Ribbon::TouchBegins(Collider& other) {
  auto* unit = other.Get<UBase>();
  if (!unit || !unit->isUsing) return;
  if (std::ranges::find(units, unit, &LifeRef<UBase>::get) == units.end()) units.push_back(unit);
  unit->AddStatusEffect(StatusEffectType::Stun1, 1, 1, 1);
}

void Ribbon::TouchEnds(Collider& other) {
  std::erase_if(units, [&](const LifeRef<UBase>& unit) { return !unit || unit->object == other.object; });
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
  for (TargetType type : targetTypes)
    if (HasTag(other.object, type))
      if (auto* victim = other.Get<IHitbox>()) victim->TakeHit(hitInfor, object->Position());
}

void Explosioner::Destroy() {
  onDestroy(object->Position());
  GameSpawn::Instance()->DespawnExplosion(this);
}

}  // namespace Vastel
