/*
 * Holds the common enemy attacks: direct hits, a strike on the surrounding cells and a single
 * bullet. `Initialize` fetches the enemy's parts that the attacks use, and each `Shot` sets up its
 * damage before it strikes. When an attack ends, `CheckApplySkill` decides about the special one.
 */
#include "enemies/EAttackComponent.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/shots/FrontBullet.h"
#include "enemies/EAnim.h"
#include "enemies/EAttack.h"
#include "enemies/EBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(EAttackComponent, AttackComponent, type, ability)
FIELDS(EAttackNonBullet, EAttackComponent, percentDamage, attackCount, ef)
FIELDS(EAttackAround, EAttackComponent, percentDamage, stunTime)
FIELDS(ESkillAttackBase, EAttackComponent, bulletPrefab, percentDamage)

void EAttackComponent::Initialize() {
  AttackComponent::Initialize();
  eBase = static_cast<EBase*>(character);
  eattack = eBase->Attack;
  emove = eBase->Move;
  eanim = eBase->Anim;
  offBy = 2;
}

void EAttackComponent::EndAttack() {
  AttackComponent::EndAttack();
  eattack->CheckApplySkill();
}

// Does not go through `EndAttack`, so the flags are cleared by hand and the skill check is
// repeated here.
void EAttackComponent::EndButGoOn() {
  eattack->Attacking = false;
  SetAttackState(false);
  SetToSkill(false);
  eattack->CheckApplySkill();
}

void EAttackComponent::HitAround(int row, int lane, const HitInfor& hit, float stunTime) {
  BackgroundHitBox* middle = BoardController::Instance()->Cell(row, lane);
  // A position without a cell strikes nobody.
  if (!middle) return;
  for (BackgroundHitBox* cell : middle->Edge) {
    if (stunTime > 0) cell->HitUStun(hit, stunTime);
    else cell->HitU(hit);
  }
}

void EAttackNonBullet::Initialize() {
  EAttackComponent::Initialize();
  // Comes after the base call so that it has the last word; `Shot` checks for a target itself.
  needTarget = false;
}

void EAttackNonBullet::Shot() {
  if (!eBase->HasTarget()) return;
  PlayEffect();
  PlayAttackSound();
  SetHitInfo();
  TakeHit();
}

void EAttackNonBullet::PlayEffect() { ShowBurst(ef, eBase->Target->object->Position()); }

void EAttackNonBullet::SetHitInfo() { hit.SetInfo(Part(percentDamage, eBase->GetDamage()), eBase, type); }

void EAttackNonBullet::TakeHit() {
  // Each hit carries the full damage, so an `attackCount` of 3 deals it three times.
  for (int i = 0; i < attackCount; i++) eBase->Damage(hit);
}

void EAttackAround::Shot() {
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  // No target is asked for: the centre is the enemy's own cell.
  HitAround(eBase->Hit->PositionX, eBase->Hit->PositionY, hit, stunTime);
  PlaySkillSound();
}

void ESkillAttackBase::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 3);
}

void ESkillAttackBase::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetDamage()), type);
}

}  // namespace Vastel
