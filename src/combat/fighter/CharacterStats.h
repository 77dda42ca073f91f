#pragma once
#include <memory>

#include "combat/fighter/HitInfor.h"
#include "engine/core/Object.h"
#include "framework/core/Stat.h"

namespace Vastel {

class CharacterBase;

// The numbers of a fighter. Tactics, weather, links and effects change them by modifiers that they take back.
class CharacterStats : public Component {
 public:
  CharacterBase* character = nullptr;
  IntStat atk, ap, maxHp;
  IntStat barrier;                 // the most barrier points it can hold
  IntStat critChance, critDamage;  // percent
  FloatStat hpRegen;               // a second
  FloatStat hit, evasion;
  FloatStat aspd;  // 50 / aspd seconds between two attacks
  FloatStat moveSpeed, bulletSpeed;

  virtual void Preload();
  virtual void Initialize();
  // Derives everything from the record and the rank. CharacterBase::OnStatsDerived follows each time.
  virtual void InitStat() {}
  virtual void Updating() {}
  virtual float GetBulletSpeed() { return bulletSpeed.Value(); }
  virtual float GetMoveSpeed() { return moveSpeed.Value(); }
  virtual int GetMaxHp() { return maxHp.Value(); }
  virtual float GetHit() { return hit.Value(); }
  virtual float GetEvasion() { return evasion.Value(); }
  virtual int GetMaxBarrier() { return barrier.Value(); }
  virtual int GetDamage() { return atk.Value(); }
  virtual int GetAp() { return ap.Value(); }
  virtual void AddHpRegen(float percent);  // of max HP; replaces what was there
  virtual void AddHpRegen(int value);
  virtual void ModifierMaxHp(const std::shared_ptr<StatModifier>& value, HitType hitType);
  virtual void AddMaxBarrier(float percent);  // of max HP; replaces what was there
  virtual void AddMaxBarrier(int value);

  IStats GetStat();  // the snapshot that a hit carries
  void AddCritRate(int value);
  void AddCritDamage(int value);
  void AddAll(float percent, int source);  // attack, ability, HP, aim, evasion, speed and crits
  void RemoveStatFromExternalFactors();    // tactics and weather
  void RemoveStatFromExternalFactors(int source);

 protected:
  // What grows with the rank. Whole numbers are cut off, and modifiers end.
  void SetRanked(float rank, float atk, float hp, float ap, float hit, float evasion);
  // The speeds of a record. Their modifiers stay.
  void SetSpeeds(float move, float bullet);
};

}  // namespace Vastel
