#pragma once
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;
class CharacterBase;

// What one tier of a class promises.
struct CollectionTalentItemData {
  int RequireStack = 0, MaxStack = 0;  // cards that it needs, and that the class has
  std::string Des, DesKey;
  bool Active = false;  // its tier is reached
};

// The collection of one class. Owned cards raise its tier, and each tier gives its units a talent; bought levels raise
// one of their stats.
class CollectionItemData {
 public:
  static constexpr int kTopLevel = 98;

  CClass Type = CClass::None;
  std::string collectionName, nameKey;
  std::string classUpgradeDes, upgradeKey;  // the stat that a level raises
  float GainStat = 0;                       // for each level
  int CurrencyId = 0;                       // its chips
  Sprite Icon, iconCurrency, mascot;
  Color color;
  std::vector<Sprite> Background;  // by tier
  std::vector<int> stack;          // owned cards that each tier needs
  std::vector<CollectionTalentItemData> Talents;

  int level = 0;
  std::vector<Ref<CardData>> units;  // owned
  int currentStack = -1;             // the tier, -1: none

  virtual ~CollectionItemData() = default;

  void AddUnit(CardData* card);
  void RemoveUnit(CardData* card);
  void ActiveTalent();
  virtual void ResetData();  // keeps the level
  bool IsActive() const { return currentStack >= 0; }

  bool IsMax() const { return level >= kTopLevel; }
  int GetCoinNeedValue() const { return 100 * level + 100; }
  int GetTokenNeedValue() const { return level + 1; }
  bool Notiable() const;  // the next level can be bought
  bool BuyLevel();        // says so when it can't
  void UpgradeLevel() { SetLevel(level + 1); }
  void SetLevel(int value) { level = std::clamp(value, 0, kTopLevel); }
  int GetCurrentValue() const { return static_cast<int>(GainStat * static_cast<float>(level)); }
  float GetClassUpgradeUpValue() const { return GainStat * static_cast<float>(level + 1); }

  std::string GetCollectionName() const;
  std::string GetClassUpgradeDes() const;
  Sprite GetBackground() const;

 protected:
  virtual void SetFlags(int tier) = 0;  // of the talents up to that one; -1: none
};

// Each class adds the flags that its fighters read, and what they show.

class CollectionStrikerData : public CollectionItemData {
 public:
  bool IsStrikerIncreaseAtk = false, IsStrikerStun = false;

 private:
  void SetFlags(int tier) override;
};

class CollectionVanguardData : public CollectionItemData {
 public:
  bool IsVanguardBarrier = false, IsVanguarIncreaseAttack = false;

 private:
  void SetFlags(int tier) override;
};

class CollectionRangerData : public CollectionItemData {
 public:
  Ref<Particles> atkEffect, evaEffect;
  bool IsRangerDoubleEvasion = false, IsRangerIncreaseAtk = false;
  int attackUpValue = 0;  // enemies that rangers have finished in this battle

  void ResetData() override;
  void InvokeLastHit(CharacterBase* causer);
  void StartWave() const;  // a percent more HP for each of them
  void PlayEvaEffect(Vec2 position) const;

 private:
  void SetFlags(int tier) override;
};

class CollectionStealthData : public CollectionItemData {
 public:
  bool IsStealthSilent = false, IsStealthCritDamage = false, IsStealthInvisible = false;

 private:
  void SetFlags(int tier) override;
};

class CollectionMedicData : public CollectionItemData {
 public:
  Ref<SceneObject> healTrail;
  bool IsMedicIncreaseHeal = false, IsMedicIncreaseHpOnDied = false;

  void SpawnEffect(Vec2 from, Vec2 des) const;

 private:
  void SetFlags(int tier) override;
};

class CollectionEnergizeData : public CollectionItemData {
 public:
  Ref<Particles> buffApEffect;
  bool IsEnergizeIncreaseAp = false, IsEnergizeAbilityCritable = false, IsEnergizeDoubleAbility = false;
  int apValue = 0;  // percent more ability power, gathered in this battle

  void ResetData() override;
  void AddAp(int percent);

 private:
  void SetFlags(int tier) override;
};

class CollectionSniperData : public CollectionItemData {
 public:
  Ref<Particles> headShotEffect;
  bool IsSniperCritRate = false, IsSniperAbilityMoreDamage = false, IsSniperHeadShot = false;

  void PlayHeadShotEffect(Vec2 position) const;

 private:
  void SetFlags(int tier) override;
};

class CollectionCommanderData : public CollectionItemData {
 public:
  bool IsCommanderDecreaseMaxMp = false;

 private:
  void SetFlags(int tier) override { IsCommanderDecreaseMaxMp = tier >= 0; }
};

class CollectionScoutData : public CollectionItemData {
 public:
  bool IsScoutIncreaseMoveSpeed = false;

 private:
  void SetFlags(int tier) override { IsScoutIncreaseMoveSpeed = tier >= 0; }
};

}  // namespace Vastel
