#pragma once
#include "combat/fighter/HitInfor.h"
#include "engine/core/Object.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

class CharacterBase;
class FrontBullet;
class SoundItem;

// One attack of a fighter, normal or skill: plays its clip and strikes when the clip says so.
class AttackComponent : public Component {
 public:
  CharacterBase* character = nullptr;
  bool IsUltimate = false;          // it is the skill
  bool needTarget = true;           // ends when the target is lost
  Optional<SceneObject> firePoint;  // where shots start, along its up direction; left out: the body's own
  Optional<SoundItem> soundItem;    // left out: the fighter's
  Countdowner checkTargetDiedCd, lookTargetCd;
  Countdowner unlockAttacking;  // frees an attack whose clip never ended
  bool isAttacking = false;

  virtual void Initialize();
  virtual void EndAttack();
  virtual void Preload() {}
  virtual void OnCreate() {}  // once for the template: fills the pools of what it shoots
  virtual void PreAttack();
  virtual void OnAttackTypeChange() {}
  virtual void Updating();
  virtual bool CheckTargetDied();
  virtual void OnAttack() { Attacking(); }
  virtual void Attacking();
  virtual bool Opposite();  // the fighter faces its target
  virtual void Unbinding();
  virtual void Shot() = 0;  // the clip's event "attack" or "ability"
  virtual void Stun() { EndAttack(); }
  virtual void OnStartPlayAnim() {}
  virtual void DestroyAttack() { EndAttack(); }

  void PlayAttackAnim();
  void ResetAim() { lookTargetCd.StartCd(0.5f); }
  void SetToSkill(bool status);
  void SetAttackState(bool isState);
  void PlayAttackSound();
  void PlaySkillSound();
  void PlayEndSkillSound();
  void StopSound();

 protected:
  float offBy = 3;  // degrees by which it may miss its target and still face it

  void CheckLoop();  // the release by `unlockAttacking`
  static int Part(float factor, int value) { return static_cast<int>(factor * static_cast<float>(value)); }
  // A bullet from the fire point at the target, with the speed of the fighter's bullets.
  FrontBullet* ShootAtTarget(FrontBullet* bulletPrefab, int damage, HitType type);
  FrontBullet* ShootAtTarget(FrontBullet* bulletPrefab, int damage, HitType type, Vec2 from);
};

}  // namespace Vastel
