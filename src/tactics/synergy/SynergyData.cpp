/*
 * Counts the battle team's cards per faction and turns the counts into tiers, from which the bonus
 * values and texts follow. InitData empties the five records, equips each usable card again and
 * then has AddModel rebuild the list of active cards. Equip and UnEquip change only a record's
 * units and tier, so activeCard stays as it was until AddModel runs. GetActiveCount reads the
 * stored tiers, while CountTiers works them out for a given team.
 */
#include "tactics/synergy/SynergyData.h"

#include "combat/effects/BuffAttackEffect.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Tiers.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "tactics/synergy/ImperialDrone.h"
#include "tactics/synergy/ModernRocketBullet.h"

namespace Vastel {

// The fields that the five synergies share stand here once. At least one field of the type's own
// must follow, because the list ends with __VA_ARGS__ after a comma.
#define SYNERGY_RECORD(T, ...)                                                                             \
  RECORD(T, Type, synergyNameProgess, nameKey, ShortDescription, shortKey, FullDescription, fullKey, Icon, \
         spriteBackground, sound, stack, __VA_ARGS__)

SYNERGY_RECORD(SynergyModernData, bulletCount, ApValue, mordenBullet, explosion)
SYNERGY_RECORD(SynergyFutureData, stunTime, waitTime, anim)
SYNERGY_RECORD(SynergyRaiderData, damageExplosion, buffAttackEffect, ExplosionEffect)
SYNERGY_RECORD(SynergyImperialData, droneCount, dronePrefab)
SYNERGY_RECORD(SynergyBeastData, duration, rageEffect)
FIELDS(SynergyData, DataAsset, Modern, Future, Raider, Imperial, Beast)

// ---- One faction

void SynergyItemData::AddUnit(CardData* card) {
  units.push_back(card);
  currentStack = TierOf(stack, units.size());
}

void SynergyItemData::RemoveUnit(CardData* card) {
  if (auto found = std::find(units.begin(), units.end(), card); found != units.end()) units.erase(found);
  currentStack = TierOf(stack, units.size());
}

void SynergyItemData::ResetData() {
  units.clear();
  currentStack = -1;
}

std::string SynergyItemData::GetFullDes(int tier) const {
  return Fmt(Language::GetKey(fullKey, FullDescription), ValueAt(tier));
}

int SynergyItemData::ValueAt(int tier) const {
  const std::vector<int>& values = Values();
  // A tier beyond the table takes its last value: with {2, 4}, tier 0 gives 2 and tier 3 gives 4.
  return tier < 0 || values.empty() ? 0 : values[std::min<size_t>(tier, values.size() - 1)];
}

// ---- The team

bool SynergyData::IsOpen() { return GameRS::Ins()->Tut->CurrentStep > GameProgressStep::UnlockSynergy; }

SynergyItemData* SynergyData::GetRecord(Faction faction) {
  for (SynergyItemData* record : Records())
    if (record->Type == faction) return record;
  return nullptr;
}

void SynergyData::InitData() {
  for (SynergyItemData* record : Records()) record->ResetData();
  for (CardData* card : GameRS::Ins()->Cards->CardUsable()) Equip(card);
  AddModel();
}

void SynergyData::Equip(CardData* card) {
  if (SynergyItemData* record = card ? GetRecord(card->Faction()) : nullptr) record->AddUnit(card);
}

void SynergyData::UnEquip(CardData* card) {
  if (SynergyItemData* record = card ? GetRecord(card->Faction()) : nullptr) record->RemoveUnit(card);
}

void SynergyData::AddModel() {
  activeCard.clear();
  for (const SynergyItemData* record : Records())
    if (record->IsActive()) activeCard.insert(activeCard.end(), record->units.begin(), record->units.end());
}

bool SynergyData::ContainModel(const CardData* card) const {
  return std::find(activeCard.begin(), activeCard.end(), card) != activeCard.end();
}

int SynergyData::GetActiveCount() {
  int tiers = 0;
  // Tiers count from 0 and -1 means none, so a record at tier 1 adds 2 and an idle one adds 0.
  for (const SynergyItemData* record : Records()) tiers += record->currentStack + 1;
  return tiers;
}

int SynergyData::CountTiers(std::span<const Ref<CardData>> team) {
  int tiers = 0;
  for (const SynergyItemData* record : Records()) {
    const auto belongs = [record](const auto& card) { return card && card->Faction() == record->Type; };
    // Uses the record's thresholds but not its currentStack, so asking about another team changes
    // nothing here.
    tiers += TierOf(record->stack, std::ranges::count_if(team, belongs)) + 1;
  }
  return tiers;
}

// The initializer fills in the hooks at program start. The lambdas look up GameRS when they are
// called, not when they are stored, so it need not exist yet.
[[maybe_unused]] static const bool synergiesLinked = [] {
  Above().countSynergies = [] { GameRS::Ins()->Synergy->LoadFJson(); };
  Above().activeSynergies = [] { return GameRS::Ins()->Synergy->GetActiveCount(); };
  Above().synergiesOf = [](auto team) { return GameRS::Ins()->Synergy->CountTiers(team); };
  return true;
}();

}  // namespace Vastel
