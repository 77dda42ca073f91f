#pragma once
#include "engine/core/Triggers.h"
#include "units/ClassUnits.h"
#include "units/RaiderBase.h"
#include "units/Ticks.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Fizz, who carries a tank of something that was shaken too long.
class U21Base : public EnergizeUnit<RaiderBase> {};

// Fizz opens the tank, shakes it as long as the skill lasts and closes it.
class U21Anim : public UAnim {
 public:
  Name openSkillAnim = "openSkillAnim", closeAnim = "closeAnim";
  void AttackSkill(bool toIdle) override;
};

// The field around Fizz: knows the enemies in it while it is shown.
class U21SkillCollider : public Component, public TouchListener {
 public:
  std::vector<LifeRef<CharacterBase>> enemies;  // in the order of their coming

  void WhenDisabled() override { enemies.clear(); }
  void TouchBegins(Collider& other) override;
  void TouchEnds(Collider& other) override;
};

// A fizzing field that hurts all enemies in it, again and again. It is wider with the highest ability.
class U21Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;          // percent of ability power
  float percentDamage = 1;               // part of it for each tick
  float duration = 2, deltaShot = 0.3f;  // seconds
  Ref<U21SkillCollider> skillCollider, skillColliderMaxLv;

  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  Routine IEAttack();
  void DeltaShot();
  U21SkillCollider* Area() const { return IsMaxSkill() ? skillColliderMaxLv : skillCollider; }

  Ticks ticks;
  HitInfor hitInfor;
};

}  // namespace Vastel
