#pragma once
#include "combat/shots/FrontBullet.h"
#include "units/ClassUnits.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Arc's arrows. Each one makes the next faster and, with a better ability, harder, until the wave is over.
class U19AttackBase : public USkillAttackBase {
 public:
  Optional<FrontBullet> bulletPrefab2;  // at the full stack
  std::vector<Ref<SceneObject>> stack;  // one is shown: how far it is
  int baseAspd = 10, baseAp = 0;        // more attack speed for each turn: percent of its own, and of ability power
  float level3PercentDamage = 0.1f;     // more damage for each turn, as a part of the attack
  std::vector<int> turnLevel;           // the full stack
  int maxTurn = 5, currentTurn = 0;

  void OnCreate() override;
  void Initialize() override;
  void OnStartPlayAnim() override;
  void Shot() override;
  void Unbinding() override;
  bool IsMaxTurn() const { return currentTurn >= maxTurn; }
  float GetApsd();  // seconds between two attacks; the clips take that pace

 private:
  void ShowStack(int shown);
};

// Arc, an archer who warms up.
class U19Base : public RangerUnit {
 public:
  Ref<U19AttackBase> normalAttack;
  float GetAspd() override;
};

// At the full stack Arc takes another stance.
class U19Anim : public UAnim {
 public:
  Name idle2 = "idle2", openAnim = "openAnim", attack2 = "attack2";
  Ref<U19AttackBase> attackBase;
  bool opened = false;  // it has taken that stance

  void AttackBase(bool toIdle) override;
  void Idle() override;

 private:
  void PlayOpened(Name clip, bool loop);
};

// Two arrows side by side. They stay in the battle for a moment after their hit, unseen, so that their trail fades.
class U19Bullet : public FrontBullet {
 public:
  Optional<SceneObject> sprite2;

  void Initalize() override;
  void EachStep() override;
  void RemoveMe() override;

 private:
  void Show(bool shown);
};

}  // namespace Vastel
