/*
 * Leads a fighter through its round of attacks. ChooseAttack makes the normal attack or the skill
 * current, the end of the clip calls EndAttack, and EndState then waits out the pause and sends
 * the fighter to aim or to walk. Strikes add mana; once it is full, CheckApplySkill sets isSkill,
 * which the next ChooseAttack follows. So isSkill tells what is wanted and current what is under
 * way, and the two may differ for a while. OnPreload must come before this round, since it finds
 * the fighter and connects the clip events.
 */
#include "combat/fighter/CharacterAttack.h"

#include "combat/bars/HpbarBase.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/AttackComponent.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/MoveBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(CharacterAttack, Component, attackRange, UseAspdBase, waitForNext)

template <class F>
void CharacterAttack::ForBoth(F&& act) const {
  if (AttackComponent* normal = Normal()) act(*normal);
  if (AttackComponent* ultimate = Ultimate()) act(*ultimate);
}

void CharacterAttack::OnCreate() {
  ForBoth([](AttackComponent& attack) {
    attack.Preload();
    attack.OnCreate();
  });
}

void CharacterAttack::OnPreload() {
  characterBase = Get<CharacterBase>();
  // 0 stands for "not set in content".
  if (attackRange == 0) attackRange = RecordRange();
  BaseAnim& anim = *characterBase->animBase;
  if (AttackComponent* ultimate = Ultimate()) anim.AddActionOnAttackSkill({ultimate, &AttackComponent::Shot});
  anim.AddActionOnEndAttack({this, &CharacterAttack::EndAttack});
}

void CharacterAttack::Initialize() {
  ForBoth([](AttackComponent& attack) { attack.Initialize(); });
  current = Normal();
  mpGainBonus = 0;
  updatable = attackable = cooldowning = preEnd = false;
  isSilent = isDisarm = isStunBase = isInvisible = false;
  // After the attacks are initialized, because the chosen one is told of the change. Mana that is
  // already full makes the skill the first attack.
  ChangeAttackType(maxMp <= curMp);
}

// Mana stays as it is; only the flags, the bonus and the pause start afresh.
void CharacterAttack::Restart() {
  Initialize();
  SetAspd(/*forceZero=*/true);
}

void CharacterAttack::ChooseAttack() {
  if (SkillRunsOut()) current->EndAttack();  // the next clip takes the place of its "end"
  current = isSkill ? Ultimate() : Normal();
  if (current) current->PreAttack();
}

bool CharacterAttack::CastsSkill() const { return current && current.get() == Ultimate(); }

// It has struck, but its clip is not over.
bool CharacterAttack::SkillRunsOut() const { return CastsSkill() && current->isAttacking && !isSkill; }

void CharacterAttack::ResetAim() {
  if (current) current->ResetAim();
}

void CharacterAttack::StartAttack() {
  ResetAim();
  // attackable is not set here; Cooldowning does that when the pause is over.
  updatable = cooldowning = true;
}

void CharacterAttack::Updating() {
  // The order matters: Cooldowning may set attackable in this very call, and the last test then
  // lets the attack begin without losing an update.
  if (!updatable || Cooldowning() || !attackable) return;
  if (isSkill) SkillUpdating();
  else if (!isDisarm) NormalUpdating();
}

void CharacterAttack::UpdateCurrent() {
  // Disarming blocks the normal attack only. The fighter stands idle, unless it is walking and
  // needs its walking clip.
  if (isDisarm && !isSkill) {
    if (!characterBase->moveBase->moving) characterBase->animBase->Idle();
    return;
  }
  if (isDisarm && !CastsSkill()) ChooseAttack();  // its mana is full by now
  if (current) current->Updating();
}

void CharacterAttack::EndAttack() {
  BaseAnim& anim = *characterBase->animBase;
  if (current) current->EndAttack();
  // The clip may still be locked, and Idle would then be ignored.
  anim.Unlocking();
  if (anim.anim->Current() != anim.moveState) anim.Idle();  // else it is on its way to the next target
  SetAspd(/*forceZero=*/false);
  characterBase->ChangeState(UnitState::EndAttack);
}

// Meant to be called again and again while the state lasts: the first call starts the pause, the
// later ones count it down, and the one that finds it over picks the next state.
void CharacterAttack::EndState() {
  PreEndState();
  if (Cooldowning()) return;
  preEnd = false;
  OnCooledDown();
  bool inReach = characterBase->moveBase->Inside(characterBase->Target);
  characterBase->ChangeState(inReach ? UnitState::Aim : UnitState::Move);
}

// An attack that lost its target plays on, and stays the current one: the end of its clip must find it.
void CharacterAttack::PreEndState() {
  if (preEnd) return;
  if (!current || !current->isAttacking) ChooseAttack();
  // preEnd keeps later calls from starting the pause over; EndState clears it for the next round.
  preEnd = cooldowning = true;
  if (UseAspdBase) SetAspd(/*forceZero=*/false);
  else apsdCd.StartCd(waitForNext);
}

// True while the fighter has to wait. Each call moves the timer on, so a second call in the same
// update would shorten the pause.
bool CharacterAttack::Cooldowning() {
  if (!cooldowning) return false;
  if (apsdCd.IsCd()) {
    apsdCd.Cd();
    return true;
  }
  attackable = true;
  cooldowning = false;
  return false;
}

// GetAspd is taken as the length of the pause: the larger it is, the slower the attacks. Zero
// makes the fighter ready at the next check.
void CharacterAttack::SetAspd(bool forceZero) { apsdCd.StartCd(forceZero ? 0 : characterBase->GetAspd()); }

void CharacterAttack::StartCooldown() {
  SetAspd(/*forceZero=*/false);
  cooldowning = true;
}

void CharacterAttack::Stun() {
  if (current) current->Stun();
  ChooseAnew();
}

// An attack was cut short. If that was the skill, its mana may be gone.
void CharacterAttack::ChooseAnew() {
  // In other states nothing was cut short, so a walking fighter keeps walking.
  if (characterBase->state == UnitState::Attack) characterBase->ChangeState(UnitState::ChooseAttack);
}

void CharacterAttack::Unbinding() {
  ForBoth([](AttackComponent& attack) { attack.Unbinding(); });
}

void CharacterAttack::ChangeAttackType(bool skill) {
  // The wish for a skill is dropped when the fighter has none, so isSkill implies that Ultimate
  // exists.
  isSkill = skill && HasSkill();
  OnChangeAttackType();
}

void CharacterAttack::OnChangeAttackType() {
  if (AttackComponent* chosen = isSkill ? Ultimate() : Normal()) chosen->OnAttackTypeChange();
}

void CharacterAttack::CheckApplySkill() {
  if (curMp < maxMp || isSkill || isSilent || !HasSkill()) return;
  Ultimate()->SetToSkill(true);
  // The skill need not wait for the rest of the pause.
  SetAspd(/*forceZero=*/true);
}

void CharacterAttack::SetMp(float max, float start, float gain) {
  maxMp = max;
  curMp = startMp = start;
  mpGain = gain;
  ShowMana();
}

void CharacterAttack::AddMp() {
  if (!HasSkill()) return;
  // Not capped at the maximum: 45 of 50 plus a gain of 10 gives 55, and ResetMp later drops all of
  // it.
  curMp += mpGain + static_cast<float>(mpGainBonus);
  ShowMana();
}

void CharacterAttack::ForceAddMp(int value) {
  if (!HasSkill()) return;
  // A negative value takes mana away.
  curMp += static_cast<float>(value);
  ShowMana();
}

void CharacterAttack::ResetMp() {
  curMp = 0;
  ShowMana();
}

void CharacterAttack::ShowMana() { characterBase->HpBar->ForceFillSkill(ManaRatio()); }

void CharacterAttack::SetDisarm(bool isActive) {
  isDisarm = isActive;
  characterBase->animBase->SetDisarm(isActive);
  if (!isActive) return;
  // Has to come before the flags are cleared, since SkillRunsOut reads isAttacking. The idle clip
  // has already replaced the skill's, so its "end" will not come.
  if (SkillRunsOut()) current->EndAttack();
  ForBoth([](AttackComponent& attack) { attack.SetAttackState(false); });
  ChooseAnew();
}

void CharacterAttack::SetInvisible(bool isActive) {
  isInvisible = isActive;
  if (UEffect* looks = characterBase->hitboxBase->eefect) looks->Invisible(isActive);
}

void CharacterAttack::SetSilent(bool isActive) {
  isSilent = isActive;
  // A skill that was already chosen is not withdrawn by silence; only new choices are held back.
  if (isActive) return;
  characterBase->animBase->SetTimeScale(Constant::AnimTimeScale);
  // Mana may have filled up during the silence, when this check refused the skill.
  CheckApplySkill();
}

void CharacterAttack::SetStunBase(bool isActive) {
  isStunBase = isActive;
  if (isActive) {
    characterBase->Pause();
    characterBase->moveBase->PauseMove();
    // Ends the attack and its routines first; the call after it then unlocks the clip and shows
    // idle.
    Stun();
    characterBase->animBase->Stun();
  } else {
    characterBase->UnPause();
    characterBase->moveBase->ResumeMove();
    characterBase->animBase->SetTimeScale(Constant::AnimTimeScale);
    // Mana can also be given during a stun, so a skill may be due now.
    CheckApplySkill();
  }
}

}  // namespace Vastel
