/*
 * Keeps a single modifier on the attack of the marked fighter and rewrites it with each further
 * mark, which adds a stack and more time. When the time is out or the owner is gone or inactive,
 * the modifier is taken off and the component goes back to its pool.
 */
#include "combat/effects/BuffAttackEffect.h"

#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(BuffAttackEffect, Component)

void BuffAttackEffect::Action(CharacterHitBox* hitbox, float duration) {
  if (!hitbox || !TacticSystem::Initialized()) return;
  owner = hitbox;
  hitbox->BuffAttack = this;
  stack++;
  timeCd.Addtime(duration);
  active = true;
  IntStat& attack = hitbox->character->statBase->atk;
  // On a repeat the same modifier is already in the stat. It is taken out before its value
  // changes, so that it counts once, with the whole stack.
  attack.RemoveModifier(atkStat);
  atkStat->Value = static_cast<float>(stack * TacticSystem::Instance()->raiderDecreaseDamageEnemy) * 0.01f;
  attack.AddModifier(atkStat);
}

void BuffAttackEffect::Updating() {
  if (!active) return;
  timeCd.Cd();
  if (!owner || !owner->object->IsActive() || timeCd.IsOut()) StopBuff();
}

void BuffAttackEffect::StopBuff() {
  // A second call must not recycle it again.
  if (!active) return;
  active = false;
  stack = 0;
  timeCd.EndImmediate();
  if (owner) owner->character->statBase->atk.RemoveModifier(atkStat);
  Pool::Recycle(this);
}

}  // namespace Vastel
