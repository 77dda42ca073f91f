#pragma once
#include "combat/fighter/CharacterHealth.h"

namespace Vastel {

// An enemy's health; the battle has a healing factor of its own for it.
class EHealth : public CharacterHealth {
 public:
  int GetFinalHp(int hp) override;
};

}  // namespace Vastel
