/*
 * Throws an anchor at the target, then holds the unit still while it strikes at short intervals.
 * Shot sends the anchor out and starts Grapple, which pauses the unit, ticks until time runs out
 * or no enemy is near, and resumes. The anchor stays in `bullet` meanwhile, and each way out of
 * the skill has to haul it in.
 */
#include "units/types/U29.h"

#include "battle/flow/GameManager.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U29Base, RaiderBase)
FIELDS(U29Anim, UAnim, openSkillAnim, closeAnim)
FIELDS(U29AttackBase, UAttackBaseNonBullet)
FIELDS(U29Bullet, FrontBullet, chain)
FIELDS(U29Skill, USkillAttackBase, damageLevel, deltaDamage, durationLv1, durationLv5, deltaShot)

void U29Anim::AttackBase(bool toIdle) {
  if (!GameManager::Instance()->WaveEnding) BaseAnim::AttackBase(toIdle);
}

void U29Anim::AttackSkill(bool) {
  constexpr float kFlash = 4, kFlashTime = 0.2f;
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openSkillAnim, /*loop=*/false, /*toIdle=*/false);
  SetTimeScale(kFlash);
  // Four times the speed for 0.2 seconds plays 0.8 seconds of the throw.
  After(kFlashTime, this, [this] { SetTimeScale(1); });
}

Routine U29AttackBase::Blows() {
  uBase->Damage(hit);
  co_await Wait(0.1f);
  PlayEffect();
  uBase->Damage(hit);
}

// ---- U29Bullet

void U29Bullet::Shoot(float newSpeed, Vec2 newDirection, float acceleration, BulletType type) {
  constexpr float kSpeed = 20;  // world units a second
  FrontBullet::Shoot(newSpeed, newDirection, acceleration, type);
  if (!target) return Destroy();
  from = object->Position();
  flown = 0;
  // The tween moves a share from 0 to 1, not a position: 10 units away takes 0.5 seconds. If the
  // target moves, the time stays and the anchor's real speed changes.
  Change(this, &flown, 1, Distance(from, target->object->Position()) / kSpeed).With(Ease::Linear);
  // Sets place, size and chain at once, so no frame shows them from an earlier throw.
  EachFrame();
}

// It follows its target instead of hanging in it: the target may go to its pool at any time.
void U29Bullet::EachFrame() {
  if (!target || !target->object->IsActive()) return Destroy();
  // Once the share is 1 this is the target's own position, which is what makes the anchor stick.
  object->SetPosition(Lerp(from, target->object->Position(), flown));
  if (sprite) sprite->object->local.scale = {flown, flown};
  if (chain) chain->points = {from, object->Position()};
}

void U29Bullet::Hit(Collider& other) {
  auto* victim = other.Get<IHitbox>();
  if (!victim) return;
  isHitted = true;
  // Switched off before the victim takes the hit, so the anchor cannot strike again while it
  // sticks.
  HitCollider->SetEnabled(false);
  ShowBurst(destroyEffect, object->Position());
  victim->TakeHit(hitInfor, object->Position());
}

// ---- U29Skill

void U29Skill::Shot() {
  PlayAttackSound();
  if (!uBase->HasTarget()) return;
  PlaySkillSound();
  // `bullet` holds a single anchor; an earlier one would be lost from sight here and stay out.
  HaulIn();
  bullet = ShootAtTarget(bulletPrefab, Part(percentDamage, uBase->GetDamage()), type);
  uBase->Target->AddStatusEffect(StatusEffectType::Disarm, durationLv1, /*deltaShot=*/1, /*value=*/1);
  StartLasting(Grapple());
}

Routine U29Skill::Grapple() {
  uBase->Pause();
  ticks.Start(IsMaxSkill() ? durationLv5 : durationLv1, deltaShot);
  while (ticks.Lasts()) {
    if (ticks.Advance()) DeltaShot();
    co_await NextFrame();
  }
  HaulIn();
  if (EndPause()) uanim->PlayLocked(uBase->Need<U29Anim>()->closeAnim);
  StopSound();
}

void U29Skill::DeltaShot() {
  // Ending the ticks makes the loop in Grapple stop, so the unit is released early.
  if (!HasEnemyAround()) return ticks.End();
  hitInfor.SetInfo(SkillDamage(damageLevel, deltaDamage), uBase, HitType::Skill);
  uBase->Damage(hitInfor);
}

void U29Skill::HaulIn() {
  if (bullet) bullet->DestroyWithEffect();
}

void U29Skill::DestroyAttack() {
  USkillAttackBase::DestroyAttack();
  // A Grapple that is broken off does not reach its own HaulIn.
  HaulIn();
}

void U29Skill::Unbinding() {
  USkillAttackBase::Unbinding();
  HaulIn();
}

}  // namespace Vastel
