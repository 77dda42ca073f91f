#pragma once
#include "combat/fighter/AttackLink.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// A unit's beam. It is drawn at its full length at once; the skills that tie two units let it grow.
class UAttackLink : public AttackLink<UAttackComponent> {};

}  // namespace Vastel
