#pragma once
#include "combat/CharacterAttack.h"

namespace Vastel {

class EAttackComponent;
class EBase;
class EHitBox;
class EMove;

// An enemy's attacks: the normal one, and the special one when the mana is full at the end of an attack.
class EAttack : public CharacterAttack {
 public:
  EBase* eBase = nullptr;
  EMove* eMove = nullptr;
  EHitBox* eHitBox = nullptr;
  Optional<EAttackComponent> normalAttack, specialAttack;

  AttackComponent* Normal() const override;
  AttackComponent* Ultimate() const override;

  void OnPreload() override;
  void EndAttack() override;
  void Initialize() override;
  void Updating() override;
  void EndState() override;
  void CheckApplySkill() override;

  void StartCooldown();
  void Restart();
  void Unbinding();
};

}  // namespace Vastel
