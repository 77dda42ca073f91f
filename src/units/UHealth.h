#pragma once
#include "combat/fighter/CharacterHealth.h"

namespace Vastel {

class UBase;

// A unit's health. When it first falls to half, beasts rage, strikers tire and stealth units vanish.
class UHealth : public CharacterHealth {
 public:
  UBase* ubase = nullptr;
  bool factionBeast = true;       // false while the rage is still due
  int classStrikerAtkValue = 0;   // attack that is taken back at half HP
  int classStealthCritValue = 0;  // not 0 while the vanishing is still due

  void Preload() override;
  void Initialize() override;
  void ForceInit() override;
  void OnHpChanged(float value) override;
  void InitFaction();

 private:
  int StrikerBonus() const;  // what its talent adds to its attack while it is fresh
  void Tire(int attack);
};

}  // namespace Vastel
