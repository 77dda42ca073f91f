#pragma once
#include "combat/fighter/CharacterAttack.h"

namespace Vastel {

class EBase;
class UAttackComponent;
class UBase;

// A unit's attacks: the normal one, the ultimate when the mana is full, and what tactics add to each normal attack.
class UAttack : public CharacterAttack {
 public:
  UBase* uBase = nullptr;
  Optional<UAttackComponent> normalAttack, ultimateAttack;
  int NumberNormalAttack = 0;
  int doubleAttackCurrentValue = 0;     // percent
  int rangedUnitBulletBounceValue = 0;  // percent
  bool isDoubleAttack = false;          // this is the extra blow

  AttackComponent* Normal() const override;
  AttackComponent* Ultimate() const override;

  void OnPreload() override;
  void EndAttack() override;
  void Initialize() override;
  void DestroyAttack() override;
  void Updating() override;
  void CheckApplySkill() override;
  void AddMp() override;
  void ResetMp() override;
  void Unbinding() override;

  void ResetUltimate();  // it did not come about: may begin again
  void IdleState() { StartAttack(); }
  void OnAttackBase();
  void CheckDoubleAttack();
  void CheckRangedUnitBulletBounce();
  void AttackBouncing();
  EBase* GetBounceTarget();
  void AttackBouncingComplete(EBase* victim);

 protected:
  int RecordRange() const override;
};

}  // namespace Vastel
