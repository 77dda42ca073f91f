/*
 * Turns a kind of tile into a change for the fighter put on it. WhenLoaded builds the modifiers
 * once, Apply adds one to a stat and Remove hands in that same shared object, so both must choose
 * alike. TerrainData finds the kind by its type and passes the call on.
 */
#include "tactics/environment/TerrainData.h"

#include "combat/fighter/CharacterStats.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "tactics/environment/EnviromentSystem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TerrainItemData, EnvironmentItem, Type, Icon, Stat)
FIELDS(Terrain03Data, TerrainItemData)
FIELDS(TwoSidedTerrainData, TerrainItemData, newStat)
FIELDS(Terrain04Data, TwoSidedTerrainData)
FIELDS(Terrain06Data, TwoSidedTerrainData)
FIELDS(Terrain08Data, TerrainItemData)
FIELDS(TerrainData, DataAsset, terrain)

void TerrainItemData::WhenLoaded() { stat_ = StatModifier::Make(Stat, StatModType::PercentAdd); }

// With three icons, zone 1 gives the second, while zones 5 and -1 give the first. An empty list
// gives a default Sprite.
Sprite TerrainItemData::GetIcon(int zone) const {
  if (zone >= 0 && zone < static_cast<int>(Icon.size())) return Icon[zone];
  return Icon.empty() ? Sprite() : Icon.front();
}

void Terrain03Data::Apply(CharacterBase* owner) { owner->statBase->aspd.AddModifier(stat_); }
void Terrain03Data::Remove(CharacterBase* owner) { owner->statBase->aspd.RemoveModifier(stat_); }

void TwoSidedTerrainData::WhenLoaded() {
  TerrainItemData::WhenLoaded();
  newStat_ = StatModifier::Make(newStat, StatModType::PercentAdd);
}

// A unit without data counts as no Raider and sinks; an enemy has no UBase and does not. Tr04 asks
// this too, so both sand effects split fighters the same way.
bool Terrain04Data::Sinks(CharacterBase* fighter) {
  const auto* unit = fighter->Get<UBase>();
  return unit && !(unit->data && unit->data->Faction() == Faction::Raider);
}

void Terrain04Data::Apply(CharacterBase* owner) {
  owner->statBase->evasion.AddModifier(Sinks(owner) ? newStat_ : stat_);
}

void Terrain04Data::Remove(CharacterBase* owner) {
  // The choice is made anew here, so it matches Apply only while the fighter's faction stays the
  // same.
  owner->statBase->evasion.RemoveModifier(Sinks(owner) ? newStat_ : stat_);
}

void Terrain06Data::Apply(CharacterBase* owner) {
  owner->statBase->moveSpeed.AddModifier(owner->Get<UBase>() ? newStat_ : stat_);
}

void Terrain06Data::Remove(CharacterBase* owner) {
  owner->statBase->moveSpeed.RemoveModifier(owner->Get<UBase>() ? newStat_ : stat_);
}

// No stat changes here: the fighter is only listed, and EnviromentSystem::Discharge does the rest.
void Terrain08Data::Apply(CharacterBase* owner) {
  if (owner->Get<UBase>()) EnviromentSystem::Instance()->AddFrozenCharacter(owner);
  else EnviromentSystem::Instance()->AddRecoveryCharacter(owner);
}

void Terrain08Data::Remove(CharacterBase* owner) {
  if (owner->Get<UBase>()) EnviromentSystem::Instance()->RemoveFrozenCharacter(owner);
  else EnviromentSystem::Instance()->RemoveRecoveryCharacter(owner);
}

// The first match wins and null entries are skipped. For a type without an item, Apply and Remove
// below do nothing.
TerrainItemData* TerrainData::GetItem(TerrainType type) const {
  for (TerrainItemData* item : terrain)
    if (item && item->Type == type) return item;
  return nullptr;
}

void TerrainData::Apply(CharacterBase* owner, TerrainType type) {
  if (TerrainItemData* item = GetItem(type)) item->Apply(owner);
}

void TerrainData::Remove(CharacterBase* owner, TerrainType type) {
  if (TerrainItemData* item = GetItem(type)) item->Remove(owner);
}

}  // namespace Vastel
