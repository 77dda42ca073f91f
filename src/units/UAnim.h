#pragma once
#include "combat/BaseAnim.h"

namespace Vastel {

class UAttack;
class UBase;
class UMove;

// A unit's clips. They run at its card's attack speed, and their events let it strike.
class UAnim : public BaseAnim {
 public:
  UBase* uBase = nullptr;
  UAttack* uAttack = nullptr;
  UMove* uMove = nullptr;

  void OnSpawned() override;
  void AttackBase(bool toIdle) override;
  void AttackSkill(bool toIdle) override;
  void ForceEnd() override;
  void OnAnimEvent(Name clip, Name event) override;

  void TopMost(bool status);
  void TopMostest();

 protected:
  void SetAttackSpeed();
};

}  // namespace Vastel
