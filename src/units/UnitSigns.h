#pragma once

namespace Vastel {

class UBase;

// What the units of one class or faction have in common beside their own skills. Their types call these at the moments
// that the names say. A counter or flag belongs to the unit.
namespace UnitSigns {

// At each normal attack of a striker: stuns, more likely with every attack that did not.
void CheckStrikerStun(UBase* unit, int& strikerStunPercent);
// A ranger's first wound.
void RangerEvasion(UBase* unit);
// A stealth unit's first normal attack.
void StealthSilence(UBase* unit, int& normalAttacks);
// A sniper's skill and a medic's healing: twice as much with their talents.
int SniperDamage(int damage);
int MedicHeal(int heal);
// A medic died: the others share its HP.
void ApplyCollectionMedicOnDied(UBase* unit);
// An energize unit's skill is over: casts it once more.
void EnergizeDoubleAbility(UBase* unit, bool& isDoubleAbility);
// A raider died: blasts those around it. While that holds, its own death effect is left out.
void RaiderDeath(UBase* unit);
bool HidesRaiderDeathEffect();

}  // namespace UnitSigns
}  // namespace Vastel
