/*
 * Carries out the faction tactics that need more than one value handed to TacticSystem. Each Apply
 * runs the shared pick handling first and then registers a member function as a callback, while
 * the two Act methods arrive later through DelayedTactic. The callbacks read GetValue() when they
 * run, so they work with the level of that moment. ForUnitsOf is the common filter for whom they
 * reach.
 */
#include "tactics/items/FactionTactics.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "tactics/items/UnitTactic.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(Tactic_20, TacticItemData)
FIELDS(Tactic_21, TacticItemData)
FIELDS(Tactic_22, TacticItemData)
FIELDS(Tactic_23, TacticItemData)
FIELDS(Tactic_24, TacticItemData, effect)
FIELDS(Tactic_25, TacticItemData, effect)
FIELDS(Tactic_26, TacticItemData)
FIELDS(Tactic_27, TacticItemData)
FIELDS(Tactic_29, TacticItemData)
FIELDS(Tactic_30, TacticItemData, apValue)
FIELDS(Tactic_31, TacticItemData)
FIELDS(Tactic_32, TacticItemData)
FIELDS(Tactic_33, TacticItemData)
FIELDS(Tactic_34, TacticItemData)
FIELDS(Tactic_35, TacticItemData)
FIELDS(Tactic_36, TacticItemData, aspdValue)
FIELDS(Tactic_37, TacticItemData)

namespace {

// The living ones on the board.
void ForUnitsOf(Faction faction, auto act) {
  // Empty entries and units that do not fight are dropped before the faction is read from the card
  // data.
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && unit->Fights() && unit->data->Faction() == faction) act(*unit);
}

void PlayOnUnitsOf(Faction faction, Particles* effect) {
  ForUnitsOf(faction,
             [effect](UBase& unit) { GameSpawn::Instance()->SpawnEffectExplosion(effect, unit.object->Position()); });
}

}  // namespace

void Tactic_24::Act() {
  TacticSystem::Instance()->ActiveFutureMoreAspd(GetValue());
  PlayOnUnitsOf(faction, effect);
}

void Tactic_25::Act() {
  TacticSystem::Instance()->ActiveFutureMoreAp(GetValue());
  PlayOnUnitsOf(faction, effect);
}

void Tactic_26::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->ActiveFutureDuringActive({this, &Tactic_26::HurtEnemies});
}

void Tactic_26::HurtEnemies() {
  // The hook may fire outside a fight; then nobody is hurt.
  if (GameManager::Instance()->IsCombating) HurtAllEnemies(GetValue());
}

void Tactic_27::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->ActiveFutureHealing({this, &Tactic_27::HealUnits});
}

void Tactic_27::HealUnits() {
  ForUnitsOf(faction, [this](UBase& unit) { HealPercent(unit, GetValue()); });
}

void Tactic_30::Apply() {
  TacticItemData::Apply();
  Ref<TacticSystem> tactics = TacticSystem::Instance();
  // With the flag set, the looping action is not added again. A second one would run GrowUnits
  // twice per wave and give the bonus twice.
  if (tactics->isRaiderDefeatEnemy) return;
  tactics->AddActionOnStartWave({this, &Tactic_30::GrowUnits}, /*loop=*/true);
  tactics->ActiveRaiderDefeatEnemy();
}

void Tactic_30::GrowUnits() {
  // The whole count is used each wave, not just the kills since the last one. With a value of 2
  // and 15 kills the health share is 2 * 0.01 * 15 = 0.3, or 30 percent.
  const auto kills = static_cast<float>(TacticSystem::Instance()->raiderDefeatEnemyCount);
  ForUnitsOf(Faction::Raider, [this, kills](UBase& unit) {
    // The max HP modifier has to go in between these two Health calls; ability power needs no such
    // pair.
    unit.Health->OnMaxHpPreModify();
    unit.Stat->maxHp.AddModifier(TacticBonus(static_cast<float>(GetValue()) * 0.01f * kills));
    unit.Health->OnMaxHpAfterModify();
    unit.Stat->ap.AddModifier(TacticBonus(static_cast<float>(Held(apValue)) * 0.01f * kills));
  });
}

}  // namespace Vastel
