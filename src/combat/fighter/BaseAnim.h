#pragma once
#include "engine/content/Clips.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CharacterBase;

// Shows what a fighter does. The events in its clips say when a shot leaves and when an attack is over.
class BaseAnim : public Component {
 public:
  CharacterBase* character = nullptr;
  ClipPlayer* anim = nullptr;
  Name idleState = "idle", moveState = "move", attackState = "attack", skillState = "skill";
  bool locking = false;  // the current clip may not be replaced
  Callback<> onAttackTrigger, onEndTrigger, onSkillTrigger;

  virtual void SetAnim(Name key, bool loop, bool toIdle);
  virtual void Lock(float time);
  virtual void OnSpawned();
  virtual void Initialize();
  virtual void Stun();
  virtual void SetDisarm(bool isActive);
  virtual void Idle();
  virtual void AttackBase(bool toIdle);
  virtual void AttackSkill(bool toIdle);
  virtual void OnSetAnim(Name key, bool loop) {}
  virtual void ForceEnd();
  virtual void OnAnimEvent(Name clip, Name event);

  void AddActionOnAttackBase(Callback<> callback);
  void AddActionOnAttackSkill(Callback<> callback);
  void AddActionOnEndAttack(Callback<> callback) { onEndTrigger = std::move(callback); }
  void Destroy() { Unlocking(); }
  void Unlocking() { locking = false; }
  bool IsAttacking() const;
  void SetTimeScale(float speed) { anim->speed = speed; }
  void Move();
  void MoveOrIdle() { SetAnim(moveState, /*loop=*/true, /*toIdle=*/false); }
  void AddAnim(Name key, bool loop, float delay);
  void LockCurrent();

 private:
  float TimeOfClip() const;  // seconds, as fast as it plays
  Routine ToIdle(float delay);
  Routine Unlock(float delay);
  RoutineRef ieToIdle, ieUnlock;
};

}  // namespace Vastel
