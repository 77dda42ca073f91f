/*
 * Ties an attack to its unit's other parts and lends skills a wider range or a substitute target.
 * Initialize copies the pointers out of the unit, so the unit must have found its parts before.
 * ReachEverywhere and AimAt remember what they replace, and EndAttack or Unbinding puts it back.
 * Of the two plain attacks at the end, one strikes the target at once and the other sends a
 * bullet.
 */
#include "units/UAttackComponent.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectCache.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/shots/FrontBullet.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "units/UAnim.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHitBox.h"
#include "units/UMove.h"

namespace Vastel {

FIELDS(UAttackComponent, AttackComponent)
FIELDS(UAttackBaseNonBullet, UAttackComponent, percentDamage, hitType, ef)
FIELDS(USkillAttackBase, UAttackComponent, bulletPrefab, percentDamage, type)

void UAttackComponent::Initialize() {
  AttackComponent::Initialize();
  uBase = static_cast<UBase*>(character);
  uattack = uBase->Attack;
  umove = uBase->Move;
  uanim = uBase->Anim;
  skillLevel = uBase->data->ability->cLevel;
}

void UAttackComponent::OnStartPlayAnim() {
  uattack->Attacking = true;
  const auto& effect = GameRS::Ins()->Effects->PreAbi;
  if (IsUltimate && effect) Pool::Spawn(effect, uBase->object->Position());
}

int UAttackComponent::SkillDamage(const std::vector<int>& percentByLevel) const {
  return PercentOf(uBase->GetAp(), AtLevel(percentByLevel));
}

// The cut to a whole number comes last, so no fraction is lost halfway. With 150 AP, 33 percent
// and a factor of 1.5 it is 4950, then 7425, then 74; cutting 49.5 to 49 first would end at 73.
// The product is formed in 64 bits so that large numbers do not overflow.
int UAttackComponent::SkillDamage(const std::vector<int>& percentByLevel, float factor) const {
  return static_cast<int>(factor * static_cast<float>(int64_t{uBase->GetAp()} * AtLevel(percentByLevel)) / 100);
}

BackgroundHitBox* UAttackComponent::CellOf(const CharacterBase* fighter) {
  return BoardController::Instance()->Cell(fighter->hitboxBase->PositionX, fighter->hitboxBase->PositionY);
}

bool UAttackComponent::HasEnemyAround() const {
  return std::ranges::any_of(CellOf(uBase)->Edge, [this](auto& cell) { return cell->GetE(uBase->isFake); });
}

PierceFrontBullet* UAttackComponent::ShootThrough(PierceFrontBullet* prefab, int damage, float speed) {
  PierceFrontBullet* shot = GameSpawn::Instance()->SpawnBullet(prefab, firePoint->Position());
  if (!shot) return nullptr;
  shot->SetHitInfor(damage, uBase, HitType::Skill);
  shot->SetTarget(uBase->Target);
  shot->Shoot(speed, firePoint->Up(), /*acceleration=*/0, BulletType::Undirected);
  return shot;
}

void UAttackComponent::StartLasting(Routine routine) {
  lasting.Stop();
  lasting = uBase->Start(std::move(routine));
}

// While isStunBase is set the unit stays paused: the end of a skill must not lift a stun.
bool UAttackComponent::EndPause() {
  if (!uattack->isStunBase) uBase->UnPause();
  return isAttacking;
}

// An ownRange of 0 or more marks a range that is already replaced. Without that check a second
// call would store kEverywhere as the unit's own range, and it would never get the real one back.
void UAttackComponent::ReachEverywhere() {
  if (!GameManager::Instance()->IsCombating || ownRange >= 0) return;
  ownRange = uattack->attackRange;
  uattack->SetAttackRange(kEverywhere);
}

// Only the first call stores the target. Aiming from A to B and then to C still leads back to A.
void UAttackComponent::AimAt(CharacterBase* other) {
  if (!otherTarget) ownTarget = uBase->Target;
  otherTarget = true;
  uBase->Target = other;
  umove->SetTarget(other);
}

void UAttackComponent::EndAttack() {
  AttackComponent::EndAttack();
  RestoreRangeAndTarget();
}

void UAttackComponent::Unbinding() {
  AttackComponent::Unbinding();
  StopRoutines();
  lasting.Stop();
  RestoreRangeAndTarget();
}

// Both marks are cleared as they are read, so Unbinding after EndAttack restores nothing twice.
void UAttackComponent::RestoreRangeAndTarget() {
  if (ownRange >= 0) uattack->SetAttackRange(std::exchange(ownRange, -1));
  if (!std::exchange(otherTarget, false)) return;
  uBase->Target = ownTarget;
  umove->SetTarget(ownTarget);
}

void UAttackBaseNonBullet::OnCreate() {
  if (ef) Pool::RegisterPool(ef, 3);
}

void UAttackBaseNonBullet::Initialize() {
  UAttackComponent::Initialize();
  needTarget = false;
}

// The effect comes before the blow, because it needs the position of a target that the blow may
// kill. The hit is filled anew for each shot, so it carries the damage of this moment. Without a
// target only the sound plays.
void UAttackBaseNonBullet::Shot() {
  if (uBase->HasTarget()) {
    PlayEffect();
    SetHitInfo();
    TakeHit();
  }
  PlayAttackSound();
}

void UAttackBaseNonBullet::SetHitInfo() { hit.SetInfo(Part(percentDamage, uBase->GetDamage()), uBase, hitType); }
void UAttackBaseNonBullet::TakeHit() { uBase->Damage(hit); }

void UAttackBaseNonBullet::PlayEffect() {
  if (uBase->Target) ShowBurst(ef, uBase->Target->object->Position());
}

void USkillAttackBase::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 5);
}

void USkillAttackBase::Shot() {
  if (uBase->HasTarget()) ShootAtTarget(bulletPrefab, Part(percentDamage, uBase->GetDamage()), type);
  PlayAttackSound();
}

}  // namespace Vastel
