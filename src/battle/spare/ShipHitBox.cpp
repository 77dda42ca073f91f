/*
 * Turns the collider on at initialization and shows each damage number in the OneShot style,
 * whatever kind of hit it came from.
 */
#include "battle/spare/ShipHitBox.h"

#include "combat/effects/TextShowupManager.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"

namespace Vastel {

FIELDS(ShipHitBox, UHitBox)

void ShipHitBox::Initialize() { Collider->SetEnabled(true); }

void ShipHitBox::ShowTextHitDamage(int damage, Vec2 position) {
  TextShowupManager::Instance()->ShowHitText(HitType::OneShot, damage, position);
}

}  // namespace Vastel
