/*
 * Carries a fighter through its life and decides frame by frame what it does. A spawn resets flags
 * and rank, gives the parts their references in Preload and starts them in Initialize; Active then
 * lets it take part and Destroy takes it out again. In between, EachFrame advances effects and
 * stats, checks the target and runs the one handler that belongs to `state`, which leaves the real
 * work to the move or attack part. Upgrade, Downgrade and SetRank share RefreshRank. Hits and
 * stuns it deals go through the target's own methods, which decide what comes of them.
 */
#include "combat/fighter/CharacterBase.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/EffectCache.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/MoveBase.h"
#include "combat/fighter/ShieldManager.h"
#include "combat/fighter/StatusEffects.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(CharacterBase, Component, Mergeable, IsChild, IsNoninteractive, body, HpBar, Shield, appearEffect, destroyEffect,
       trail, layer)

void CharacterBase::FindParts() {
  hitboxBase = Part<CharacterHitBox>();
  statBase = Part<CharacterStats>();
  healthBase = Part<CharacterHealth>();
  moveBase = Part<MoveBase>();
  attackBase = Part<CharacterAttack>();
  animBase = Part<BaseAnim>();
  const Optional<UEffect>& looks = hitboxBase->eefect;
  // An effect set on the fighter itself wins; the one from its looks only fills a gap.
  if (looks && !appearEffect) appearEffect = looks->appearEffect;
  if (looks && !destroyEffect) destroyEffect = looks->destroyEffect;
}

void CharacterBase::Create() {
  // FindParts sets `animBase` last, so null means the search has not yet run to its end, and one
  // that threw is tried again.
  if (!animBase) FindParts();
  Pool::RegisterPool(object, 4);
  if (appearEffect) Pool::RegisterPool(appearEffect, 2);
  if (destroyEffect) Pool::RegisterPool(destroyEffect, 2);
  attackBase->OnCreate();
}

void CharacterBase::OnSpawned() {
  if (!animBase) FindParts();
  animBase->OnSpawned();
  object->SetActive(true);
  Initialized = IsDied = isOnlyFocus = isElite = false;
  Rank = 0;
  if (hitboxBase->eefect) hitboxBase->eefect->ChangeSize(Rank);
  HpBar->UpgradeStar(Rank);
  // Preload comes first: health and hit box get their `character` there, and their Initialize
  // already uses it.
  Preload();
  Initialize();
}

void CharacterBase::Preload() {
  statBase->Preload();
  hitboxBase->Preload();
  attackBase->OnPreload();
  healthBase->Preload();
}

// The stats may already add an effect, and everything after them reads them.
void CharacterBase::Initialize() {
  state = UnitState::Idle;
  Target = nullptr;
  IsDied = hidden = false;
  // Set before the hit box starts: that one calls Active at once for a child, and Active refuses a
  // fighter that is not initialized.
  Initialized = true;
  UnPause();
  InitUI();
  if (Shield) Shield->Initialize();
  if (StatusEffect) StatusEffect->Initialize();
  TurnTrail(false);
  statBase->Initialize();
  hitboxBase->Initialize();
  attackBase->Initialize();
  healthBase->Initialize();
  HpBar->Initialize(Rank);
  moveBase->Initialize(this);
  animBase->Initialize();
}

// A part that fails to let go must not keep the shield and the effects.
void CharacterBase::Unbinding() {
  Callback<>(this, &CharacterBase::UnbindParts).Try("Unbinding null");
  TurnTrail(false);
  Target = nullptr;
  if (Shield) Shield->Unbinding();
  if (StatusEffect) StatusEffect->Unbinding();
}

void CharacterBase::UnbindParts() {
  attackBase->Unbinding();
  moveBase->Unbinding();
  HpBar->Unbinding();
}

void CharacterBase::Destroy(bool deploy) {
  IsDied = true;
  // Died sets `IsDied` but leaves `IsActivated` alone, so this flag is the one that lets sound,
  // effect and event through once per activation.
  if (!IsActivated) return;
  if (!deploy) SoundIG::Instance()->CharacterDied();
  IsActivated = false;
  EffectOnDestroy(deploy);
  if (GameManager::Instance()->IsCombating) Dispatch(EventKey::OnMonsterDied);
}

void CharacterBase::EffectOnDestroy(bool deploy) {
  // A fighter that is cleared away shows the effect of its arrival instead, and leaves no remains.
  if (deploy) return AppearEffect();
  Particles* effect = GameSpawn::Instance()->SpawnEffectExplosion(destroyEffect, object->Position());
  if (hitboxBase->eefect) hitboxBase->eefect->LeaveRemains(effect);
}

// Effects and regeneration may kill it: what follows asks again.
void CharacterBase::EachFrame() {
  if (!IsActivated || isDummy || IsDied) return;
  if (StatusEffect) StatusEffect->Updating();
  if (!IsDied) statBase->Updating();
  // The pause is asked only here, so effects and stats go on during a stun while the fighter
  // neither seeks a target nor acts.
  if (IsDied || isPause || GameManager::Instance()->WaveEnding) return;

  // This may change `state` before the switch: an idle fighter that finds a target becomes Move
  // here and runs MoveState in the same frame.
  CheckTargetExist();
  switch (state) {
    case UnitState::Idle: return IdleState();
    case UnitState::Move: return MoveState();
    case UnitState::Aim: return AimState();
    case UnitState::ChooseAttack: return ChooseAttackState();
    case UnitState::Attack: return AttackState();
    case UnitState::EndAttack: return End();
  }
}

void CharacterBase::CheckTargetExist() {
  if (state != UnitState::Move && state != UnitState::Attack && !HasTarget()) ForceFindTarget();
  HpBar->Updating();
}

void CharacterBase::ForceFindTarget() {
  FindTarget();
  // The focus overrides what FindTarget chose, but only while it lives; after that the choice
  // stands.
  if (isOnlyFocus && targetOnlyFocus && !targetOnlyFocus->IsDied) Target = targetOnlyFocus;
  if (!Target) return;
  moveBase->SetTarget(Target);
  // An attack that is ending keeps its state, so End can still finish it. One under way is sent to
  // EndAttack first, and the other states go to Move.
  if (state == UnitState::EndAttack) return;
  ChangeState(state == UnitState::Attack ? UnitState::EndAttack : UnitState::Move);
}

void CharacterBase::MoveState() {
  // It stays where it is until both the attack and its animation are over.
  if (!attackBase->Attacking && !animBase->IsAttacking()) moveBase->MoveState();
}

void CharacterBase::AimState() {
  if (state == UnitState::Aim) moveBase->AimState();
}

void CharacterBase::ChooseAttackState() {
  attackBase->ChooseAttack();
  ChangeState(UnitState::Attack);
}

void CharacterBase::AttackState() {
  if (GameManager::Instance()->WaveEnding) return;
  attackBase->Attacking = false;
  attackBase->Updating();
}

void CharacterBase::End() { attackBase->EndState(); }

void CharacterBase::Active() {
  if (!Initialized) return;
  CompleteTweens(object);
  IsActivated = true;
  hitboxBase->Active(hitboxBase->PositionX, hitboxBase->PositionY);
  HpBar->object->SetActive(true);
  TurnTrail(true);
}

void CharacterBase::Upgrade() {
  if (Rank >= kMaxRank) return;
  Rank++;
  RefreshRank();
}

void CharacterBase::Downgrade() {
  if (Rank <= 0) return;
  Rank--;
  RefreshRank();
}

void CharacterBase::SetRank(int rank) {
  // A rank out of range is pulled in: 9 becomes 6, -2 becomes 0. The refresh runs even if the rank
  // stays the same.
  Rank = std::clamp(rank, 0, kMaxRank);
  RefreshRank();
}

void CharacterBase::RefreshRank() {
  HpBar->UpgradeStar(Rank);
  // The order counts: derive the stats, put the lasting modifiers back, then start health from the
  // new maximum. In the base health that means full HP and barrier, so a change of rank also
  // heals.
  statBase->InitStat();
  OnStatsDerived();
  healthBase->ForceInit();
  if (hitboxBase->eefect) hitboxBase->eefect->ChangeSize(Rank);
}

void CharacterBase::Died() {
  IsDied = true;
  if (StatusEffect) StatusEffect->Unbinding();
}

int CharacterBase::GetDamage() { return statBase->GetDamage(); }
int CharacterBase::GetAp() { return statBase->GetAp(); }
int CharacterBase::GetSkillDesValue() { return statBase->GetAp(); }
int CharacterBase::GetAttackRange() { return attackBase->GetAttackRange(); }

float CharacterBase::GetAspd() {
  constexpr float kSlowest = 1;  // however much it is slowed down
  // Going from 50 to 100 halves the wait. At 1 or less the divisor stays 1, so the wait is at most
  // BaseAspd and a speed of 0 cannot divide.
  return Constant::BaseAspd / std::max(kSlowest, statBase->aspd.Value());
}

void CharacterBase::StunTarget(float stunTime, StatusEffectType stunType) {
  if (Target) Target->AddStatusEffect(stunType, stunTime, 1, 1);
}

void CharacterBase::Damage(const HitInfor& hit) {
  if (Target) Target->HitDam(hit);
}

void CharacterBase::HitDam(const HitInfor& hit) { hitboxBase->TakeHit(hit, object->Position()); }

void CharacterBase::AddStatusEffect(StatusEffectType type, float duration, float deltaShot, int value) {
  if (IsDied) return;
  if (!StatusEffect) {
    StatusEffect = Pool::Spawn(GameRS::Ins()->Effects->StatusEffect, object, object->Position());
    // The fighter's own Initialize starts only a holder that already exists, so a new one has to
    // be started here.
    StatusEffect->Initialize();
  }
  StatusEffect->AddEffect(type, this, duration, deltaShot, value);
}

bool CharacterBase::HasTarget() const {
  // A target that is switched off or invisible counts as none, though `Target` still points to it.
  return Target && Target->object->IsActive() && !Target->attackBase->isInvisible;
}

void CharacterBase::SetUsing(bool status) {
  isUsing = status;
  HpBar->HpActive(status);
  if (Shield) Shield->SetUsing(status);
}

void CharacterBase::SetFake(bool value, int id) {
  isFake = value;
  fakeId = value ? id : 0;
  body->local.rotation = value ? 180 : 0;
}

void CharacterBase::SetOnlyFocus(CharacterBase* character) {
  // `Target` itself changes only at the next ForceFindTarget. The flag lasts until the next spawn
  // clears it.
  targetOnlyFocus = character;
  isOnlyFocus = true;
}

void CharacterBase::TurnTrail(bool active) {
  if (trail) trail->SetActive(active);
}

void CharacterBase::AppearEffect() { GameSpawn::Instance()->SpawnEffectExplosion(appearEffect, object->Position()); }

}  // namespace Vastel
