/*
 * Passes a unit's moment on to the component of its faction. WhenStarted adds the five components
 * to the same object, so it has to run before the other methods. InitData recounts the team first
 * and then hands each component its record, with the tier already set.
 */
#include "tactics/synergy/SynergySystem.h"

#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "tactics/synergy/Factions.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(SynergySystem, Component)

void SynergySystem::WhenStarted() {
  morden = object->Add<FactionMorden>();
  future = object->Add<FactionFuture>();
  raider = object->Add<FactionRaider>();
  imperial = object->Add<FactionImperial>();
  beast = object->Add<FactionBeast>();
}

void SynergySystem::InitData() {
  SynergyData* data = GameRS::Ins()->Synergy;
  data->InitData();
  morden->InitData(data->Modern);
  future->InitData(data->Future);
  raider->InitData(data->Raider);
  imperial->InitData(data->Imperial);
  beast->InitData(data->Beast);
}

void SynergySystem::StartWave() { future->Apply(); }

void SynergySystem::Apply(UBase* unit) {
  // Before synergies are unlocked, and in Trial mode, no faction acts through here.
  if (!SynergyData::IsOpen() || RM::Instance()->mode == GameMode::Trial) return;
  switch (unit->data->Faction()) {
    case Faction::Modern: return morden->Apply(unit, unit->Target);
    // Future's Apply takes no unit, which is why StartWave can call it as well.
    case Faction::Future: return future->Apply();
    case Faction::Raider: return raider->Apply(unit);
    case Faction::Imperial: return imperial->Apply(unit);
    case Faction::Beast: return beast->Apply(unit);
    default: return;
  }
}

void SynergySystem::Stop() {
  for (Component* faction : std::initializer_list<Component*>{morden, future, raider, imperial, beast})
    faction->StopRoutines();
}

int SynergySystem::GetCrystal() { return morden->GetCrystal(); }

}  // namespace Vastel
