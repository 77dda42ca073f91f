/*
 * Feeds owned cards into nine class entries and adds what those entries give to unit stats.
 * InitData clears the entries, counts the owned cards and then activates the talents, in that
 * order, because a reset drops the tiers and activation reads them. A card gained later comes in
 * through the cardOwned hook, which repeats the last two steps for its class. Only the levels are
 * saved; tiers are counted again from the cards.
 */
#include "cards/collection/CollectionData.h"

#include <nlohmann/json.hpp>

#include "combat/fighter/HitInfor.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Noti.h"
#include "modes/daily/DailyModeData.h"

namespace Vastel {

FIELDS(CollectionData, Data, striker, vanguard, ranger, stealth, medic, energize, sniper, commander, scout)
FIELDS(CollectionSystem, Component)
DOT_CONDITION(CollectionDotNotiCondition, CollectionData::IsOpen() && GameRS::Ins()->Collection->Notiable())

bool CollectionData::IsOpen() { return GameRS::Ins()->DailyMode->Unlockable(); }

// The position decides the save key, striker p1 to scout p9, so reordering would hand saved levels
// to the wrong class.
std::array<CollectionItemData*, 9> CollectionData::Entries() {
  return {&striker, &vanguard, &ranger, &stealth, &medic, &energize, &sniper, &commander, &scout};
}

CollectionItemData* CollectionData::GetEntry(CClass type) {
  for (CollectionItemData* entry : Entries())
    if (entry->Type == type) return entry;
  return nullptr;
}

// ---- Cards

void CollectionData::InitData() {
  for (CollectionItemData* entry : Entries()) entry->ResetData();
  for (CardData* card : ConstantRS::Instance()->Cards->cardItems)
    if (card && card->isOwn) Equip(card);
  for (CollectionItemData* entry : Entries()) entry->ActiveTalent();
}

void CollectionData::Equip(CardData* card) {
  if (CollectionItemData* entry = GetEntry(card->Cclass())) entry->AddUnit(card);
}

void CollectionData::ActiveTalent(CardData* card) {
  if (CollectionItemData* entry = GetEntry(card->Cclass())) entry->ActiveTalent();
}

bool CollectionData::Notiable() { return std::ranges::any_of(Entries(), &CollectionItemData::Notiable); }

// ---- Stats

int CollectionData::GetAttack(CClass type, int baseValue, int maxHp) const {
  // A tenth of max HP, rounded down, comes on top: base 50 with 1234 HP gives 173.
  if (type == CClass::Vanguard && vanguard.IsVanguarIncreaseAttack) return baseValue + maxHp / 10;
  return baseValue + Bonus(striker, type);
}

int CollectionData::GetAp(CClass type, int baseValue) const {
  const int value = baseValue + Bonus(energize, type);
  // The gathered percentage also applies to the level bonus: base 100, bonus 20 and apValue 50
  // give 180.
  return type == CClass::Energize && energize.IsEnergizeIncreaseAp ? PercentOf(value, 100 + energize.apValue) : value;
}

// ---- The save document

void CollectionData::LoadFJson(const Json& node) {
  int number = 1;
  for (CollectionItemData* entry : Entries()) {
    entry->ResetData();
    // A missing key counts as level 0, and SetLevel clamps what was read to 0..98.
    entry->SetLevel(JK::Get(node, Fmt("p{0}", number++).c_str(), 0));
  }
}

Json CollectionData::Save2Json() {
  Json node = Json::object();
  int number = 1;
  for (const CollectionItemData* entry : Entries()) node[Fmt("p{0}", number++)] = entry->level;
  return node;
}

// ---- In a battle

void CollectionSystem::InitData() { GameRS::Ins()->Collection->InitData(); }

void CollectionSystem::StartWave() { GameRS::Ins()->Collection->ranger.StartWave(); }

// Runs during static initialization and only stores the hook; the collection itself is looked up
// later, when a card is gained.
[[maybe_unused]] static const bool collectionLinked = [] {
  Above().cardOwned = [](CardData* card) {
    GameRS::Ins()->Collection->Equip(card);
    GameRS::Ins()->Collection->ActiveTalent(card);
  };
  return true;
}();

}  // namespace Vastel
