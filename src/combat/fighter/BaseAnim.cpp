/*
 * Turns a fighter's wishes to idle, walk or attack into clips, and the events in those clips into
 * shots, mana and the end of an attack. OnSpawned has to run first, as it finds the player and
 * listens to its events. SetAnim is the gate for new clips: while locking is set it drops the
 * request, so callers that must get through unlock first. A lock opens by its timer or by
 * Unlocking, whichever comes first.
 */
#include "combat/fighter/BaseAnim.h"

#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(BaseAnim, Component, idleState, moveState, attackState, skillState)

void BaseAnim::OnSpawned() {
  // A second call must not add the event handler again, or each strike would count twice.
  if (anim) return;
  character = Get<CharacterBase>();
  anim = Get<ClipPlayer>();
  if (!anim) throw EmptyReference(object->Path() + " has no ClipPlayer");
  anim->onEvent.Add({this, &BaseAnim::OnAnimEvent});
  static int fighters = 0;
  // Five offsets in turn: 0, 0.3, 0.6, 0.9, 1.2, then 0 again.
  anim->phase = 0.3f * static_cast<float>(fighters++ % 5);  // neighbours don't move in step
}

void BaseAnim::Initialize() { Stun(); }

void BaseAnim::Stun() {
  Unlocking();
  Idle();
}

void BaseAnim::SetDisarm(bool isActive) {
  if (isActive) Stun();
}

void BaseAnim::SetAnim(Name key, bool loop, bool toIdle) {
  if (locking || key.empty()) return;
  // Only loops go on; an attack clip asked for twice in a row starts over.
  bool goesOn = loop && anim->IsLooping() && anim->Current() == key;  // one walk through all steps
  if (!goesOn) anim->Play(key, loop);
  OnSetAnim(key, loop);
  if (!toIdle || !object->IsActive()) return;
  // An older pending return would cut this clip short. A clip of 0.8 seconds at speed 2 lasts 0.4,
  // so the return comes after 0.5.
  ieToIdle.Stop();
  ieToIdle = Start(ToIdle(TimeOfClip() + 0.1f));
}

void BaseAnim::AddAnim(Name key, bool loop, float delay) {
  if (!locking && !key.empty()) anim->Queue(key, loop, delay);
}

void BaseAnim::Idle() {
  SetTimeScale(Constant::AnimTimeScale);
  SetAnim(idleState, /*loop=*/true, /*toIdle=*/false);
}

void BaseAnim::Move() {
  SetTimeScale(Constant::AnimTimeScale);
  MoveOrIdle();
}

void BaseAnim::AttackBase(bool toIdle) { SetAnim(attackState, /*loop=*/false, toIdle); }
void BaseAnim::AttackSkill(bool toIdle) { SetAnim(skillState, /*loop=*/false, toIdle); }

bool BaseAnim::IsAttacking() const {
  Name playing = anim->Current();
  // Without the test for empty, a fighter that has no skill clip would count as attacking when
  // nothing plays.
  return !playing.empty() && (playing == attackState || playing == skillState);
}

// A clip one second long at speed 2 gives 0.5; the speed must not be 0 here.
float BaseAnim::TimeOfClip() const { return anim->Length() / anim->speed; }

void BaseAnim::LockCurrent() { Lock(TimeOfClip()); }

void BaseAnim::Lock(float time) {
  locking = true;
  // The timer of the previous lock would open this one too early.
  ieUnlock.Stop();
  if (object->IsActive()) ieUnlock = Start(Unlock(time));  // else its next life unlocks it
}

Routine BaseAnim::Unlock(float delay) {
  co_await Wait(delay);
  Unlocking();
}

Routine BaseAnim::ToIdle(float delay) {
  co_await Wait(delay);
  Idle();
}

void BaseAnim::AddActionOnAttackBase(Callback<> callback) {
  // There is one callback per kind, so a new one replaces the old. Without a clip it is not
  // stored.
  if (!attackState.empty()) onAttackTrigger = std::move(callback);
}

void BaseAnim::AddActionOnAttackSkill(Callback<> callback) {
  if (!skillState.empty()) onSkillTrigger = std::move(callback);
}

void BaseAnim::OnAnimEvent(Name clip, Name event) {
  if (event == AnimationEventName::ATTACK) {
    // The shot goes before the mana, so it still sees the value from before the strike.
    onAttackTrigger();
    character->attackBase->AddMp();
  } else if (event == AnimationEventName::ABILITY) {
    onSkillTrigger();
    // Mana is spent at the strike, not at the clip's start: a skill cut short before this event
    // keeps it.
    character->attackBase->ResetMp();
  } else if (event == AnimationEventName::End) {
    // Starts the pause before the callback, which moves the fighter on to its next state.
    ForceEnd();
    onEndTrigger();
  }
}

void BaseAnim::ForceEnd() {
  character->attackBase->StopAttack();
  character->attackBase->StartCooldown();
}

}  // namespace Vastel
