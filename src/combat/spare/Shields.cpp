/*
 * Switches a shield on and off together with its collider, effects and animations, which may each
 * be missing, and lets one kind wear down by hits. TurnOn activates the object before it plays
 * anything; TurnOff keeps it active until the hide animation has ended.
 */
#include "combat/spare/Shields.h"

#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "framework/frames/Transitions.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(ShieldImperial, ShieldTechCore)
FIELDS(ShieldConnectable, Component)
FIELDS(Shield, Component, shieldCollider, showAnimation, hideAnimation, showEffect, hideEffect)
FIELDS(UShieldHP, Shield)

void Shield::WhenStarted() {
  if (showAnimation) showAnimation->Initialize();
  if (hideAnimation) hideAnimation->Initialize();
}

void Shield::TurnOn() {
  object->SetActive(true);
  if (showEffect) showEffect->Play();
  if (shieldCollider) shieldCollider->SetEnabled(true);
  if (showAnimation) showAnimation->Play();
}

void Shield::TurnOff() {
  // Goes first, so that the collider is off while the hide animation still plays.
  if (shieldCollider) shieldCollider->SetEnabled(false);
  if (showEffect) showEffect->Stop(true);
  if (hideEffect) hideEffect->Play();
  if (!hideAnimation) return object->SetActive(false);
  hideAnimation->Play({this, [this] { object->SetActive(false); }}, true);
}

void UShieldHP::Initialize(UBase* newOwner, int hp) {
  owner = newOwner;
  currentHP = static_cast<float>(hp);
}

void UShieldHP::TakeHit(const HitInfor& hit, Vec2) {
  currentHP -= static_cast<float>(hit.Damage());
  if (currentHP > 0) return;
  currentHP = 0;
  // OnDied follows at once and doesn't wait for the hide animation.
  TurnOff();
  OnDied();
}

}  // namespace Vastel
