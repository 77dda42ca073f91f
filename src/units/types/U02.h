#pragma once
#include "units/ClassUnits.h"
#include "units/Ticks.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"

namespace Vastel {

// Thud, a bear with a mallet.
class U02Base : public StrikerUnit<UBase> {};

// Its blows and its spin keep their pace whatever its attack speed.
class U02Anim : public UAnim {
 public:
  Name openSkillAnim = "openSkillAnim", closeAnim = "closeAnim";

  void AttackBase(bool toIdle) override;
  void AttackSkill(bool toIdle) override;
  void ForceCloseSkill() { PlayLocked(closeAnim); }
};

// A few quick blows.
class U02AttackBase : public UAttackBaseNonBullet {
 public:
  int attackCount = 3;
  void Shot() override;

 private:
  Routine Blows();
};

// Spins on the spot and hits everyone around, again and again, as long as somebody is there.
class U02Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;            // percent of ability power
  float deltaDamage = 1;                   // part of it for each tick
  float deltaShot = 0.3f;                  // seconds between two ticks
  int loopCount = 6, level5LoopCount = 9;  // turns; more than 10 would outlast the attack
  Optional<SceneObject> attackEffect;

  void Initialize() override;
  void OnStartPlayAnim() override;
  bool CheckTargetDied() override { return false; }
  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  Routine Spin();
  bool HitAround();
  void ShowSpin(bool shown);

  Ref<U02Anim> u02anim;
  HitInfor hitInfor;
  Ticks ticks;
};

}  // namespace Vastel
