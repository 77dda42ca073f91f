#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

class ParabolBullet;

// Scrap's drainpipe: a few bullets in a row.
class U05AttackBase : public UAttackComponent {
 public:
  Optional<FrontBullet> bulletPrefab;
  float percentDamage = 0.4f;
  int attackCount = 3;
  Vec2 offset{0.2f, 0};  // of the second bullet, and the other way of the third

  void OnCreate() override;
  void Shot() override;

 private:
  Routine Burst();
};

// Lobs bombs at random enemies, one after the other.
class U05Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power
  float deltaShot = 0.2f;        // real seconds between two bombs
  Optional<ParabolBullet> parabolBullet;

  void OnCreate() override;
  void Shot() override;

 private:
  void Throw();
  HitInfor hit;
};

}  // namespace Vastel
