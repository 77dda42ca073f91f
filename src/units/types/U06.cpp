/*
 * Fire bombs as a skill, beside a plain attack that hits its target directly. The skill chooses
 * victims and works out the damage, then hands both to a pooled bullet. The bullet flies by itself
 * and on landing calls back for the sound, deals the hit and sets the victim burning.
 */
#include "units/types/U06.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/StatusEffects.h"
#include "engine/content/Fields.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U06Anim, UAnim, openAnim, closeAnim)
FIELDS(U06Attack, UAttackBaseNonBullet)
FIELDS(U06Bullet, ThrownBullet, icon)
FIELDS(U06Skill, UAttackComponent, percentDamage, duration, durationLv3, bulletPrefab1)

// Each clip follows when the one before is over, however slow its attack speed makes them.
void U06Anim::AttackSkill(bool) {
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openAnim, /*loop=*/false, /*toIdle=*/false);
  AddAnim(skillState, /*loop=*/false, 0);
  AddAnim(closeAnim, /*loop=*/false, 0);
  SetAttackSpeed();
}

// The sound belongs to the start of the clip, so it is heard even if the target is gone when Shot
// comes.
void U06Attack::OnStartPlayAnim() {
  UAttackBaseNonBullet::OnStartPlayAnim();
  PlayAttackSound();
}

void U06Attack::Shot() {
  if (!uBase->HasTarget()) return;
  PlayEffect();
  SetHitInfo();
  TakeHit();
}

void U06Bullet::Shot(int damage, CharacterBase* target, float duration, Callback<> oncompleted) {
  constexpr float kFlight = 0.5f;  // seconds
  // The path bends at a point three fifths of the way along. From (0, 0) to (5, 2) that is (3, 5),
  // 3 above the higher end; from (0, 0) to (5, 0) it is (3, 1.5).
  const Vec2 from = object->Position(), to = target->object->Position();
  const float top = from.y == to.y ? from.y + 1.5f : std::max(from.y, to.y) + 3;
  if (icon) {
    // A pooled copy can still be turned and shrunk from its last throw.
    icon->local = {};
    // Lasts longer than the flight, so the bomb is still spinning when it lands.
    Turn(icon, 2040, 0.6f).With(Ease::Linear);
    engine::Scale(icon, {0.7f, 0.7f}, 0.3f);
  }
  victim = target;
  hit.SetInfo(damage, HitType::Skill);
  burnTime = duration;
  onLanded = std::move(oncompleted);
  Fly(MoveAlong(object, {{(2 * from.x + 3 * to.x) / 5, top}, to}, kFlight).With(Ease::Linear),
      {this, &U06Bullet::Land});
}

void U06Bullet::Land() {
  onLanded();
  if (victim) victim->HitDam(hit);
  // Tested again because the hit just before may have killed the victim.
  if (victim) victim->AddStatusEffect(StatusEffectType::Burn, burnTime, /*deltaShot=*/0.1f, /*value=*/1);
}

void U06Skill::OnCreate() { Pool::RegisterPool(bulletPrefab1, 3); }

void U06Skill::Shot() {
  AimAt(GameSpawn::Instance()->GetRandomEnemy(uBase->isFake));
  if (!uBase->Target) return;
  const int damage = Part(percentDamage, uBase->GetAp());
  Throw(uBase->Target, damage);
  if (!IsMaxSkill()) return;
  // The enemy is drawn when the delay is over, which may give the first victim again or nobody;
  // Throw ignores null. The damage stays that of the first bomb.
  After(0.2f, this, {this, [this, damage] { Throw(GameSpawn::Instance()->GetRandomEnemy(uBase->isFake), damage); }});
}

void U06Skill::Throw(CharacterBase* victim, int damage) {
  if (!victim) return;
  // Levels 0 and 1 use the shorter time, level 2 and above the longer.
  const float burns = skillLevel < 2 ? duration : durationLv3;
  Pool::Spawn(bulletPrefab1, firePoint->Position())->Shot(damage, victim, burns, {this, &U06Skill::PlaySkillSound});
}

}  // namespace Vastel
