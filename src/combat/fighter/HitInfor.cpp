/*
 * Fills a hit with its sender and a snapshot of stats, then answers what damage it does and
 * whether it crits. The SetInfo overloads replace the whole snapshot.
 */
#include "combat/fighter/HitInfor.h"

#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterStats.h"
#include "framework/core/RandomHelper.h"
#include "tactics/environment/TerrainBase.h"

namespace Vastel {

void HitInfor::SetInfo(CharacterBase* from, const IStats& stats, Vastel::HitType type) {
  causer = from;
  stat = stats;
  HitType = type;
}

void HitInfor::SetInfo(ObjectBase* from, const IStats& stats, Vastel::HitType type) {
  causers = from;
  stat = stats;
  HitType = type;
}

void HitInfor::SetInfo(int damage, CharacterBase* from, Vastel::HitType type) {
  if (!from) return SetInfo(damage, type);
  SetInfo(from, from->statBase->GetStat(), type);
  // Must follow the snapshot, which brings the causer's attack as damage.
  stat.Damage.SetBaseValue(damage);
}

void HitInfor::SetInfo(int damage, Vastel::HitType type) {
  constexpr float kSure = 300;
  stat = {};
  stat.Damage.SetBaseValue(damage);
  stat.Hit.SetBaseValue(kSure);
  stat.Evasion.SetBaseValue(kSure);
  HitType = type;
}

int HitInfor::Damage() const { return std::max(0, stat.Damage.Value()); }

float HitInfor::Hit() const { return stat.Hit.Value(); }

bool HitInfor::Critable() const {
  // Other kinds never roll, and a skill needs a causer that still exists.
  bool can =
      HitType == Vastel::HitType::Normal || (HitType == Vastel::HitType::Skill && causer && causer->AbilityCritable());
  return can && RandomHelper::RandomWithProbability(stat.CritChance.Value());
}

// The percentage is the whole factor, not a bonus: 80 at 150 gives 120.
int HitInfor::GetCritDamage(int value) const { return PercentOf(value, stat.CritDamage.Value()); }

}  // namespace Vastel
