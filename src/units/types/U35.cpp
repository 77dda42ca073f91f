/*
 * Fires rockets at short intervals, dealing them out to the living enemies in turn. The index into
 * the enemy list runs on from rocket to rocket and wraps, so a few enemies share the whole volley.
 * Damage is worked out and dealt on landing, not at launch.
 */
#include "units/types/U35.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U35Bullet, ParabolBullet)
FIELDS(U35Skill, UAttackBaseNonBullet, damageLevel, bulletCount, bulletDuration, bullet_)

void U35Bullet::Shot(SceneObject* target, float time, Callback<> callback, bool left) {
  const Vec2 from = object->Position(), to = target->Position(), way = (to - from).Normalized();
  const Vec2 middle{(from.x + to.x) / 2, (2 * from.y + 3 * to.y) / 5};
  const Vec2 back{middle.x, from.y - (middle.y - from.y) / 2};
  const Vec2 aside = Vec2{-way.y, way.x} * (left ? 1.5f : -1.5f);
  Fly(MoveAlong(object, {back, middle + aside, to}, time, /*turn=*/true).With(curve), callback);
}

void U35Skill::OnCreate() { Pool::RegisterPool(bullet_, bulletCount + 1); }

Routine U35Skill::IBulletSpawn() {
  PlaySkillSound();
  indexEnemies = 0;
  // The count includes bulletCount itself: 7 makes 8 rockets, the number given to the pool.
  for (int bulletSpawned = 0; bulletSpawned <= bulletCount; bulletSpawned++) {
    CharacterBase* enemy = NextEnemy();
    if (!enemy) break;
    Attack(enemy, /*left=*/bulletSpawned % 2 == 0);
    co_await Wait(0.05f);
  }
}

// Null when none is alive.
CharacterBase* U35Skill::NextEnemy() {
  const auto& enemies = GameSpawn::Instance()->enemies;
  // Looks at as many entries as the list has, so a list of dead enemies still ends the search.
  for (size_t tries = enemies.size(); tries > 0; tries--) {
    if (indexEnemies >= enemies.size()) indexEnemies = 0;
    CharacterBase* enemy = enemies[indexEnemies++];
    if (enemy && !enemy->IsDied) return enemy;
  }
  return nullptr;
}

void U35Skill::Attack(CharacterBase* enemy, bool left) {
  auto land = [this, victim = LifeRef<CharacterBase>(enemy)] {
    // The enemy may have died during the flight.
    if (!victim) return;
    hit.SetInfo(SkillDamage(damageLevel, percentDamage), uBase, hitType);
    victim->HitDam(hit);
  };
  Pool::Spawn(bullet_, firePoint->Position())->Shot1(enemy->object, bulletDuration, {this, land}, left);
}

}  // namespace Vastel
