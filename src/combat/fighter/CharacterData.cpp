/*
 * Looks up units, enemies and bosses in their tables, and names the fields that make up each
 * record. The lookups go through Nearest, so a number outside a table gives its closest entry
 * instead of failing; GetIcon and UnitData::GetFaction make an exception for numbers past the end.
 * Attack and HP come back as base values, and applying the rank factor is left to the caller.
 */
#include "combat/fighter/CharacterData.h"

#include "combat/fighter/HitInfor.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/text/Translated.h"

namespace Vastel {

// The enemy and boss records both name their inherited numbers through this list, so a number
// added to FighterInfoData needs a place here too.
#define FIGHTER_FIELDS                                                                                             \
  atk, hp, ap, aspd, hit, evasion, atkUp, hpUp, apUp, aspdUp, hitUp, evasionUp, maxMp, startMp, mpGain, moveSpeed, \
      bulletSpeed, atkRange
RECORD(EnemyAbilityData, abilityName, abilityDes, percent, color)
RECORD(EnemyInfoData, eId, enemyName, icon, faction, cclass, description, ability, FIGHTER_FIELDS)
RECORD(BossInfoData, uId, bossName, icon, rarity, faction, cclass, description, ability, FIGHTER_FIELDS)
RECORD(EDummyItemData, Icon, Hp, HpUp)
FIELDS(UnitData, DataAsset, units, rankStats)
FIELDS(EnemyData, DataAsset, eInfo, rankStats)
FIELDS(BossData, DataAsset, bosses, rankStats)
FIELDS(EDummyData, DataAsset, Enemies)
FIELDS(CharacterData, DataAsset, enemies, tower, units, unitFake, bosses, coinDummy)

namespace {

// The entry of that number, or the nearest one; an empty one of an empty table.
template <class T>
const T& Nearest(const std::vector<T>& table, int index) {
  // Static because a reference to it goes out and must outlive the call. For a list of rank
  // factors it is 0.
  static const T none{};
  if (table.empty()) return none;
  // With 5 entries, 9 gives entry 4 and -1 gives entry 0.
  return table[std::clamp(index, 0, static_cast<int>(table.size()) - 1)];
}

}  // namespace

std::string EnemyAbilityData::GetDes(int value) const {
  return Fmt(Translated(abilityDes), Fmt("<color=#FF8C21>{0}</color>", PercentOf(value, percent)));
}

const Sprite& EnemyInfoData::GetIcon(int zone) const {
  // A zone past the last icon shows the first one, not the nearest: with 3 icons, zone 5 gives
  // icon 0.
  return Nearest(icon, zone < static_cast<int>(icon.size()) ? zone : 0);
}

float EnemyInfoData::GetPower(float zoneMulti) const {
  // A multiplier of 1 gives the bare base, 3 adds the growth twice. With HP 500, attack 40, speed
  // 50, hit 100 and the rest 0, a multiplier of 1 gives 100 + 20 + 100 = 220.
  auto grown = [a = zoneMulti - 1](int base, int up) { return static_cast<float>(base) + a * static_cast<float>(up); };
  return grown(ap, apUp) + (grown(hp, hpUp) / 5 + grown(atk, atkUp) * grown(aspd, aspdUp) / 100) + grown(hit, hitUp) +
         grown(evasion, evasionUp);
}

UnitInfoData* UnitData::Get(int uid) const { return Nearest(units, uid); }
float UnitData::GetUDifficult(int rank) const { return Nearest(rankStats, rank); }
int UnitData::GetAttack(int uid) const { return Get(uid)->atk; }
int UnitData::GetHp(int uid) const { return Get(uid)->hp; }
Faction UnitData::GetFaction(int uid) const {
  return uid < static_cast<int>(units.size()) ? Get(uid)->faction : Faction::Modern;
}

const EnemyInfoData& EnemyData::Get(int eId) const { return Nearest(eInfo, eId); }
float EnemyData::GetEDifficult(int rank) const { return Nearest(rankStats, rank); }

const BossInfoData& BossData::Get(int eId) const { return Nearest(bosses, eId); }
float BossData::GetUDifficult(int rank) const { return Nearest(rankStats, rank); }

const EDummyItemData& EDummyData::GetE(int id) const { return Nearest(Enemies, id); }

}  // namespace Vastel
