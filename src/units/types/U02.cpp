#include "units/types/U02.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "units/UHitBox.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U02Base, UBase)
FIELDS(U02Anim, UAnim, openSkillAnim, closeAnim)
FIELDS(U02AttackBase, UAttackBaseNonBullet, attackCount)
FIELDS(U02Skill, UAttackComponent, damageLevel, deltaDamage, deltaShot, loopCount, level5LoopCount, attackEffect)

void U02Base::OnNormalAttack() {
  UBase::OnNormalAttack();
  UnitSigns::CheckStrikerStun(this, strikerStunPercent);
}

void U02Anim::AttackBase(bool toIdle) {
  if (!GameManager::Instance()->WaveEnding) BaseAnim::AttackBase(toIdle);
}

void U02Anim::AttackSkill(bool) {
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openSkillAnim, false, false);
  AddAnim(skillState, true, 0);
}

void U02Anim::ForceCloseSkill() {
  Unlocking();
  SetAnim(closeAnim, false, false);
  LockCurrent();
}

void U02AttackBase::Shot() {
  if (!uBase->HasTarget()) return;
  PlayAttackSound();
  SetHitInfo();
  Start(Blows());
}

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
  durationCd.StartCd(static_cast<float>(IsMaxSkill() ? level5LoopCount : loopCount) * kTurn);
  deltaShotCd.StartCd(deltaShot);
  Start(Spin());
}

Routine U02Skill::Spin() {
  uBase->ApplySynergy();
  while (durationCd.IsCd() && uBase->state == UnitState::Attack) {
    durationCd.Cd();
    deltaShotCd.Cd();
    if (deltaShotCd.IsOut()) {
      if (!HitAround()) durationCd.EndImmediate();
      deltaShotCd.StartCd(deltaShot);
    }
    co_await NextFrame();
  }
  u02anim->ForceCloseSkill();
  ShowSpin(false);
  StopSound();
}

// False when nobody is there.
bool U02Skill::HitAround() {
  const auto& around = BoardController::Instance()->Cell(uBase->Hit->PositionX, uBase->Hit->PositionY)->Edge;
  if (std::ranges::none_of(around, [this](auto& cell) { return cell->GetE(uBase->isFake); })) return false;
  const float hundredths = static_cast<float>(int64_t{uBase->GetAp()} * damageLevel.at(skillLevel));
  hitInfor.SetInfo(static_cast<int>(deltaDamage * hundredths / 100), uBase, HitType::Skill);
  for (BackgroundHitBox* cell : around) cell->HitE(hitInfor);
  return true;
}

void U02Skill::EndAttack() {
  UAttackComponent::EndAttack();
  ShowSpin(false);
}

void U02Skill::ShowSpin(bool shown) {
  if (attackEffect) attackEffect->SetActive(shown);
}

}  // namespace Vastel
