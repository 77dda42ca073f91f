#pragma once
#include "enemies/EThrowSkill.h"

namespace Vastel {

class FrontBullet;
class PEffect;

// Scuttle's skill: a stone at anyone, which hits those who stand around the place where it lands.
class E12Skill : public EThrowSkill {
 public:
  void Shot() override;
};

// Quill Scuttle, the form of zone 3: a few quills, one after the other.
class M3E12AttackBase : public ESkillAttackBase {
 public:
  int attackCount = 3;
  Vec2 offset{0.2f, 0};  // of the first quill to one side, of the others to the other

  void Shot() override;

 private:
  Routine IEShot();
};

// Horned Scuttle, the form of zone 8: its bullet splashes around the cell where the target stood.
class E_8_12Skill : public ESkillAttackBase {
 public:
  Optional<PEffect> effect;  // template
  LifeRef<CharacterBase> target;
  int oriX = 0, oriY = 0;  // the target's cell when the bullet left
  int damage = 0;
  HitInfor hitInfor;

  void Shot() override;

 private:
  void PlayEffect();
};

}  // namespace Vastel
