/*
 * Plays effects for a set time and then stops them or gives them back. PEffect ends by a tween,
 * FBFEffect by a routine that steps through its frames, and EffectAutoDestroy by a countdown that
 * hands the burst to GameSpawn. In FBFEffect, `doing` is false while the routine runs and true
 * once it is over.
 */
#include "combat/effects/EffectPlayers.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(PEffect, Component, effect, effects)
FIELDS(FBFEffect, Component, frames, deltaTime, lifeTime, deltaWaitTime, recycle, autoPlay, ForceTarget)
FIELDS(EffectAutoDestroy, Component, timeLife, activeOnEnable)

// ---- PEffect

void PEffect::Play(float time) {
  if (effect) effect->Play();
  stopTween = After(time, this, Callback<>(this, &PEffect::Stop));
}

void PEffect::PlayAddTime(float time) {
  // A stop still pending from an earlier call would cut the new time short.
  stopTween.Kill();
  Play(time);
}

void PEffect::PlaynDied(float time) {
  if (effect) effect->Play();
  After(time, this, Callback<>(this, &PEffect::Destroy));
}

void PEffect::Play() {
  if (effect) effect->Play();
  for (Particles* each : effects) each->Play();
}

void PEffect::Stop() {
  if (effect) effect->Stop();
  stopTween.Kill();
}

void PEffect::Destroy() {
  Stop();
  Pool::Recycle(this);
}

// ---- FBFEffect

void FBFEffect::WhenEnabled() {
  if (autoPlay) ForcePlay();
}

void FBFEffect::EachFrame() {
  if (!ForceTarget || !target || !targetEnd) return;
  object->SetPosition(target->Position());
  RotateToTarget(targetEnd->Position());
}

void FBFEffect::StartEffect(float newLifeTime, float newDeltaTime) {
  lifeTime = newLifeTime;
  deltaTime = newDeltaTime;
  ForcePlay();
}

void FBFEffect::ForcePlay() {
  // Two routines at once would switch the same frames. The new one first hides them all, also the
  // one that was showing when the old routine stopped.
  iePlay.Stop();
  doing = false;
  if (object->IsActive()) iePlay = Start(IEPlay());
}

Routine FBFEffect::IEPlay() {
  Init();
  float left = lifeTime;
  // Shown and empty times both count: a lifeTime of 1 with a deltaTime of 0.25 and no wait shows
  // four frames, so three children run 0, 1, 2, 0. Without frames it is over at once.
  for (size_t i = 0; left > 0 && !frames.empty(); i = (i + 1) % frames.size()) {
    frames[i]->SetActive(true);
    left -= deltaTime;
    co_await Wait(deltaTime);
    frames[i]->SetActive(false);
    if (deltaWaitTime <= 0) continue;
    left -= deltaWaitTime;
    co_await Wait(deltaWaitTime);
  }
  // Set before the recycling, so that a later EndEffect does not recycle it a second time.
  doing = true;
  if (recycle) Pool::Recycle(this);
}

void FBFEffect::EndEffect() {
  if (doing) return;
  iePlay.Stop();
  doing = true;
  if (recycle) Pool::Recycle(this);
}

void FBFEffect::Init() {
  for (SceneObject* frame : frames) frame->SetActive(false);
}

void FBFEffect::SetTarget(SceneObject* start, SceneObject* end) {
  target = start;
  targetEnd = end;
}

void FBFEffect::SetTarget(Vec2 start, Vec2 end, float duration) {
  constexpr float kDrawnLength = 8.2f, kFrame = 0.02f;
  // ForcePlay starts its routine only on an active object, so this comes first.
  object->SetActive(true);
  object->SetPosition(start);
  RotateToTarget(end);
  // The drawing is 8.2 units long at scale 1: a distance of 4.1 gives 0.5.
  object->local.scale.y = Distance(start, end) / kDrawnLength;
  StartEffect(duration, kFrame);
}

// What is drawn hangs down from its place.
void FBFEffect::RotateToTarget(Vec2 point) { object->SetRotation(SignedAngle({0, -1}, point - object->Position())); }

// ---- EffectAutoDestroy

void EffectAutoDestroy::WhenEnabled() {
  if (!effect) effect = Get<Particles>();
  if (activeOnEnable) StartAutoDestroy(timeLife);
}

void EffectAutoDestroy::EachFrame() {
  // A countdown that is out stays out, so the burst is given back only in the frame in which it
  // ends.
  if (countdowner.IsOut()) return;
  countdowner.Cd();
  if (countdowner.IsOut() && effect && GameSpawn::Initialized()) GameSpawn::Instance()->DeSpawnEffectExplosion(effect);
}

}  // namespace Vastel
