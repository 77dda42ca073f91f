/*
 * Lets an archer shoot faster with each arrow until a full stack is reached. Shot raises
 * currentTurn, GetApsd turns that count into the pace of clips and attacks, and U19Base hands the
 * pace to the attack. U19Anim asks IsMaxTurn which stance to play. Unbinding empties the stack.
 */
#include "units/types/U19.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "data/CardData.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHealth.h"

namespace Vastel {

FIELDS(U19Base, UBase, normalAttack)
FIELDS(U19AttackBase, USkillAttackBase, bulletPrefab2, stack, baseAspd, baseAp, level3PercentDamage, turnLevel)
FIELDS(U19Anim, UAnim, idle2, openAnim, attack2, attackBase)
FIELDS(U19Bullet, FrontBullet, sprite2)

float U19Base::GetAspd() {
  constexpr float kDecimals = 10000;
  // Stores the wait as well as returning it, rounded to four decimals: 0.83333 becomes 0.8333.
  return Attack->waitForNext = std::nearbyint(normalAttack->GetApsd() * kDecimals) / kDecimals;
}

// ---- U19AttackBase

void U19AttackBase::OnCreate() {
  USkillAttackBase::OnCreate();
  Pool::RegisterPool(bulletPrefab2, 3);
}

void U19AttackBase::Initialize() {
  USkillAttackBase::Initialize();
  maxTurn = AtLevel(turnLevel);
}

float U19AttackBase::GetApsd() {
  constexpr int kPlain = 100;
  const int own = uBase->data->unitData->aspd + uBase->data->level * uBase->data->unitData->aspdUp;
  // With an own speed of 100, baseAspd 10, baseAp 0 and currentTurn 3, 2 percent of 1000 adds 20
  // and makes 120: ten percent for each turn after the first. The clips then run at 1.2.
  const int stacked = own + PercentOf(currentTurn - 1, int64_t{baseAspd} * own + int64_t{baseAp} * uBase->GetAp());
  // Below 1 the plain 100 is used, which also keeps the division from meeting zero.
  const auto speed = static_cast<float>(stacked >= 1 ? stacked : kPlain);
  uanim->SetTimeScale(speed / kPlain);
  return Constant::BaseAspd / speed;
}

void U19AttackBase::OnStartPlayAnim() {
  // Called for its side effect: the clip about to start takes the present pace.
  GetApsd();
  USkillAttackBase::OnStartPlayAnim();
}

void U19AttackBase::Shot() {
  if (!uBase->HasTarget()) return;
  // Shown before the count rises, so the entries run from 0: with maxTurn 5, the fifth arrow and
  // all later ones show entry 4.
  ShowStack(std::min(currentTurn, maxTurn - 1));
  currentTurn = std::min(currentTurn + 1, maxTurn);
  PlayAttackSound();
  // Uses the raised count, so the first arrow already has one turn's worth.
  const float more = skillLevel > 1 ? level3PercentDamage * static_cast<float>(currentTurn) : 0;
  const int damage = Part(percentDamage + more, uBase->GetDamage());
  // The arrow that fills the stack is already of the second kind. If none was shot, there is no
  // healing either.
  if (!ShootAtTarget(IsMaxTurn() ? bulletPrefab2 : bulletPrefab, damage, type)) return;
  if (IsMaxTurn() && IsMaxSkill()) uBase->Health->ChangeHp(damage, HitType::Heal);
}

void U19AttackBase::Unbinding() {
  USkillAttackBase::Unbinding();
  currentTurn = 0;
  // No index is -1, so all entries are hidden.
  ShowStack(-1);
}

void U19AttackBase::ShowStack(int shown) {
  for (int i = 0; i < std::ssize(stack); i++) stack[i]->SetActive(i == shown);
}

// ---- U19Anim

void U19Anim::AttackBase(bool toIdle) {
  if (GameManager::Instance()->WaveEnding) return;
  if (attackBase->IsMaxTurn()) return PlayOpened(attack2, /*loop=*/false);
  // The next full stack has to play the opening clip again.
  opened = false;
  BaseAnim::AttackBase(toIdle);
}

void U19Anim::Idle() {
  if (attackBase->IsMaxTurn()) PlayOpened(idle2, /*loop=*/true);
  else UAnim::Idle();
}

void U19Anim::PlayOpened(Name clip, bool loop) {
  // Only the first call in this stance plays openAnim and queues the clip behind it; later ones go
  // straight to the clip.
  if (std::exchange(opened, true)) return SetAnim(clip, loop, /*toIdle=*/false);
  SetAnim(openAnim, /*loop=*/false, /*toIdle=*/false);
  AddAnim(clip, loop, /*delay=*/0);
}

// ---- U19Bullet

void U19Bullet::Initalize() {
  FrontBullet::Initalize();
  // Undoes the hiding in RemoveMe, for an arrow that is used again.
  Show(true);
}

void U19Bullet::EachStep() {
  // After its hit the arrow still exists for a second and must not fly on.
  if (!isDestroyed) FrontBullet::EachStep();
}

void U19Bullet::RemoveMe() {
  constexpr float kLingers = 1;  // seconds
  Show(false);
  if (myTrail) myTrail->Stop();
  RemoveAllOnDestroy();
  // Only this gives the arrow back; until then it is hidden and its trail can fade.
  After(kLingers, this, [this] { GameSpawn::Instance()->RemoveBullet(this); });
}

void U19Bullet::Show(bool shown) {
  if (sprite) sprite->object->SetActive(shown);
  if (sprite2) sprite2->SetActive(shown);
}

}  // namespace Vastel
