#pragma once
#include "units/UHitBox.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Where the player's base can be hit.
class ShipHitBox : public UHitBox {
 public:
  void Initialize() override;
  void ShowTextHitDamage(int damage, Vec2 position) override;
};

}  // namespace Vastel
