/*
 * Adds effects to attacks that strike around the enemy, and leaves the hits themselves to
 * EAttackAround. E04Attack plays its effect on a clip event passed on by U04Anim, E04Skill plays
 * one after a delay, and E_8_4Skill resets its effect at setup and at the end of an attack.
 */
#include "enemies/types/E04.h"

#include "combat/effects/EffectPlayers.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(E04Attack, EAttackAround, fxAnimation)
FIELDS(E04Skill, EAttackAround, attackEffect, fxAnimation)
FIELDS(E_8_4Skill, EAttackAround, effect)
FIELDS(U04Anim, EAnim, e04Attack)

void E04Attack::PlayFxAttack() {
  if (fxAnimation && !eBase->IsDied) fxAnimation->Play();
}

// Whom it fells may explode, and take it along.
void E04Skill::Shot() {
  if (attackEffect) attackEffect->Play();
  // This check covers the routine too, which uses fxAnimation 0.4 seconds later without testing
  // it.
  if (fxAnimation) Start(PlayFxEnemy064());
  EAttackAround::Shot();
}

Routine E04Skill::PlayFxEnemy064() {
  co_await Wait(0.4f);
  fxAnimation->Play();
}

void E_8_4Skill::Initialize() {
  EAttackAround::Initialize();
  if (effect) effect->Init();
}

void E_8_4Skill::Shot() {
  if (effect && eBase->HasTarget()) effect->ForcePlay();
  EAttackAround::Shot();
}

void E_8_4Skill::EndAttack() {
  if (effect) effect->Init();
  EAttackAround::EndAttack();
}

void U04Anim::OnAnimEvent(Name clip, Name event) {
  static const Name kOpenFx("open fx");
  // Other events go on to EAnim; this one is used up here.
  if (event != kOpenFx) return EAnim::OnAnimEvent(clip, event);
  if (e04Attack) e04Attack->PlayFxAttack();
}

}  // namespace Vastel
