#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class DropBullet;
class PEffect;

// Sputter's skill: a bullet that comes from above its target.
class E07Skill : public ESkillAttackBase {
 public:
  void Shot() override;
};

// Saw Star, the form of zone 6: several cuts at once.
class E_6_7Skill : public EAttackNonBullet {
 public:
  Optional<Particles> effectSlash;  // template
  void PlayEffect() override;
};

// Ice Star, the form of zone 9: its bullet and a flash of cold at the target.
class E_9_7Attack : public ESkillAttackBase {
 public:
  Optional<PEffect> attackEffect;
  void Shot() override;
};

// Ice Star's skill: three drops of ice, each on a unit of its own.
class E_9_7Skill : public EAttackComponent {
 public:
  Optional<DropBullet> bullet;
  Optional<Particles> particalDrop;  // template: where a drop will land, and when it lands
  float rocketDropTime = 0.5f;       // seconds
  float percentDamage = 1;           // of ability power
  HitInfor hit;

  void OnCreate() override;
  void Shot() override;

 private:
  Routine StartDropIce();
  void DropOnAnyone();
  void PlayAttack(CharacterBase* unit);
};

}  // namespace Vastel
