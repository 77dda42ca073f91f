/*
 * Gives enemies a stunning bullet and a direct blow shown as a tongue. The tongue grows towards
 * the target for 0.2 seconds, then Attack deals the damage and pulls it back in; without a tongue,
 * Attack runs at once.
 */
#include "enemies/types/E03.h"

#include "combat/shots/FrontBullet.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(E03Skill, ESkillAttackBase, stunTime)
FIELDS(E_7_3Skill, E03Skill, hitEffect)
FIELDS(E_7_3Attack, EAttackComponent, tongue)

void E03Skill::Shot() {
  PlaySkillSound();
  if (!eBase->Target) return;
  FrontBullet* bullet = ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetAp()), type);
  // Only a StunFrontBullet takes the stun; another kind of bullet, or none, skips it.
  if (auto* stunning = dynamic_cast<StunFrontBullet*>(bullet)) stunning->SetStunInfo(stunTime, /*hurts=*/true);
}

void E_7_3Skill::Shot() {
  if (hitEffect && eBase->HasTarget()) hitEffect->Play();
  E03Skill::Shot();
}

void E_7_3Attack::Initialize() {
  EAttackComponent::Initialize();
  if (!tongue) return;
  // A stretch still running from earlier use would otherwise overwrite the zero length set next.
  KillTweens(tongue);
  tongue->local.scale = {1, 0};
}

void E_7_3Attack::Shot() {
  constexpr float kShort = 0.3f;  // of its length: it reaches the target's edge
  if (!eBase->HasTarget()) return;
  if (!tongue) return Attack();
  Vec2 way = eBase->Target->object->Position() - object->Position();
  tongue->SetRotation(SignedAngle({0, 1}, way));
  // At a distance of 6.72 the scale is 6.72 / 3.36 - 0.3 = 1.7, which stops about one world unit
  // short of the target's position.
  engine::Scale(tongue, {1, way.Length() / kTongue - kShort}, 0.2f).Then({this, &E_7_3Attack::Attack});
}

void E_7_3Attack::Attack() {
  hit.SetInfo(eBase->GetDamage(), eBase, type);
  eBase->Damage(hit);
  PlayAttackSound();
  if (tongue) engine::Scale(tongue, {1, 0}, 0.1f);
}

}  // namespace Vastel
