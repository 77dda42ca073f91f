/*
 * Fires three notes one after another at the target held when Shot began, and with the highest
 * ability runs the skill a second time. EndAttack decides on the repeat through isMax, which
 * Unbinding clears.
 */
#include "units/types/U18.h"

#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "units/UAnim.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U18Base, UBase)
FIELDS(U18Bullet, FrontBullet)
FIELDS(U18Skill, UAttackComponent, damageLevel, deltaShot, bulletPrefab)

void U18Bullet::Shoot(float newSpeed, Vec2 newDirection, float acceleration, BulletType type) {
  FrontBullet::Shoot(newSpeed, newDirection, acceleration, type);
  if (!sprite) return;
  Vec2& scale = sprite->object->local.scale;
  // A note from the pool may still have the shrunken scale of its last flight.
  scale = {1, 1};
  Change(sprite->object, &scale.x, 0.5f, 0.05f);
  Change(sprite->object, &scale.y, 0.6f, 0.5f);
}

void U18Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U18Skill::Shot() { Start(IEAttack(uBase->Target)); }

Routine U18Skill::IEAttack(LifeRef<CharacterBase> victim) {
  constexpr int kNotes = 3;
  for (int i = 0; i < kNotes; i++) {
    // Breaking off in the middle of a chord, the routine has to end the attack itself; after a
    // full chord it leaves that to others.
    if (uBase->state != UnitState::Attack || !victim) {
      uanim->Restart();
      EndAttack();
      co_return;
    }
    PlaySkillSound();
    // The damage is shared out: 90 makes 30 for each note.
    if (FrontBullet* note = ShootAtTarget(bulletPrefab, SkillDamage(damageLevel) / kNotes, HitType::Skill))
      note->SetTarget(victim);
    co_await Wait(deltaShot);
  }
}

void U18Skill::EndAttack() {
  UAttackComponent::EndAttack();
  // With the highest ability the first end turns false into true and asks for the skill again; the
  // end of the repeat turns it back. Below that it stays false.
  isMax = !isMax && IsMaxSkill();
  if (isMax) SetToSkill(true);
}

void U18Skill::Unbinding() {
  UAttackComponent::Unbinding();
  isMax = false;
}

}  // namespace Vastel
