/*
 * Turns owned cards into a tier, the tier into talent flags, and coins and chips into levels.
 * Adding or removing a card recomputes only the tier, so ActiveTalent has to follow before marks
 * and flags agree with it. ResetData drops units, tier and flags but keeps the level; rangers and
 * energizers also lose what they gathered in battle.
 */
#include "cards/collection/CollectionItemData.h"

#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "data/Tiers.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "framework/widgets/NotificationUI.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

// Lists the shared fields once; __VA_OPT__ adds the comma only for a class with fields of its own.
// The level, units and currentStack stay out, as they change with the player's progress.
#define CLASS_RECORD(T, ...)                                                                                      \
  RECORD(T, Type, collectionName, nameKey, classUpgradeDes, upgradeKey, GainStat, CurrencyId, Icon, iconCurrency, \
         mascot, color, Background, stack, Talents __VA_OPT__(, ) __VA_ARGS__)

RECORD(CollectionTalentItemData, RequireStack, MaxStack, Des, DesKey)
CLASS_RECORD(CollectionStrikerData)
CLASS_RECORD(CollectionVanguardData)
CLASS_RECORD(CollectionRangerData, atkEffect, evaEffect)
CLASS_RECORD(CollectionStealthData)
CLASS_RECORD(CollectionMedicData, healTrail)
CLASS_RECORD(CollectionEnergizeData, buffApEffect)
CLASS_RECORD(CollectionSniperData, headShotEffect)
CLASS_RECORD(CollectionCommanderData)
CLASS_RECORD(CollectionScoutData)

namespace {

// The null test has to come first, since the others read the unit.
bool IsOnBoard(const UBase* unit, CClass cclass) { return unit && unit->isUsing && unit->data->Cclass() == cclass; }

void PlayTalentEffect(Particles* effect, Vec2 position) {
  GameSpawn::Instance()->SpawnEffectExplosion(effect, position);
}

}  // namespace

// ---- Tiers

void CollectionItemData::AddUnit(CardData* card) {
  // There is no check for duplicates, so a card must be added once only. With thresholds 2, 4 and
  // 6, five cards give tier 1.
  units.push_back(card);
  currentStack = TierOf(stack, units.size());
}

void CollectionItemData::RemoveUnit(CardData* card) {
  // A card that isn't in the list leaves the tier as it was.
  std::erase(units, card);
  currentStack = TierOf(stack, units.size());
}

void CollectionItemData::ActiveTalent() {
  // Tier 1 marks talents 0 and 1. The marks show the tier even while the collection is closed, but
  // the flags then get -1 and are all off.
  for (size_t i = 0; i < Talents.size(); i++) Talents[i].Active = currentStack >= static_cast<int>(i);
  SetFlags(CollectionData::IsOpen() ? currentStack : -1);
}

void CollectionItemData::ResetData() {
  units.clear();
  currentStack = -1;
  for (CollectionTalentItemData& talent : Talents) talent.Active = false;
  SetFlags(currentStack);
}

// ---- Levels

bool CollectionItemData::Notiable() const {
  const Inventory* inventory = GameRS::Ins()->Inv;
  // At level 4 the next one costs 500 coins and 5 chips; both must be there, along with a reached
  // tier and a level below the top.
  return IsActive() && !IsMax() && inventory->GetAmount(ConstantItemID::CoinID) >= GetCoinNeedValue() &&
         inventory->GetAmount(CurrencyId) >= GetTokenNeedValue();
}

bool CollectionItemData::BuyLevel() {
  // The same toast answers each refusal, also when no tier is reached or the level is at its top.
  if (!Notiable()) {
    Toast(Constant::InsufficientResources());
    return false;
  }
  // Both prices are read before the level rises; read afterwards, the step from level 4 would cost
  // 600 and 6 instead of 500 and 5.
  const int chips = GetTokenNeedValue(), coins = GetCoinNeedValue();
  UpgradeLevel();  // first: paying makes the dots look at the next price
  GameRS::Ins()->Inv->Remove(CurrencyId, chips);
  GameRS::Ins()->Inv->Remove(ConstantItemID::CoinID, coins);
  // Comes after both payments, so that the save holds the new level together with its cost.
  SaveNow();
  return true;
}

// ---- Looks

std::string CollectionItemData::GetCollectionName() const { return Language::GetKey(nameKey, collectionName); }

std::string CollectionItemData::GetClassUpgradeDes() const {
  return Fmt("<color=#0FFFFF>{0}</color>", Language::GetKey(upgradeKey, classUpgradeDes));
}

Sprite CollectionItemData::GetBackground() const {
  // An empty list would give clamp an upper bound of -1, below its lower bound of 0.
  if (Background.empty()) return {};
  // Tier -1 takes the first picture, and a tier beyond the list takes the last.
  return Background[std::clamp(currentStack, 0, static_cast<int>(Background.size()) - 1)];
}

// ---- The talents

void CollectionStrikerData::SetFlags(int tier) {
  // Talents add up: tier 0 sets the first flag, tier 1 both, and -1 clears them.
  IsStrikerIncreaseAtk = tier >= 0;
  IsStrikerStun = tier >= 1;
}

void CollectionVanguardData::SetFlags(int tier) {
  IsVanguardBarrier = tier >= 0;
  IsVanguarIncreaseAttack = tier >= 1;
}

void CollectionStealthData::SetFlags(int tier) {
  IsStealthSilent = tier >= 0;
  IsStealthCritDamage = tier >= 1;
  IsStealthInvisible = tier >= 2;
}

void CollectionRangerData::SetFlags(int tier) {
  IsRangerDoubleEvasion = tier >= 0;
  IsRangerIncreaseAtk = tier >= 1;
}

void CollectionRangerData::ResetData() {
  CollectionItemData::ResetData();
  // The count starts over, so what rangers finished in one battle gives nothing in the next.
  attackUpValue = 0;
}

void CollectionRangerData::InvokeLastHit(CharacterBase* causer) {
  if (!IsRangerIncreaseAtk) return;
  // The cast gives null for a null causer as well as for one that is no UBase, and neither is
  // counted.
  const auto* unit = dynamic_cast<UBase*>(causer);
  if (!unit || unit->data->Cclass() != Type) return;
  attackUpValue++;
  PlayTalentEffect(atkEffect, unit->object->Position());
}

void CollectionRangerData::StartWave() const {
  // As a fraction: 12 finished enemies give 0.12, which is 12 percent.
  const float more = static_cast<float>(attackUpValue) * 0.01f;
  constexpr auto kType = StatModType::PercentAdd;
  for (UBase* unit : GameSpawn::Instance()->units) {
    if (!IsOnBoard(unit, Type)) continue;
    // Health has to be told before and after maxHp changes, so the modifier must stay between
    // these two calls.
    unit->Health->OnMaxHpPreModify();
    unit->Stat->maxHp.AddModifier(StatModifier::Make(more, kType, static_cast<int>(kType), Constant::TacticSource));
    unit->Health->OnMaxHpAfterModify();
  }
}

void CollectionRangerData::PlayEvaEffect(Vec2 position) const { PlayTalentEffect(evaEffect, position); }

void CollectionMedicData::SetFlags(int tier) {
  IsMedicIncreaseHeal = tier >= 0;
  IsMedicIncreaseHpOnDied = tier >= 1;
}

void CollectionMedicData::SpawnEffect(Vec2 from, Vec2 des) const { Move(Pool::Spawn(healTrail, from), des, 0.2f); }

void CollectionEnergizeData::SetFlags(int tier) {
  IsEnergizeIncreaseAp = tier >= 0;
  IsEnergizeAbilityCritable = tier >= 1;
  IsEnergizeDoubleAbility = tier >= 2;
}

void CollectionEnergizeData::ResetData() {
  CollectionItemData::ResetData();
  apValue = 0;
}

void CollectionEnergizeData::AddAp(int percent) {
  // Calls add up: 5 and 5 make 10 percent. The sum grows even with no energizer on the board;
  // living ones there only show the effect, and GetAp applies the sum while the first talent is
  // on.
  apValue += percent;
  for (UBase* unit : GameSpawn::Instance()->units)
    if (IsOnBoard(unit, Type) && !unit->IsDied) PlayTalentEffect(buffApEffect, unit->object->Position());
}

void CollectionSniperData::SetFlags(int tier) {
  // Tier 0 gives the crit rate alone, and tier 2 all three talents.
  IsSniperCritRate = tier >= 0;
  IsSniperAbilityMoreDamage = tier >= 1;
  IsSniperHeadShot = tier >= 2;
}

void CollectionSniperData::PlayHeadShotEffect(Vec2 position) const { PlayTalentEffect(headShotEffect, position); }

}  // namespace Vastel
