#pragma once
#include "combat/fighter/BaseAnim.h"

namespace Vastel {

class UBase;

// A unit's clips. Its attacks play at its card's attack speed.
class UAnim : public BaseAnim {
 public:
  UBase* uBase = nullptr;

  void OnSpawned() override;
  void AttackBase(bool toIdle) override;
  void AttackSkill(bool toIdle) override;
  void ForceEnd() override;
  void OnAnimEvent(Name clip, Name event) override;
  void Restart();              // idle, whatever it was playing
  void PlayLocked(Name clip);  // once, in place of whatever it was playing
  void Cheer(float seconds);   // unless it still strikes its last blow

 protected:
  void SetAttackSpeed();
};

}  // namespace Vastel
