/*
 * Moves thrown things along tweened ways and reports their landing through a callback. The shots
 * differ in where the way bends and how it is eased; they hand the finished tween to Fly, and its
 * end leads to Arrive, which hides the object, shows the burst and calls back. The bouncing shot
 * is a component of its own with the same pattern, but it looks for a living enemy before it flies
 * and passes that enemy to its callback.
 */
#include "combat/shots/TweenBullets.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(ThrownBullet, Component, curve, destroyEffect)
FIELDS(ParabolBullet, ThrownBullet, offset, hig)
FIELDS(DropBullet, ThrownBullet)
FIELDS(TacticBounceBullet, Component, curve, shuriken)

namespace {

// A step to the left of the way from one place to another.
Vec2 Aside(Vec2 from, Vec2 to, float distance) {
  // A quarter turn of the unit way: from (0, 0) to (0, 4) with distance 1.5 gives (-1.5, 0). A
  // negative distance steps to the right.
  Vec2 way = (to - from).Normalized();
  return Vec2{-way.y, way.x} * distance;
}
// Where a flight bends that swings out to one side.
Vec2 Bend(Vec2 from, Vec2 to, bool left, float heightPart) {
  constexpr float kSwing = 1.5f;
  // With heightPart 1/5 the weights of the two heights add up to one, so the bend lies three
  // fifths of the way up: from y 0 to y 5 gives 3. With 1/3 they add up to 5/3, so the bend also
  // depends on where the ends lie in the world: from y 1 to y 4 gives about 4.7, above both.
  return Vec2{(from.x + to.x) / 2, (3 * to.y + 2 * from.y) * heightPart} + Aside(from, to, left ? kSwing : -kSwing);
}

}  // namespace

// ---- All that is thrown

void ThrownBullet::Fly(Tween flight, Callback<> callback) {
  onCompleted = std::move(callback);
  flight.Then(Callback<>(this, &ThrownBullet::Arrive));
}

Tween ThrownBullet::BendTo(SceneObject* target, float time, const RangeFloatValue& aside) {
  Vec2 from = object->Position(), to = target->Position();
  Vec2 middle = (from + to) / 2 + Aside(from, to, aside.GetRandomValue());
  return MoveAlong(object, {middle, to}, time, /*turn=*/true);
}

void ThrownBullet::Arrive() {
  After(SecondsToPool(), this, {this, &ThrownBullet::IEDied});
  object->SetActive(false);
  ShowBurst(destroyEffect, object->Position());
  onCompleted();
}

void ThrownBullet::IEDied() { Pool::Recycle(this); }

// ---- ParabolBullet

void ParabolBullet::Shot(SceneObject* target, float time, Callback<> callback) {
  Vec2 from = object->Position(), to = target->Position();
  // Ends at exactly the same height get a lob of 1 instead of hig. From y 0 to y 3 with hig 1 the
  // top is 4.
  float top = from.y == to.y ? from.y + 1 : std::max(from.y, to.y) + hig;
  Fly(MoveAlong(object, {{(3 * to.x + 2 * from.x) / 5, top}, to}, time).With(curve), callback);
}

void ParabolBullet::U05Shot(SceneObject* target, float time, Callback<> callback, bool left) {
  Vec2 to = target->Position();
  Fly(MoveAlong(object, {Bend(object->Position(), to, left, 1 / 5.0f), to}, time, /*turn=*/true).With(curve), callback);
}

void ParabolBullet::U42Shot(SceneObject* target, float time, Callback<> callback, bool left) {
  Vec2 to = target->Position();
  Fly(MoveAlong(object, {Bend(object->Position(), to, left, 1 / 3.0f), to}, time, /*turn=*/true).With(curve), callback);
}

void ParabolBullet::Shot2(SceneObject* target, float time, Callback<> callback) {
  Fly(BendTo(target, time, offset).With(Ease::InExpo), callback);
}

void ParabolBullet::Shot3(SceneObject* target, float time, Callback<> callback) {
  Fly(BendTo(target, time, offset).With(curve), callback);
}

// ---- DropBullet

void DropBullet::Shoot(float posY, float time, Callback<> callback) {
  Fly(MoveY(object, posY, time).With(curve), callback);
}

void DropBullet::ShootX(float posX, float time, Callback<> callback) {
  Fly(MoveX(object, posX, time).With(curve), callback);
}

void DropBullet::Shot2(int posX, int posY, float time, Callback<> callback) {
  BackgroundHitBox* cell = BoardController::Instance()->Cell(posX, posY);
  // The place aimed at is half a unit below that of the cell. Without a cell no flight starts and
  // the callback is not kept.
  if (cell) Fly(engine::Move(object, cell->Place() - Vec2{0, 0.5f}, time).With(Ease::InExpo), callback);
}

// Calls the callback that the last Fly stored. Unlike Arrive it does not hide the object, which
// stays in view until the pool takes it.
void DropBullet::OnShot2Target() {
  constexpr float kLingers = 1.7f;  // seconds
  After(kLingers, this, {this, &DropBullet::IEDied});
  onCompleted();
}

// ---- TacticBounceBullet

void TacticBounceBullet::Play(EBase* newTarget, Callback<EBase*> callback) {
  constexpr float kWindUp = 0.5f, kHalfTurn = 0.2f, kFlight = 0.3f;  // seconds
  if (shuriken) {
    // The spin never ends by itself, so one left from an earlier use must go before the next
    // starts. Each repeat goes on from the angle where the last one stopped, which keeps the turn
    // going one way.
    KillTweens(shuriken);
    shuriken->local.rotation = 0;
    Turn(shuriken, -180, kHalfTurn).With(Ease::Linear).Repeat(-1, Loop::Incremental);
  }
  target = newTarget;
  onCompleted = std::move(callback);
  // The target is read again after the wind-up, so an enemy that died meanwhile is replaced in
  // MoveBullet1.
  After(kWindUp, this, [this] { MoveBullet1(target, kFlight, onCompleted); });
}

// Null when nobody is left.
EBase* TacticBounceBullet::Living(EBase* wanted) const {
  // Outside combat even a living target is refused; the callers then recycle the shot without
  // calling back.
  if (!GameManager::Instance()->IsCombating) return nullptr;
  return wanted && !wanted->IsDied ? wanted : dynamic_cast<EBase*>(GameSpawn::Instance()->GetRandomEnemy());
}

void TacticBounceBullet::MoveBullet(EBase* wanted, float time, Callback<EBase*> callback) {
  EBase* victim = Living(wanted);
  if (!victim) return Pool::Recycle(this);
  Vec2 to = victim->object->Position();
  Vec2 middle = Bend(object->Position(), to, RandomHelper::IsTrueOrFalse(), 1 / 5.0f);
  FlyAt(victim, MoveAlong(object, {middle, to}, time, /*turn=*/true).With(curve), callback);
}

void TacticBounceBullet::MoveBullet1(EBase* wanted, float time, Callback<EBase*> callback) {
  EBase* victim = Living(wanted);
  if (!victim) return Pool::Recycle(this);
  FlyAt(victim, engine::Move(object, victim->object->Position(), time).With(Ease::Linear), callback);
}

void TacticBounceBullet::FlyAt(EBase* victim, Tween flight, Callback<EBase*> callback) {
  target = victim;
  onCompleted = std::move(callback);
  flight.Then(Callback<>(this, &TacticBounceBullet::Arrive));
}

void TacticBounceBullet::Arrive() {
  constexpr float kToPool = 2;  // seconds
  After(kToPool, this, [this] { Pool::Recycle(this); });
  object->SetActive(false);
  // The victim may be gone by the time of landing. Then the callback is left out, but the way back
  // to the pool is already timed.
  if (target) onCompleted(target);
}

}  // namespace Vastel
