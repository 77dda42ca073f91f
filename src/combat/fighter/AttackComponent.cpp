/*
 * Runs one attack from its choice to its end. PreAttack arms the timers, then each Updating checks
 * the target and calls Attacking, which starts the clip the first time and afterwards only watches
 * for a clip that hangs. The strike itself is left to Shot in the derived classes. isAttacking is
 * the shared switch: while it is set no new clip starts.
 */
#include "combat/fighter/AttackComponent.h"

#include "battle/flow/GameSpawn.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/MoveBase.h"
#include "combat/shots/FrontBullet.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundItem.h"

namespace Vastel {

FIELDS(AttackComponent, Component, IsUltimate, needTarget, firePoint, soundItem)

namespace {
constexpr float kLongestAttack = 4;  // seconds
}

void AttackComponent::Initialize() {
  // Initialize runs again at each restart; the parts found the first time are kept.
  if (character) return;
  character = GetInParents<CharacterBase>();
  if (!firePoint) firePoint = character->body->Find("firePoint");
  if (!soundItem) soundItem = character->GetInChildren<SoundItem>();
}

void AttackComponent::PreAttack() {
  isAttacking = false;
  unlockAttacking.StartCd(kLongestAttack);
  checkTargetDiedCd.StartCd(0.1f);
  ResetAim();
}

void AttackComponent::Updating() {
  if (!CheckTargetDied()) OnAttack();
}

// True means the state has changed and this update must not attack any more. A missing target is
// tolerated for the first 0.1 seconds after PreAttack; from then on the first call without one
// ends the attack.
bool AttackComponent::CheckTargetDied() {
  if (!needTarget) return false;
  checkTargetDiedCd.Cd();
  if (checkTargetDiedCd.IsCd() || character->HasTarget()) return false;
  character->ChangeState(UnitState::EndAttack);
  return true;
}

void AttackComponent::Attacking() {
  if (isAttacking) return CheckLoop();
  SetAttackState(true);
  PlayAttackAnim();
}

void AttackComponent::CheckLoop() {
  if (!isAttacking) return;
  unlockAttacking.Cd();
  // Clearing the flag lets the next Attacking play the clip anew.
  if (unlockAttacking.IsOut()) SetAttackState(false);
}

void AttackComponent::PlayAttackAnim() {
  BaseAnim& anim = *character->animBase;
  OnStartPlayAnim();
  // SetAnim ignores requests while locked, so the old lock goes first. The new one is set after
  // the clip has started, because its time is read from the current clip.
  anim.Unlocking();
  if (IsUltimate) anim.AttackSkill(/*toIdle=*/false);
  else anim.AttackBase(/*toIdle=*/false);
  anim.LockCurrent();
}

void AttackComponent::EndAttack() {
  character->attackBase->Attacking = false;
  SetAttackState(false);
  SetToSkill(false);
  // Ends what the attack still has running over several frames, such as the ticks of a beam.
  StopRoutines();
}

bool AttackComponent::Opposite() {
  // The bound itself is excluded: with offBy at 3, an angle of -2.9 passes and one of 3 does not.
  return std::abs(SignedAngle(character->moveBase->GetPos(), character->moveBase->GetDes())) < offBy;
}

void AttackComponent::Unbinding() { SetAttackState(false); }

void AttackComponent::SetAttackState(bool isState) {
  isAttacking = isState;
  // Rearmed at the release, so the next attack has its full four seconds.
  if (!isState) unlockAttacking.StartCd(kLongestAttack);
}

void AttackComponent::SetToSkill(bool status) { character->attackBase->ChangeAttackType(status); }

FrontBullet* AttackComponent::ShootAtTarget(FrontBullet* bulletPrefab, int damage, HitType type) {
  return ShootAtTarget(bulletPrefab, damage, type, firePoint->Position());
}

FrontBullet* AttackComponent::ShootAtTarget(FrontBullet* bulletPrefab, int damage, HitType type, Vec2 from) {
  FrontBullet* bullet = GameSpawn::Instance()->SpawnBullet(bulletPrefab, from);
  // The spawn may yield nothing, so callers have to expect null.
  if (!bullet) return nullptr;
  bullet->SetHitInfor(damage, character, type);
  bullet->SetTarget(character->Target);
  // The direction comes from the fire point even when the bullet starts elsewhere.
  bullet->Shoot(character->statBase->GetBulletSpeed(), firePoint->Up());
  return bullet;
}

void AttackComponent::PlayAttackSound() {
  if (soundItem) soundItem->PlayAttack();
}
void AttackComponent::PlaySkillSound() {
  if (soundItem) soundItem->PlaySkill();
}
void AttackComponent::PlayEndSkillSound() {
  if (soundItem) soundItem->PlaySoundEndSkill();
}
void AttackComponent::StopSound() {
  if (soundItem) soundItem->StopSound();
}

}  // namespace Vastel
