#pragma once
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class UnitInfoData;

// The numbers in the record of any fighter: a base and its growth.
struct FighterInfoData {
  int atk = 0, hp = 0, ap = 0, aspd = 50, hit = 100, evasion = 0;
  int atkUp = 0, hpUp = 0, apUp = 0, aspdUp = 0, hitUp = 0, evasionUp = 0;
  float maxMp = 100, startMp = 0, mpGain = 20;
  float moveSpeed = 1, bulletSpeed = 2;  // on the scale of the tables
  int atkRange = 1;                      // cells
};

// What an enemy's skill does, in words.
struct EnemyAbilityData {
  std::string abilityName, abilityDes;  // with {0} for its value
  int percent = 100;
  Color color;
  std::string GetDes(int value) const;
};

struct EnemyInfoData : FighterInfoData {
  int eId = 0;
  std::string enemyName;
  std::vector<Sprite> icon;  // one for each zone
  Faction faction = Faction::None;
  CClass cclass = CClass::None;
  std::string description;
  EnemyAbilityData ability;

  const Sprite& GetIcon(int zone) const;
  float GetPower(float zoneMulti) const;
};

struct BossInfoData : FighterInfoData {
  int uId = 0;
  std::string bossName;
  Sprite icon;
  CardRarity rarity = CardRarity::N;
  Faction faction = Faction::None;
  CClass cclass = CClass::None;
  std::string description;
  EnemyAbilityData ability;
};

// A table of fighters and the factor of each rank. A record or rank outside of it answers the nearest one.
class UnitData : public DataAsset {
 public:
  std::vector<Ref<UnitInfoData>> units;  // by unit id
  std::vector<float> rankStats;          // by rank
  UnitInfoData* Get(int uid) const;
  float GetUDifficult(int rank) const;
  int GetAttack(int uid) const;
  int GetHp(int uid) const;
  Faction GetFaction(int uid) const;
};

class EnemyData : public DataAsset {
 public:
  std::vector<EnemyInfoData> eInfo;  // by EId
  std::vector<float> rankStats;
  const EnemyInfoData& Get(int eId) const;
  float GetEDifficult(int rank) const;
  int GetAttack(int eId) const { return Get(eId).atk; }
  int GetHp(int eId) const { return Get(eId).hp; }
};

class BossData : public DataAsset {
 public:
  std::vector<BossInfoData> bosses;  // by EId
  std::vector<float> rankStats;
  const BossInfoData& Get(int eId) const;
  float GetUDifficult(int rank) const;
  int GetAttack(int eId) const { return Get(eId).atk; }
  int GetHp(int eId) const { return Get(eId).hp; }
};

struct EDummyItemData {
  Sprite Icon;
  int Hp = 0, HpUp = 0;
};
class EDummyData : public DataAsset {
 public:
  std::vector<EDummyItemData> Enemies;
  const EDummyItemData& GetE(int id) const;
  const Sprite& GetIcon(int id) const { return GetE(id).Icon; }
};

// All tables of fighters.
class CharacterData : public DataAsset {
 public:
  Ref<EnemyData> enemies;
  Ref<EnemyData> tower;  // of the tower's boss
  Ref<UnitData> units;
  Ref<UnitData> unitFake;  // units that fight on the other side
  Ref<BossData> bosses;
  Ref<EDummyData> coinDummy;
};

}  // namespace Vastel
