/*
 * Shows that a hit was blocked, with a picture that grows and fades, a burst of particles and a
 * flashing white frame. BlockHitEffect starts them and leaves out what is not set; PreloadIngame
 * registers the pools for the first two. The picture recycles itself when its tween ends, the
 * particles when a countdown does.
 */
#include "combat/spare/BlockHitEffect.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(SpreadBlockHitEffect, Component, sprite, fadeDuration, fadeStartValue, fadeEndValue, fadeEase, scaleDuration,
       scaleStartValue, scaleEndValue, scaleEase, isAutoDisable)
FIELDS(BreakBlockEffect, Component, effect, timeLife, numberPreload)
FIELDS(BlockHitEffect, Component, spreadHitEffect, breakEffect, whiteFrame, numberPreload)

void SpreadBlockHitEffect::StartSpread(const Sprite& picture) {
  if (picture) sprite->sprite = picture;
  // A copy from the pool still has the alpha and scale at which its last run ended, so both go
  // back before the tweens start.
  Reload();
  Change(sprite, &sprite->color.a, fadeEndValue, fadeDuration).With(fadeEase);
  // The end of the scaling alone ends the effect, so a fade should not last longer than
  // scaleDuration.
  Scale(sprite->object, scaleEndValue, scaleDuration)
      .With(scaleEase)
      .Then(Callback<>(this, &SpreadBlockHitEffect::OnComplete));
}

void SpreadBlockHitEffect::Reload() {
  sprite->color.a = fadeStartValue;
  sprite->object->local.scale = scaleStartValue;
  object->local.rotation = 0;
}

void SpreadBlockHitEffect::OnComplete() {
  if (isAutoDisable) Pool::Recycle(this);
}

void BreakBlockEffect::Preload() { Pool::RegisterPool(effect, numberPreload); }

void BreakBlockEffect::PlayEffect(SceneObject* container, Vec2 position) {
  if (!effect) return;
  if (effectClone) Pool::Recycle(effectClone);  // the one before would stay for ever
  effectClone = Pool::Spawn(effect, container, position);
  effectClone->Play();
  StartAutoDestroy();
}

void BreakBlockEffect::StartAutoDestroy() { timer.StartCd(timeLife); }

void BreakBlockEffect::EachFrame() {
  // Leaves early once the time is up, so the clone is recycled only in the frame in which the
  // countdown ends.
  if (timer.IsOut()) return;
  timer.Cd();
  if (timer.IsOut() && effectClone) Pool::Recycle(effectClone);
}

void BlockHitEffect::PreloadIngame() {
  Pool::RegisterPool(spreadHitEffect, numberPreload);
  if (breakEffect) breakEffect->Preload();
}

void BlockHitEffect::StartEffect(const Sprite& picture, Vec2 position) {
  if (spreadHitEffect)
    Pool::Spawn(spreadHitEffect, GameSpawn::Instance()->enemyContainer, position)->StartSpread(picture);
}

void BlockHitEffect::PlayWhiteEffect() {
  if (!whiteFrame) return;
  // A flash begun halfway through another would take that half-bright alpha as the one to return
  // to.
  CompleteTweens(whiteFrame->object);
  Change(whiteFrame, &whiteFrame->color.a, 1, 0.2f).Repeat(2, Loop::Yoyo);
}

void BlockHitEffect::StartBreakEffect(Vec2 position) {
  if (breakEffect) breakEffect->PlayEffect(GameSpawn::Instance()->enemyContainer, position);
}

}  // namespace Vastel
