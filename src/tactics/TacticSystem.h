#pragma once
#include <map>
#include <vector>

#include "engine/core/Callback.h"
#include "framework/core/Countdowner.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class CharacterBase;
class TacticData;
class TacticItemData;

// What tactics have switched on for fighters, drones and factions to read.
struct TacticSwitches {
  bool doubleNormalAttack = false, isRangedUnitBulletBounce = false;
  int doubleNormalAttackStep = 0, rangedUnitBulletBounceStep = 0;  // percent more at each normal attack
  int modernRocketMoreDamage = 100, modernExplosionPercent = 100;  // percent
  int modernCrystalStep = 0;                                       // rockets for a crystal
  int modernRocketAtNormalStep = 0;                                // normal attacks for a rocket
  bool modernCrystal = false, modernExplosion = false, modernRocketAtNormal = false;
  int futureMoreAspd = 0, futureMoreAp = 0;  // percent
  Callback<> futureDuringActiveAction, futureHealingAction;
  bool isRaiderBuffBarrierOnDied = false, isRaiderDefeatEnemy = false;
  int raiderBuffBarrierOnDiedValue = 0;  // percent of max HP
  int raiderDefeatEnemyCount = 0;
  int raiderDecreaseDamageEnemy = 0;  // percent for each stack
  bool isDroneCorp = false, isImperialDroneBurnMp = false;
  int imperialDroneAtk = 100, imperialMoreAtkPerDrone = 100;  // percent
  int imperialDroneCorpBarrierValue = 0;                      // percent of max HP
  int imperialDroneBurnMpTargetValue = 0;
  int beastHpBonus = 0, beastAsdpBonus = 0, beastMoreAttackValue = 0;  // percent
  bool isBeastMoreAttack = false;
  bool lastHit = false;
  bool bonusSlot = false;
};

// The tactics that hold in this battle, and the moments at which they act.
class TacticSystem : public SingletonBind<TacticSystem>, public TacticSwitches {
 public:
  static constexpr int kFirstPick = 5;  // `Step` while a tactic is chosen before the battle

  Ref<TacticData> Data;
  int Step = 1;       // levels that a pick adds
  int FirstStep = 0;  // level of a tactic that was not taken yet

  std::vector<Ref<TacticItemData>> tacticUsing;    // in the order of their first pick
  CallbackList<> actionOnStart;                    // after every change of the board
  CallbackList<> onRemoveStatFromExternalFactors;  // just before those
  CallbackList<> actionOnStartWave;                // once, at the next set-up after a won wave
  CallbackList<> actionOnStartWaveLoop;            // at every wave
  CallbackList<CharacterBase*> lastHitAction;
  std::map<int, CallbackList<>> actionWait;     // at that second of every wave
  std::map<int, CallbackList<>> actionRuntime;  // at each second up to that one
  int time = 0;                                 // seconds of the fight
  bool active = false;
  Countdowner cd;

  static bool IsFirstPick() { return Initialized() && Instance()->Step == kFirstPick; }

  void WhenStarted() override;
  void EachFrame() override;
  void Apply();
  void StartWave() { actionOnStartWaveLoop(); }
  void EndWave();
  void CheckLoopAction();  // runs what acts at every fifth second
  void ApplyOnStartWave();
  void OnRemoveStatFromExternalFactors() { onRemoveStatFromExternalFactors(); }
  void InvokeActionAlways() { actionOnStart(); }
  void InvokeLastHit(CharacterBase* causer);
  void InvokeFutureDuringActive() { futureDuringActiveAction(); }
  bool HasAlways() const { return !actionOnStart.Empty(); }
  void ResetAll();

  void AddTacticUsing(TacticItemData* item);
  void AddActionOnStart(Callback<> action) { actionOnStart.AddLast(std::move(action)); }
  void AddActionOnStartWave(Callback<> action, bool loop);
  void AddActionWait(int second, Callback<> action) { actionWait[second].AddLast(std::move(action)); }
  void AddActionRuntime(int second, Callback<> action) { actionRuntime[second].AddLast(std::move(action)); }
  void AddActionOnRemoveStatFromExternalFactors(Callback<> action);
  void ActiveLastHit(Callback<CharacterBase*> action);

  void ActiveDoubleNormalAttack(int step);
  void ActiveRangedUnitBulletBounce(int step);
  void MordenSetRocketMoreDamage(int percent) { modernRocketMoreDamage = 100 + percent; }
  void ActiveModernCrystal(int step);
  void ActiveModernExplosion(int value);
  void ActiveModernShotRocketAtNormalAttack(int step);
  void ActiveFutureMoreAspd(int percent) { futureMoreAspd = percent; }
  void ActiveFutureMoreAp(int percent) { futureMoreAp = percent; }
  void ActiveFutureDuringActive(Callback<> action) { futureDuringActiveAction = std::move(action); }
  void ActiveFutureHealing(Callback<> action) { futureHealingAction = std::move(action); }
  void ActiveRaiderBuffBarrierOnDied(int value);
  void ActiveRaiderDefeatEnemy();
  void AddRaiderDefeatEnemy() { raiderDefeatEnemyCount++; }
  void ActiveRaiderDecreaseDamageEnemy(int value) { raiderDecreaseDamageEnemy = value; }
  void ActiveImperialDroneAtk(int value) { imperialDroneAtk = 100 + value; }
  void ActiveImperialMoreAtkPerDrone(int value) { imperialMoreAtkPerDrone = 100 + value; }
  void ActiveDroneCorp(int barrierValue);
  void ActiveImperialDroneBurnMpTarget(int value);
  void ActiveBeastMoreHpAspd(int hpRegen, int aspd);
  void ActiveBeastMoreAttack(int value);
  void Upslot() { bonusSlot = true; }
};

}  // namespace Vastel
