/*
 * Gives the boss a shot that bursts on landing and a beam that strikes in pulses. The beam
 * prepares its hit once per cast and then uses it for each pulse.
 */
#include "enemies/bosses/B04.h"

#include "combat/effects/EffectPlayers.h"
#include "combat/shots/FrontBullet.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(B04Attack, ESkillAttackBase, hitEffect)
FIELDS(B04Skill, EPulseSkill, radius, maxDistance)

void B04Attack::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  if (FrontBullet* bullet = ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetDamage()), type))
    bullet->SetActionCompleted({this, &B04Attack::PlayHitEffect});
}

// The target is looked up when the bullet lands, as it may be gone by then; the burst appears
// where the target stands at that moment.
void B04Attack::PlayHitEffect() {
  if (eBase->Target) ShowBurst(hitEffect, eBase->Target->object->Position());
}

void B04Skill::Shot() {
  // Ability power is read here only, so a change during the beam does not alter its later strikes.
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  if (attackEffect) attackEffect->object->SetRotation(firePoint->Rotation());
  PlaySkillSound();
  EPulseSkill::Shot();
}

// The path is measured again for each strike, so the beam follows the fire point if it turns.
// Colliders without the Unit tag or a hit box are passed over. The static list only saves a new
// allocation per strike.
void B04Skill::DeltaShot() {
  static std::vector<Collider*> inTheWay;
  Vec2 from = firePoint->Position();
  Triggers::AlongCircle(from, from + firePoint->Up() * static_cast<float>(maxDistance), radius, inTheWay);
  for (Collider* body : inTheWay) {
    auto* victim = HasTag(body->object, TargetType::Unit) ? body->Get<IHitbox>() : nullptr;
    if (victim) victim->TakeHit(hit, body->object->Position());
  }
}

void B04Skill::EndAttack() {
  StopEffect();
  EPulseSkill::EndAttack();
}

}  // namespace Vastel
