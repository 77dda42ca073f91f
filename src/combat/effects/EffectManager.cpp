/*
 * Plays particles that a battle scene shares and tells the caller when one is over.
 */
#include "combat/effects/EffectManager.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(EffectManager, Component, healEffect, upslot, CrytalEffect)

void EffectManager::WhenStarted() { Pool::RegisterPool(healEffect, 3); }

void EffectManager::PlayEffect(Particles* effect, Callback<> callback) {
  if (effect) effect->Play();
  // Without an effect, or on an inactive object, there is no wait: the caller gets its callback at
  // once.
  if (!effect || !object->IsActive()) return callback();
  Start(IEPlayEffect(effect->lifetime.y, callback));
}

Routine EffectManager::IEPlayEffect(float time, Callback<> callback) {
  co_await Wait(time);
  callback();
}

void EffectManager::ShowHealEffect(Vec2 position) { ShowBurst(healEffect, position); }

void EffectManager::ShowEffectUpSlot() {
  // One that is still playing is not started again.
  if (upslot && !upslot->IsPlaying()) upslot->Play();
}

}  // namespace Vastel
