/*
 * A normal attack that fires a short row of bullets, and a skill that lobs bombs at random
 * enemies. Both spread their shots over time, the first in a routine and the second with delayed
 * calls, so targets can vanish in between and are tested again before use.
 */
#include "units/types/U05.h"

#include "battle/flow/GameSpawn.h"
#include "combat/shots/FrontBullet.h"
#include "combat/shots/TweenBullets.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "units/UBase.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U05AttackBase, UAttackComponent, bulletPrefab, percentDamage, attackCount, offset)
FIELDS(U05Skill, UAttackComponent, damageLevel, deltaShot, parabolBullet)

void U05AttackBase::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }
void U05AttackBase::Shot() { Start(Burst()); }

Routine U05AttackBase::Burst() {
  // Fixed once for the whole burst. With 0.4 and a damage of 100 each bullet carries 40, three of
  // them 120.
  const int damage = Part(percentDamage, uBase->GetDamage());
  const LifeRef<CharacterBase> victim = uBase->Target;
  for (int i = 0; i < attackCount && victim && uBase->HasTarget(); i++) {
    PlayAttackSound();
    // The first bullet leaves from the middle, the second and third from either side; a fourth or
    // later one would come from the middle again.
    const Vec2 aside = i == 1 ? offset : i == 2 ? offset * -1 : Vec2{};
    FrontBullet* bullet = ShootAtTarget(bulletPrefab, damage, HitType::Normal, firePoint->Position() + aside);
    if (bullet) bullet->SetTarget(victim);
    co_await Wait(0.05f);
  }
}

void U05Skill::OnCreate() { Pool::RegisterPool(parabolBullet, 3); }

void U05Skill::Shot() {
  PlaySkillSound();
  hit.SetInfo(UnitSigns::SniperDamage(SkillDamage(damageLevel)), uBase, HitType::Skill);
  const int maxBullet = IsMaxSkill() ? 4 : 2;
  // With 0.2 seconds between them the bombs leave at 0.2 and 0.4 seconds, at the highest ability
  // also at 0.6 and 0.8.
  for (int i = 1; i <= maxBullet; i++) After(static_cast<float>(i) * deltaShot, this, {this, &U05Skill::Throw});
}

// Draws a victim for each bomb, so one enemy can get several. When there is none, this bomb is
// dropped and the later ones still try.
void U05Skill::Throw() {
  LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomEnemy(uBase->isFake);
  if (!victim) return;
  constexpr float kFlight = 0.3f;  // seconds
  auto land = [this, victim] {
    // The victim may be gone by the end of the flight. The hit is read from the skill on landing,
    // not stored with the bomb.
    if (victim) victim->HitDam(hit);
  };
  Pool::Spawn(parabolBullet, firePoint->Position())
      ->U05Shot(victim->object, kFlight, {this, land}, RandomHelper::IsTrueOrFalse());
}

}  // namespace Vastel
