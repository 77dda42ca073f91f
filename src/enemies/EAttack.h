#pragma once
#include "combat/fighter/CharacterAttack.h"

namespace Vastel {

class EAttackComponent;
class EBase;

// An enemy's attacks: the normal one, and the special one when the mana is full at the end of an attack.
class EAttack : public CharacterAttack {
 public:
  EBase* eBase = nullptr;
  Optional<EAttackComponent> normalAttack, specialAttack;

  AttackComponent* Normal() const override;
  AttackComponent* Ultimate() const override;

  void OnPreload() override;
  void Initialize() override;
  void ResetMp() override;
  void Updating() override { UpdateCurrent(); }

 protected:
  int RecordRange() const override;
  void OnCooledDown() override;

 private:
  int spawnRange_ = 0;  // cells
};

}  // namespace Vastel
