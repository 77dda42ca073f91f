#pragma once
#include "engine/core/Entity.h"
#include "engine/core/Math.h"
#include "framework/core/Stat.h"

namespace Vastel {

class CharacterBase;
class ObjectBase;

// A percentage of a fighter's number, truncated. Products of such numbers are larger than an int.
constexpr int PercentOf(int64_t value, int64_t percent) {
  return static_cast<int>(std::clamp<int64_t>(value * percent / 100, INT32_MIN, INT32_MAX));
}

// The kind of a hit, and the style of the number it shows.
enum class HitType { Normal, Crit, Burn, OneShot, Skill, BaseEnemy, SkillEnemy, Heal, Poison, Freeze };

// One blow on its way: who deals it, with which numbers. It carries a snapshot, so that what happens to the causer
// later does not change a hit in flight. Its sender keeps and refills it.
struct HitInfor {
  LifeRef<CharacterBase> causer;
  LifeRef<ObjectBase> causers;  // the terrain tile that deals it, if it is no fighter
  IStats stat;                  // `damage` is the damage of this hit
  Vastel::HitType HitType = Vastel::HitType::Normal;

  void SetInfo(CharacterBase* causer, const IStats& stat, Vastel::HitType type);
  void SetInfo(ObjectBase* causer, const IStats& stat, Vastel::HitType type);
  // With a snapshot of the causer's numbers; without a causer like the next one.
  void SetInfo(int damage, CharacterBase* causer, Vastel::HitType type);
  // Nobody's hit: hit and evasion 300, never a crit. Keeps the causer that it had.
  void SetInfo(int damage, Vastel::HitType type);

  int Damage() const;  // never below 0: weakened attacks do not heal
  float Hit() const;
  bool Critable() const;  // rolls
  int GetCritDamage(int value) const;
};

// What takes hits: the hit box of a fighter, or a shield in front of one.
class IHitbox {
 public:
  virtual ~IHitbox() = default;
  virtual void TakeHit(const HitInfor& hit, Vec2 position) = 0;
};

}  // namespace Vastel
