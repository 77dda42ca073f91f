/*
 * Fires a burst through one counter, NumberBullet, which the skill lowers and the animation reads.
 * Each shot is a whole attack: the animation plays, Shot takes one off, and EndAttack keeps the
 * unit in its skill while the counter is not zero. A full burst runs 4, 3, 2, 1, 0; at 0 EndAttack
 * leaves the skill and refills the counter.
 */
#include "units/types/U23.h"

#include "battle/flow/GameManager.h"
#include "combat/shots/FrontBullet.h"
#include "data/CardData.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UAttack.h"
#include "units/UStats.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U23Base, UBase)
FIELDS(U23Anim, UAnim, transformState, idle2)
FIELDS(U23Skill, UAttackComponent, damageLevel, percentDamage, multiDamage, bulletSpeed, bulletPrefab)

void U23Base::OnStatsDerived() {
  constexpr int kFastLevel = 3;
  Stat->aspd.SetBaseValue(data->ability->cLevel < kFastLevel ? 200 : 1000, /*reset=*/true);
}

int U23Base::GetAttackRange() {
  constexpr int kWholeBoard = 10;  // cells
  return Attack->isSkill ? kWholeBoard : UBase::GetAttackRange();
}

// ---- U23Anim

void U23Anim::AttackSkill(bool toIdle) {
  if (GameManager::Instance()->WaveEnding) return;
  // A full counter marks the first shot, so the unfolding goes before the skill animation; with 3,
  // 2 or 1 left that step is skipped.
  if (static_cast<U23Base*>(uBase)->NumberBullet == U23Base::kBurst) {
    SetAnim(transformState, /*loop=*/false, /*toIdle=*/false);
    AddAnim(skillState, /*loop=*/false, /*delay=*/0);
  } else {
    BaseAnim::AttackSkill(toIdle);
  }
  SetTimeScale(uBase->data->ability->IsMax() ? 10 : 2);
}

void U23Anim::Idle() {
  if (uBase->Attack->isSkill) SetAnim(idle2, /*loop=*/true, /*toIdle=*/false);
  else UAnim::Idle();
}

// ---- U23Skill

void U23Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U23Skill::Initialize() {
  UAttackComponent::Initialize();
  u23Base = static_cast<U23Base*>(uBase);
}

void U23Skill::Updating() {
  UAttackComponent::Updating();
  if (uBase->Target)
    uBase->body->SetRotation(SignedAngle({0, 1}, uBase->Target->object->Position() - uBase->object->Position()));
}

void U23Skill::OnStartPlayAnim() {
  if (u23Base->NumberBullet == U23Base::kBurst) UAttackComponent::OnStartPlayAnim();
}

void U23Skill::Shot() {
  int& left = u23Base->NumberBullet;
  // Silence empties the counter: nothing is fired here, and EndAttack then closes the burst.
  if (uattack->isSilent) left = 0;
  else if (left == 0) left = U23Base::kBurst;
  if (left > 0) {
    left--;
    SpawnBulet();
  }
  PlaySkillSound();
}

void U23Skill::SpawnBulet() {
  if (!uBase->HasTarget()) return;
  // With power 200, level value 300, part 0.5 and attack 50 this gives 0.5 * 60000 / 100 + 2 * 50
  // = 400. The products are 64-bit because large stats could overflow an int.
  const float ofPower = percentDamage * static_cast<float>(int64_t{uBase->GetAp()} * AtLevel(damageLevel)) / 100;
  const int damage = static_cast<int>(ofPower + static_cast<float>(int64_t{multiDamage} * uBase->GetDamage()));
  ShootThrough(bulletPrefab, UnitSigns::SniperDamage(damage),
               bulletSpeed > 0 ? bulletSpeed : uBase->Stat->GetBulletSpeed());
}

// While it counts as attacking it gains no mana.
void U23Skill::EndAttack() {
  const bool goesOn = u23Base->NumberBullet != 0;
  uattack->Attacking = false;
  SetAttackState(goesOn);
  SetToSkill(goesOn);
  if (!goesOn) u23Base->NumberBullet = U23Base::kBurst;
}

void U23Skill::Stun() {
  EndAttack();
  // With shots left, EndAttack has just set the attack state again, so it is cleared here; the
  // counter keeps the rest of the burst.
  SetAttackState(false);
}

void U23Skill::Unbinding() {
  UAttackComponent::Unbinding();
  // Otherwise a unit taken off in mid-burst would start again with the remainder, and without
  // unfolding.
  u23Base->NumberBullet = U23Base::kBurst;
}

}  // namespace Vastel
