/*
 * Moves a component along two curves, runs a strip that hurts whoever stands on it, and throws a
 * shot at a target. Onshow starts the strip's clocks for life and ticks, touches fill and empty
 * its list of units, and EachFrame hits the listed ones on each tick. When the life ends, Hide
 * fades the segments and hands the strip to the pool.
 */
#include "combat/spare/Shots.h"

#include "combat/fighter/StatusEffects.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(FollowCurve, Component, curveX, curveY)
FIELDS(Ribbon, Component, items)
FIELDS(RocketRainBullet, FrontBullet, blockTypes)
FIELDS(AoeBullet, ThrownBullet, offset)

void FollowCurve::SetCurves(const Curve& x, const Curve& y) {
  curveX = x;
  curveY = y;
}

void FollowCurve::EachFrame() {
  float now = static_cast<float>(Time::now);
  // The position depends on the game's clock alone, not on when the component or its curves were
  // set.
  object->SetPosition({curveX.At(now), curveY.At(now)});
}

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
  // The last segment shown borrows the tip's picture: with 3 of 5 shown, items[2] takes that of
  // items[4]. ResetBullet gives it the common picture back.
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
  // Ends the life first, so that EachFrame deals no more ticks while the strip rolls up.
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
  // A unit is listed once, so a second touch doesn't double its damage for each tick, though it
  // stuns again.
  if (std::ranges::find(units, unit, &LifeRef<UBase>::get) == units.end()) units.push_back(unit);
  unit->AddStatusEffect(StatusEffectType::Stun1, 1, 1, 1);
}

void Ribbon::TouchEnds(Collider& other) {
  std::erase_if(units, [&](const LifeRef<UBase>& unit) { return !unit || unit->object == other.object; });
}

void AoeBullet::Shot(SceneObject* target, float time, Callback<> callback) {
  Vec2 from = object->Position(), to = target->Position();
  // The arc rises with the difference in height, by at least 1.2 cells: from y 1 to y 3 the factor
  // is 2.2, on one level it is 1.2. The target's position is read once, so the shot doesn't follow
  // it.
  float height = std::max(std::abs(to.y - from.y + 0.2f), 1.2f) * Constant::Cell;
  Fly(MoveAlong(object, {(from + to) / 2 + Vec2{0, height}, to}, time).With(Ease::OutQuad), callback);
}

void AoeBullet::Shot2(SceneObject* target, float time, Callback<> callback) {
  Fly(BendTo(target, time, offset).With(Ease::OutQuad), callback);
}

}  // namespace Vastel
