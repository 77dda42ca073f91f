#pragma once
#include <array>
#include <span>
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "engine/draw/Visuals.h"
#include "engine/platform/Sound.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BuffAttackEffect;
class CardData;
class ImperialDrone;
class ModernRocketBullet;

// What the battle team has of one faction, and what each tier of it gives.
class SynergyItemData {
 public:
  Faction Type;
  std::string synergyNameProgess, nameKey;
  std::string ShortDescription, shortKey;
  std::string FullDescription, fullKey;  // of a tier, with {0} for its value
  Sprite Icon, spriteBackground;
  SoundClip sound;         // when it acts
  std::vector<int> stack;  // cards that each tier needs

  std::vector<Ref<CardData>> units;  // in the team
  int currentStack = -1;             // the tier, -1: none

  explicit SynergyItemData(Faction type) : Type(type) {}  // which its table may fail to tell
  virtual ~SynergyItemData() = default;

  void AddUnit(CardData* card);
  void RemoveUnit(CardData* card);
  void ResetData();
  bool IsActive() const { return currentStack >= 0; }
  std::string GetFullDes(int tier) const;

 protected:
  int ValueAt(int tier) const;  // 0 without a tier
  virtual const std::vector<int>& Values() const = 0;
};

// Skills also fire rockets.
class SynergyModernData : public SynergyItemData {
 public:
  std::vector<int> bulletCount;
  int ApValue = 0;  // percent of the unit's ability power in each rocket
  Ref<ModernRocketBullet> mordenBullet;
  Ref<Particles> explosion;

  SynergyModernData() : SynergyItemData(Faction::Modern) {}
  int GetBulletCount() const { return ValueAt(currentStack); }

 private:
  const std::vector<int>& Values() const override { return bulletCount; }
};

// Time stops for everybody else.
class SynergyFutureData : public SynergyItemData {
 public:
  std::vector<int> stunTime;  // seconds
  int waitTime = 0;           // real seconds before it does
  Ref<SceneObject> anim;      // template of what lies on the board meanwhile

  SynergyFutureData() : SynergyItemData(Faction::Future) {}
  int GetStunTime() const { return ValueAt(currentStack); }

 private:
  const std::vector<int>& Values() const override { return stunTime; }
};

// The fallen explode.
class SynergyRaiderData : public SynergyItemData {
 public:
  std::vector<int> damageExplosion;  // percent of their max HP
  Ref<BuffAttackEffect> buffAttackEffect;
  Ref<Particles> ExplosionEffect;

  SynergyRaiderData() : SynergyItemData(Faction::Raider) {}
  int GetPercentDamage() const { return ValueAt(currentStack); }

 private:
  const std::vector<int>& Values() const override { return damageExplosion; }
};

// Drones follow their units.
class SynergyImperialData : public SynergyItemData {
 public:
  std::vector<int> droneCount;
  Ref<ImperialDrone> dronePrefab;

  SynergyImperialData() : SynergyItemData(Faction::Imperial) {}
  int GetDroneCount() const { return ValueAt(currentStack); }

 private:
  const std::vector<int>& Values() const override { return droneCount; }
};

// The wounded rage.
class SynergyBeastData : public SynergyItemData {
 public:
  std::vector<int> duration;  // seconds
  Ref<Particles> rageEffect;

  SynergyBeastData() : SynergyItemData(Faction::Beast) {}
  int GetDuration() const { return ValueAt(currentStack); }

 private:
  const std::vector<int>& Values() const override { return duration; }
};

// The synergies of the battle team. Only its cards count, not who stands on the board.
class SynergyData : public DataAsset {
 public:
  SynergyModernData Modern;
  SynergyFutureData Future;
  SynergyRaiderData Raider;
  SynergyImperialData Imperial;
  SynergyBeastData Beast;

  std::vector<Ref<CardData>> activeCard;  // of the factions that reach a tier

  static bool IsOpen();                         // the player has come far enough
  SynergyItemData* GetRecord(Faction faction);  // null for one without a synergy

  void InitData();                  // counts the battle team anew
  void LoadFJson() { InitData(); }  // nothing of it is saved
  void Equip(CardData* card);
  void UnEquip(CardData* card);
  void AddModel();  // brings `activeCard` up to date

  bool ContainModel(const CardData* card) const;
  bool IsActive() { return GetActiveCount() > 0; }
  int GetActiveCount();                                 // tiers that are reached, over all factions
  int CountTiers(std::span<const Ref<CardData>> team);  // the same of any team

 private:
  std::array<SynergyItemData*, 5> Records() { return {&Modern, &Future, &Raider, &Imperial, &Beast}; }
};

}  // namespace Vastel
