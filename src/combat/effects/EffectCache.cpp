/*
 * Fills the pools of the shared effect templates on loading and offers the tap effect to the
 * framework through a link.
 */
#include "combat/effects/EffectCache.h"

#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/TweenBullets.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(EffectCache, DataAsset, StunEffect, Stun, PreAbi, Click, Silent, StatusEffect, Bouncing)

namespace {

// The variable exists only so that its initialiser sets the link. The lambda looks the template up
// when it is called, so the cache need not be loaded yet.
[[maybe_unused]] const bool linked = (
    Links().tapEffect = [] { return GameRS::Ins()->Effects->Click.get(); }, true);

}  // namespace

void EffectCache::WhenLoaded() {
  Pool::RegisterPool(Click, 5);
  Pool::RegisterPool(PreAbi, 5);
  Pool::RegisterPool(StunEffect, 5);
  Pool::RegisterPool(Stun, 6);
  Pool::RegisterPool(Silent, 2);
  Pool::RegisterPool(Bouncing, 4);
  Pool::RegisterPool(StatusEffect, 5);
}

}  // namespace Vastel
