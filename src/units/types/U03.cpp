/*
 * A sniper's skill in two stages: OnStartPlayAnim picks and marks the enemy with the least HP, and
 * Shot fires at it later in the clip. The flag shooted links the two. It is cleared when aiming
 * begins and set when a shot goes off, and EndAttack reads it to decide whether the skill must be
 * tried again.
 */
#include "units/types/U03.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/Decorations.h"
#include "combat/shots/FrontBullet.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"
#include "units/UMove.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U03Anim, UAnim, openAnim)
FIELDS(U03Skill, UAttackComponent, damageLevel, bulletSpeed, bulletPrefab, aimingPoint, gun, aimEffect)

void U03Anim::AttackSkill(bool) {
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openAnim, /*loop=*/false, /*toIdle=*/false);
  AddAnim(skillState, /*loop=*/false, 0);
  SetAttackSpeed();
}

void U03Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U03Skill::Initialize() {
  UAttackComponent::Initialize();
  // Starts as if a shot had been fired, so that an attack which ends before the first aiming asks
  // for no repeat.
  needTarget = shooted = true;
  MarkTarget(nullptr);
}

void U03Skill::Updating() {
  // The angle is measured from straight up: a target right above gives 0.
  if (gun && ownTarget) gun->SetRotation(SignedAngle({0, 1}, ownTarget->object->Position() - object->Position()));
  else if (aimEffect) aimEffect->Stop();
  UAttackComponent::Updating();
}

void U03Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  shooted = false;
  AimAt(GameSpawn::Instance()->GetEnemyHpLeast(uBase->isFake));
  umove->ForceAim();
  MarkTarget(uBase->Target);
}

// Takes the mark off as soon as the base class reports the target dead, and passes that answer on.
bool U03Skill::CheckTargetDied() {
  if (!UAttackComponent::CheckTargetDied()) return false;
  MarkTarget(nullptr);
  return true;
}

void U03Skill::Shot() {
  needTarget = false;
  // From the shot on the clip runs at the constant time scale, no longer at the pace that
  // AttackSkill set.
  uanim->SetTimeScale(Constant::AnimTimeScale);
  MarkTarget(nullptr);
  // Leaves shooted false, which makes EndAttack ask for the skill again.
  if (!uBase->HasTarget()) return;
  shooted = true;
  PlaySkillSound();
  Fire();
  uBase->ApplySynergy();
}

// The direction is taken from the muzzle to where the target stands now. If no bullet can be had,
// the shot still counts as fired, since shooted is already set.
void U03Skill::Fire() {
  const Vec2 from = firePoint->Position();
  FrontBullet* bullet = GameSpawn::Instance()->SpawnBullet<FrontBullet>(bulletPrefab, from);
  if (!bullet) return;
  bullet->SetHitInfor(UnitSigns::SniperDamage(SkillDamage(damageLevel)), uBase, HitType::Skill);
  bullet->SetTarget(uBase->Target);
  bullet->Shoot(bulletSpeed, uBase->Target->object->Position() - from, 0, BulletType::Undirected);
}

void U03Skill::EndAttack() {
  UAttackComponent::EndAttack();
  MarkTarget(nullptr);
  if (!shooted) SetToSkill(true);
}

void U03Skill::Unbinding() {
  UAttackComponent::Unbinding();
  MarkTarget(nullptr);
}

// Null takes the mark away: the effect stops, and the aiming point lets go of its target and is
// switched off.
void U03Skill::MarkTarget(CharacterBase* victim) {
  if (aimEffect) victim ? aimEffect->Play() : aimEffect->Stop();
  if (!aimingPoint) return;
  aimingPoint->SetTarget(victim ? victim->object : nullptr);
  aimingPoint->object->SetActive(victim != nullptr);
}

}  // namespace Vastel
