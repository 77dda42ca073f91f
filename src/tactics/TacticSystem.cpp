/*
 * Holds the tactics in force, the switches they set and the actions they have registered, and runs
 * those actions at their moments. `Apply` starts the clock of a fight, `EachFrame` advances it
 * second by second while there is combat, and `EndWave` stops it and sets it back. Registered
 * actions outlast the wave, apart from those meant for one start, until `ResetAll` clears
 * everything for a new battle.
 */
#include "tactics/TacticSystem.h"

#include "battle/flow/GameManager.h"
#include "data/CardData.h"
#include "data/DataLinks.h"
#include "engine/content/Fields.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TacticSystem, Component, Data, FirstStep)

void TacticSystem::WhenStarted() {
  ResetAll();
  cd.StartCd(1);
}

void TacticSystem::EachFrame() {
  if (!active || !GameManager::Instance()->IsCombating) return;
  // Frames within a running second only count it down; what follows happens once a second.
  if (cd.IsCd()) return cd.Cd();
  cd.StartCd(1);
  time++;
  if (auto waiting = actionWait.find(time); waiting != actionWait.end()) waiting->second();
  // The key is the last second at which an action runs, so every entry from `time` upwards is
  // still due: one under 10 runs at seconds 1 to 10 and is passed over from 11 on.
  for (auto running = actionRuntime.lower_bound(time); running != actionRuntime.end(); ++running) running->second();
  CheckLoopAction();
}

void TacticSystem::CheckLoopAction() {
  // At seconds 5, 10, 15 and so on, as `time` is already 1 or more here.
  if (time % 5 == 0) futureHealingAction.Try("a tactic's healing");
}

void TacticSystem::Apply() {
  // Starts a full second, so that no remainder of the last fight shortens the first one.
  cd.StartCd(1);
  active = true;
}

void TacticSystem::EndWave() {
  active = false;
  // The keys of `actionWait` and `actionRuntime` count from the start of a wave, so the same
  // entries fall due again in the next.
  time = 0;
}

void TacticSystem::ApplyOnStartWave() {
  actionOnStartWave();
  // Makes these actions run a single time; those in `actionOnStartWaveLoop` stay.
  actionOnStartWave.Clear();
}

void TacticSystem::InvokeLastHit(CharacterBase* causer) {
  if (!causer) return;
  if (lastHit) lastHitAction(causer);
  // The cast is tried only while the raider switch is on. A causer that is no `UBase`, or has no
  // card data, adds nothing to the count.
  auto* unit = isRaiderDefeatEnemy ? dynamic_cast<UBase*>(causer) : nullptr;
  if (unit && unit->data && unit->data->Faction() == Faction::Raider) AddRaiderDefeatEnemy();
}

void TacticSystem::ResetAll() {
  tacticUsing.clear();
  // Resets just the part inherited from `TacticSwitches`, callbacks included. A switch added to
  // that struct is covered by this line, while a list added to `TacticSystem` needs a clear of its
  // own.
  static_cast<TacticSwitches&>(*this) = {};
  actionOnStart.Clear();
  actionOnStartWave.Clear();
  actionOnStartWaveLoop.Clear();
  lastHitAction.Clear();
  actionWait.clear();
  actionRuntime.clear();
  onRemoveStatFromExternalFactors.Clear();
  // Comes after `tacticUsing` is cleared, because `AssignUsable` takes the number of held tactics
  // from its size.
  if (Data) Data->AssignUsable();
}

void TacticSystem::AddTacticUsing(TacticItemData* item) { tacticUsing.push_back(item); }

void TacticSystem::AddActionOnStartWave(Callback<> action, bool loop) {
  (loop ? actionOnStartWaveLoop : actionOnStartWave).AddLast(std::move(action));
}

void TacticSystem::AddActionOnRemoveStatFromExternalFactors(Callback<> action) {
  onRemoveStatFromExternalFactors.Add(std::move(action));
}

void TacticSystem::ActiveLastHit(Callback<CharacterBase*> action) {
  // Adds to the actions already there, unlike the setters below, where a later call replaces the
  // earlier value.
  lastHitAction.AddLast(std::move(action));
  lastHit = true;
}

void TacticSystem::ActiveDoubleNormalAttack(int step) {
  doubleNormalAttack = true;
  doubleNormalAttackStep = step;
}

void TacticSystem::ActiveRangedUnitBulletBounce(int step) {
  isRangedUnitBulletBounce = true;
  rangedUnitBulletBounceStep = step;
}

void TacticSystem::ActiveModernCrystal(int step) {
  modernCrystal = true;
  modernCrystalStep = step;
}

void TacticSystem::ActiveModernExplosion(int value) {
  modernExplosion = true;
  // Kept as a share of the whole: a value of 30 is stored as 130 percent.
  modernExplosionPercent = 100 + value;
}

void TacticSystem::ActiveModernShotRocketAtNormalAttack(int step) {
  modernRocketAtNormal = true;
  modernRocketAtNormalStep = step;
}

void TacticSystem::ActiveRaiderBuffBarrierOnDied(int value) {
  isRaiderBuffBarrierOnDied = true;
  raiderBuffBarrierOnDiedValue = value;
}

void TacticSystem::ActiveRaiderDefeatEnemy() {
  isRaiderDefeatEnemy = true;
  // Each call starts the count of defeated enemies over.
  raiderDefeatEnemyCount = 0;
}

void TacticSystem::ActiveDroneCorp(int barrierValue) {
  isDroneCorp = true;
  imperialDroneCorpBarrierValue = barrierValue;
}

void TacticSystem::ActiveImperialDroneBurnMpTarget(int value) {
  isImperialDroneBurnMp = true;
  imperialDroneBurnMpTargetValue = value;
}

void TacticSystem::ActiveBeastMoreHpAspd(int hpRegen, int aspd) {
  beastHpBonus = hpRegen;
  beastAsdpBonus = aspd;
}

void TacticSystem::ActiveBeastMoreAttack(int value) {
  isBeastMoreAttack = true;
  beastMoreAttackValue = value;
}

// Runs during static initialisation and hooks the bonus slot up to `Above()`. The system is looked
// up at each call, not here, and the answer is no while there is none.
[[maybe_unused]] static const bool bonusSlotLinked = [] {
  Above().bonusSlot = [] { return TacticSystem::Initialized() && TacticSystem::Instance()->bonusSlot; };
  return true;
}();

}  // namespace Vastel
