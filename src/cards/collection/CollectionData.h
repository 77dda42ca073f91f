#pragma once
#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;
class CharacterBase;

// The talents that the player's collection gives to each class of units. For now none.
class CollectionData : public DataAsset {
 public:
  struct {
    bool IsStrikerStun = false, IsStrikerIncreaseAtk = false;
  } striker;
  struct {
    bool IsSniperCritRate = false, IsSniperHeadShot = false, IsSniperAbilityMoreDamage = false;
    void PlayHeadShotEffect(Vec2) {}
  } sniper;
  struct {
    bool IsVanguardBarrier = false, IsVanguarIncreaseAttack = false;
  } vanguard;
  struct {
    bool IsRangerDoubleEvasion = false, IsRangerIncreaseAtk = false;
    void PlayEvaEffect(Vec2) {}
    void InvokeLastHit(CharacterBase*) {}
  } ranger;
  struct {
    bool IsStealthInvisible = false, IsStealthSilent = false, IsStealthCritDamage = false;
  } stealth;
  struct {
    bool IsMedicIncreaseHeal = false, IsMedicIncreaseHpOnDied = false;
    void SpawnEffect(Vec2) {}
  } medic;
  struct {
    bool IsEnergizeIncreaseAp = false, IsEnergizeAbilityCritable = false, IsEnergizeDoubleAbility = false;
    void AddAp(int) {}
  } energize;
  struct {
    bool IsCommanderDecreaseMaxMp = false;
    int GetCurrentValue() const { return 0; }  // more mana with each gain
  } commander;

  int GetAttack(CClass, int value, int maxHp) { return value; }
  int GetHp(CClass, int value) { return value; }
  int GetAp(CClass, int value) { return value; }
  int GetAspd(CClass, int value) { return value; }
  int GetHit(CClass, int value) { return value; }
  int GetEvasion(CClass, int value) { return value; }
  float GetMoveSpeed(CClass, float value) { return value; }

  void Equip(CardData*) {}  // the player owns another card
  void ActiveTalent(CardData*) {}
};

}  // namespace Vastel
