/*
 * Keeps a list of drones that hover around the unit, strike with its normal attacks and can raise
 * its attack. Active applies the synergy and then sets the drones in formation; AppendDrone only
 * adds and starts one, so GenDrone or ReSortDrone has to follow for its place and for the attack
 * bonus. At death the drones go to another Imperial if the tactic allows it, or else end with
 * their carrier.
 */
#include "units/DroneCarrier.h"

#include <array>

#include "battle/flow/GameSpawn.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/Constant.h"
#include "framework/core/RandomHelper.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/SynergyData.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(DroneCarrier, UBase, droneContainer)

namespace {

// Where the i-th of some drones hovers. Further ones share the places of a full formation.
Vec2 PlaceOf(size_t i, size_t count) {
  static constexpr std::array<Vec2, 2> pair{{{0.6f, 0}, {-0.6f, 0}}};
  static constexpr std::array<Vec2, 3> three{{{0.6f, 0.4f}, {-0.6f, 0.4f}, {0, 0.5f}}};
  static constexpr std::array<Vec2, 6> six{
      {{0.6f, 0.4f}, {-0.6f, 0.4f}, {0.6f, -0.5f}, {-0.6f, -0.5f}, {0.6f, 0}, {-0.6f, 0}}};
  static constexpr std::array<Vec2, 12> twelve{{{0.3f, 0.7f},
                                                {-0.3f, 0.7f},
                                                {0.3f, -0.7f},
                                                {-0.3f, -0.7f},
                                                {0.6f, 0.2f},
                                                {-0.6f, 0.2f},
                                                {0.6f, -0.3f},
                                                {-0.6f, -0.3f},
                                                {0, 0.85f},
                                                {0, -0.85f},
                                                {0.75f, 0},
                                                {-0.75f, 0}}};
  // Small groups get layouts of their own. Four or five drones take the first places of the six;
  // from seven on the twelve are used, and the 13th drone (i = 12) shares place 0.
  if (count <= 2) return pair[i];
  if (count == 3) return three[i];
  if (count <= 6) return six[i];
  return twelve[i % twelve.size()];
}

bool ImperialsStandTogether() { return GameRS::Ins()->Synergy->Imperial.IsActive(); }

}  // namespace

void DroneCarrier::Active() {
  UBase::Active();
  if (!ImperialsStandTogether()) return;
  // GenDrone places only what is in the list already, so the synergy is applied before it.
  ApplySynergy();
  GenDrone();
}

void DroneCarrier::AppendDrone(ImperialDrone* drone) {
  if (!drone) return;  // its template is broken
  drones.push_back(drone);
  drone->SetOwner(this);
  drone->Initialized();
  drone->Active();
  drone->object->SetParent(droneContainer);
}

void DroneCarrier::GenDrone() {
  for (size_t i = 0; i < drones.size(); i++) drones[i]->object->local.position = PlaceOf(i, drones.size());
  RefreshAttackBonus();
}

void DroneCarrier::ReSortDrone() {
  for (size_t i = 0; i < drones.size(); i++) MoveLocal(drones[i]->object, PlaceOf(i, drones.size()), 0.3f);
  RefreshAttackBonus();
}

void DroneCarrier::RefreshAttackBonus() {
  const int percent = TacticSystem::Instance()->imperialMoreAtkPerDrone;
  if (percent <= 100) return;
  // The old modifier goes before a new one is made for the present number of drones; otherwise the
  // bonuses would pile up.
  if (atkPerDrone) Stat->atk.RemoveModifier(atkPerDrone);
  const float bonus = static_cast<float>(percent) * 0.01f * static_cast<float>(drones.size());
  atkPerDrone = StatModifier::Make(bonus, StatModType::PercentAdd, 1, Constant::TacticSource);
  Stat->atk.AddModifier(atkPerDrone);
}

void DroneCarrier::OnNormalAttack() {
  UBase::OnNormalAttack();
  DroneAttack();
}

void DroneCarrier::DroneAttack() {
  for (ImperialDrone* drone : drones)
    if (drone) drone->AttackTarget();
}

void DroneCarrier::Died() {
  if (!PassDronesOn()) DroneStop();
  UBase::Died();
}

// To any other living Imperial, who may be no carrier: then they are lost.
bool DroneCarrier::PassDronesOn() {
  if (!TacticSystem::Instance()->isDroneCorp || !ImperialsStandTogether()) return false;
  const auto& units = GameSpawn::Instance()->units;
  const auto inherits = [this](UBase* unit) {
    return unit && unit != this && unit->Fights() && unit->data->Faction() == Faction::Imperial;
  };
  UBase* chosen = nullptr;
  int heirs = 0;
  // The n-th candidate replaces the earlier choice with a chance of 1 in n. Of three, the first is
  // kept with 1/2 * 2/3 = 1/3.
  for (UBase* unit : units)
    if (inherits(unit) && RandomHelper::Range(0, ++heirs) == 0) chosen = unit;  // each is as likely in the end
  auto* heir = dynamic_cast<IDroneImperial*>(chosen);
  // Covers both no candidate, as dynamic_cast of null gives null, and one that is no carrier. The
  // drones are still in the list then, for DroneStop.
  if (!heir) return false;
  heir->DroneBuffBarrier();
  for (ImperialDrone* drone : drones) heir->AppendDrone(drone);
  heir->ReSortDrone();
  // The drones have a new owner now. Left in this list, they would be ended by DroneStop when this
  // unit unbinds.
  drones.clear();
  return true;
}

void DroneCarrier::DroneBuffBarrier() {
  const int barrier = PercentOf(Stat->GetMaxHp(), TacticSystem::Instance()->imperialDroneCorpBarrierValue);
  if (barrier > 0) Stat->AddMaxBarrier(barrier);
}

void DroneCarrier::Unbinding() {
  UBase::Unbinding();
  DroneStop();
}

void DroneCarrier::DroneStop() {
  for (ImperialDrone* drone : drones)
    if (drone) drone->Died();
  drones.clear();
}

}  // namespace Vastel
