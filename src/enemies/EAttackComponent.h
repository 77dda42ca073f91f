#pragma once
#include "combat/fighter/AttackComponent.h"
#include "combat/fighter/CharacterData.h"

namespace engine {
class Particles;
}

namespace Vastel {

class EAnim;
class EAttack;
class EBase;
class EMove;

// An attack of an enemy.
class EAttackComponent : public AttackComponent {
 public:
  EBase* eBase = nullptr;
  EAttack* eattack = nullptr;
  EMove* emove = nullptr;
  EAnim* eanim = nullptr;
  HitType type = HitType::BaseEnemy;
  EnemyAbilityData ability;  // of a form whose skill is not the one that its record tells of

  void Initialize() override;
  void EndAttack() override;

 protected:
  void EndButGoOn();  // ends the attack and leaves its routines running
  // Strikes the units on the cells around one; with a time it also stuns them.
  static void HitAround(int row, int lane, const HitInfor& hit, float stunTime = 0);
};

// Direct hits on the target.
class EAttackNonBullet : public EAttackComponent {
 public:
  float percentDamage = 1;
  int attackCount = 1;
  Optional<Particles> ef;  // template, where it strikes
  HitInfor hit;

  void Initialize() override;
  void Shot() override;
  virtual void SetHitInfo();
  virtual void TakeHit();
  virtual void PlayEffect();
};

// Strikes everyone on the cells around it, wherever its target stands.
class EAttackAround : public EAttackComponent {
 public:
  float percentDamage = 1;  // of ability power
  float stunTime = 0;       // seconds; 0: no stun
  HitInfor hit;

  void Shot() override;
};

// One bullet at the target.
class ESkillAttackBase : public EAttackComponent {
 public:
  Optional<FrontBullet> bulletPrefab;
  float percentDamage = 1;

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
