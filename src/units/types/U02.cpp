/*
 * A striker with a burst of quick blows and a spinning skill. Both run as routines that Shot
 * starts, while the clips are played by U02Anim. The spin loops its clip without an end of its
 * own, so Spin must close it when the ticks are over.
 */
#include "units/types/U02.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(U02Base, UBase)
FIELDS(U02Anim, UAnim, openSkillAnim, closeAnim)
FIELDS(U02AttackBase, UAttackBaseNonBullet, attackCount)
FIELDS(U02Skill, UAttackComponent, damageLevel, deltaDamage, deltaShot, loopCount, level5LoopCount, attackEffect)

void U02Anim::AttackBase(bool toIdle) {
  if (!GameManager::Instance()->WaveEnding) BaseAnim::AttackBase(toIdle);
}

// The opening clip plays once, then the spin repeats until ForceCloseSkill cuts in.
void U02Anim::AttackSkill(bool) {
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openSkillAnim, /*loop=*/false, /*toIdle=*/false);
  AddAnim(skillState, /*loop=*/true, 0);
}

void U02AttackBase::Shot() {
  if (!uBase->HasTarget()) return;
  PlayAttackSound();
  SetHitInfo();
  Start(Blows());
}

// With 3 blows the hits fall at about 0, 0.1 and 0.2 seconds, all with the hit info that Shot set
// beforehand.
Routine U02AttackBase::Blows() {
  for (int i = 0; i < attackCount; i++) {
    PlayEffect();
    TakeHit();
    co_await Wait(0.1f);
  }
}

void U02Skill::Initialize() {
  UAttackComponent::Initialize();
  u02anim = uBase->Get<U02Anim>();
  ShowSpin(false);
}

void U02Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  PlaySkillSound();
}

void U02Skill::Shot() {
  constexpr float kTurn = 0.34f;  // seconds
  ShowSpin(true);
  // The length follows from the turns: 6 take 2.04 seconds, 9 take 3.06.
  ticks.Start(static_cast<float>(IsMaxSkill() ? level5LoopCount : loopCount) * kTurn, deltaShot);
  Start(Spin());
}

// Ends when the time is up, when the unit leaves its attack state or when a tick finds nobody
// around. All three ways lead through the same closing steps. The synergy is applied once for the
// whole spin, not for each tick.
Routine U02Skill::Spin() {
  uBase->ApplySynergy();
  while (ticks.Lasts() && uBase->state == UnitState::Attack) {
    if (ticks.Advance() && !HitAround()) ticks.End();
    co_await NextFrame();
  }
  u02anim->ForceCloseSkill();
  ShowSpin(false);
  StopSound();
}

// False when nobody is there.
bool U02Skill::HitAround() {
  if (!HasEnemyAround()) return false;
  // Worked out anew at each tick, so the damage follows changes during the spin.
  hitInfor.SetInfo(SkillDamage(damageLevel, deltaDamage), uBase, HitType::Skill);
  for (BackgroundHitBox* cell : CellOf(uBase)->Edge) cell->HitE(hitInfor);
  return true;
}

// Hides the effect here too, for an attack that ends while Spin is still waiting for its next
// frame.
void U02Skill::EndAttack() {
  UAttackComponent::EndAttack();
  ShowSpin(false);
}

void U02Skill::Unbinding() {
  UAttackComponent::Unbinding();
  ShowSpin(false);
}

void U02Skill::ShowSpin(bool shown) {
  if (attackEffect) attackEffect->SetActive(shown);
}

}  // namespace Vastel
