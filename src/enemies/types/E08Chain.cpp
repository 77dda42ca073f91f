/*
 * Brings an enemy into the fight by a jump and a chain pull, and gives it a blow that disarms.
 * Active hides it, gives up its cell and starts the jump clip after a delay; the clip's event
 * leads to ChainAnimation, which picks a cell, turns towards it and has the chain pull, and
 * UnPause ends in Unlock. Until then E08Base::locked holds back its frames, its walking and
 * ForceEnd, so a path that does not reach Unlock leaves it hidden and still.
 */
#include "enemies/types/E08Chain.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/fighter/StatusEffects.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(E08Base, EBase, delayOnStartSkill)
FIELDS(ObjectChain, Tether, duration)
FIELDS(E_5_8_Skill, EAttackComponent, objectChain, percentDamage, disarmDuration)
FIELDS(E_5_8_Anim, EAnim, jump, e_5_8_Skill)
FIELDS(E_5_8HitBox, EHitBox, locked)
FIELDS(E_8_Move, ETurningMove)

void E08Base::Initialize() {
  // Set again here because Unlock clears it, and before the base call so that whatever runs in
  // there already meets the lock.
  locked = true;
  EBase::Initialize();
}

void E08Base::Active() {
  EBase::Active();
  SetHidden(true);
  Hold();
  Places::Leave(this);
  Start(DelayOnActiveSkill());
}

Routine E08Base::DelayOnActiveSkill() {
  co_await Wait(delayOnStartSkill);
  Need<E_5_8_Anim>()->PlayChainAnimation();
}

void E08Base::EachFrame() {
  if (!locked) EBase::EachFrame();
}

void E08Base::Unlock() {
  locked = false;
  SetHidden(false);
  Release();
}

// It takes the cell at once, so that two of its kind do not land on one.
void E_5_8_Skill::ChainAnimation() {
  constexpr float kTurn = 0.2f;  // seconds
  board = GetBoardTarget();
  if (!board) {  // it looks again in a moment
    After(kTurn, this, {this, &E_5_8_Skill::ChainAnimation}).Real(false);
    return;
  }
  const bool stays = board == Places::Of(eBase);
  board->SetOwner(eBase->object);
  // There is no way to travel, so it skips the turn and the chain. The cell still had to be
  // claimed, as Active gave it up.
  if (stays) return UnPause();
  TurnTo(eBase->body, eBase->Need<E_8_Move>()->RotateZ(board->Place()), kTurn)
      .With(Ease::Linear)
      .Then({this, &E_5_8_Skill::StartAnimation});
}

// With the last row full it fights from where it is.
BackgroundHitBox* E_5_8_Skill::GetBoardTarget() const {
  // Its own lane comes first: from lane 3 it tries 3, 1, 3, 0, 4, and the repeat does no harm.
  for (int lane : {eBase->Hit->PositionY, 1, 3, 0, 4})
    if (BackgroundHitBox* cell = BoardController::Instance()->Cell(0, lane); cell->Empty()) return cell;
  return Places::Of(eBase)->Empty() ? Places::Of(eBase) : Places::FreeBeside(eBase);
}

void E_5_8_Skill::StartAnimation() {
  SoundIG::Instance()->PlayEffect("foe_winch");
  objectChain->Pull(board->Place(), objectChain->duration, {this, &E_5_8_Skill::UnPause});
}

void E_5_8_Skill::UnPause() { eBase->Need<E08Base>()->Unlock(); }

void E_5_8_Skill::Shot() {
  const LifeRef<CharacterBase> victim = eBase->Target;
  if (!victim) return;
  PlaySkillSound();
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  victim->HitDam(hit);
  // The hit may have killed the victim, so the reference is tested a second time.
  if (victim) victim->AddStatusEffect(StatusEffectType::Disarm, disarmDuration, 1, 1);
}

void E_5_8_Skill::Unbinding() {
  objectChain->Cut();
  EAttackComponent::Unbinding();
}

void E_5_8_Anim::PlayChainAnimation() { SetAnim(jump, /*loop=*/false, /*toIdle=*/true); }

void E_5_8_Anim::OnAnimEvent(Name clip, Name event) {
  static const Name kJump("jump");
  if (event == kJump) e_5_8_Skill->ChainAnimation();
  else EAnim::OnAnimEvent(clip, event);
}

// A jump that was cut short would leave it hidden for good.
void E_5_8_Anim::Stun() {
  if (!eBase->IsActivated || anim->Current() != jump) EAnim::Stun();
}

void E_5_8_Anim::ForceEnd() {
  if (!Need<E08Base>()->locked) EAnim::ForceEnd();
}

void E_5_8HitBox::TakeHit(const HitInfor& hit, Vec2) {
  // This flag belongs to the hit box and is separate from E08Base::locked.
  if (!locked && !eBase->IsDied && !Evasion(hit)) Suffer(hit);
}

void E_8_Move::MoveLoop() {
  if (!Need<E08Base>()->locked) ETurningMove::MoveLoop();
}

}  // namespace Vastel
