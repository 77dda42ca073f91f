#pragma once
#include "combat/fighter/AttackComponent.h"

namespace engine {
class Particles;
}

namespace Vastel {

class BackgroundHitBox;
class PierceFrontBullet;
class UAnim;
class UAttack;
class UBase;
class UMove;

// An attack of a unit.
class UAttackComponent : public AttackComponent {
 public:
  UBase* uBase = nullptr;
  UAttack* uattack = nullptr;
  UMove* umove = nullptr;
  UAnim* uanim = nullptr;
  int skillLevel = 0;  // of the card's ability, 0 to 4

  void Initialize() override;
  void OnStartPlayAnim() override;
  void EndAttack() override;
  void Unbinding() override;
  bool IsMaxSkill() const { return skillLevel > 3; }

 protected:
  static constexpr int kEverywhere = 10;  // cells
  // Percent of the unit's ability power by the skill's level.
  int SkillDamage(const std::vector<int>& percentByLevel) const;
  int SkillDamage(const std::vector<int>& percentByLevel, float factor) const;  // cut off once, at the end
  template <class T>
  T AtLevel(const std::vector<T>& table) const {
    return table.empty() ? T{} : table[std::clamp<size_t>(skillLevel, 0, table.size() - 1)];
  }

  static BackgroundHitBox* CellOf(const CharacterBase* fighter);
  bool HasEnemyAround() const;
  // A skill's shot straight ahead, through all in its way. Null when nothing may be spawned.
  PierceFrontBullet* ShootThrough(PierceFrontBullet* prefab, int damage, float speed);
  // A routine that outlasts the clip: only the next one, the unit's death or the end of the wave stop it.
  void StartLasting(Routine routine);
  // A skill that paused its unit is over. True when the unit still stands in the skill's pose.
  bool EndPause();
  // Skills that may strike anybody: until they end, the range is the whole board, or the target another one.
  void ReachEverywhere();
  void AimAt(CharacterBase* other);
  LifeRef<CharacterBase> ownTarget;  // the one before AimAt

 private:
  void RestoreRangeAndTarget();

  int ownRange = -1;  // -1: not changed
  RoutineRef lasting;
  bool otherTarget = false;
};

// A direct hit on the target.
class UAttackBaseNonBullet : public UAttackComponent {
 public:
  float percentDamage = 1;
  HitType hitType = HitType::Normal;
  Optional<Particles> ef;  // template, where it strikes
  HitInfor hit;

  void OnCreate() override;
  void Initialize() override;
  void Shot() override;
  virtual void SetHitInfo();
  virtual void TakeHit();
  virtual void PlayEffect();
};

// One bullet at the target.
class USkillAttackBase : public UAttackComponent {
 public:
  Optional<FrontBullet> bulletPrefab;
  float percentDamage = 1;
  HitType type = HitType::Normal;

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
