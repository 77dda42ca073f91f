#pragma once
#include "combat/shots/FrontBullet.h"
#include "units/ClassUnits.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Riff, a punk with a guitar.
class U18Base : public StrikerUnit<UBase> {};

// A note that shrinks as it flies.
class U18Bullet : public FrontBullet {
 public:
  void Shoot(float speed, Vec2 direction, float acceleration, BulletType type) override;
};

// Three notes that find their way. With the highest ability every chord is played twice.
class U18Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power, of all notes together
  float deltaShot = 0.15f;       // seconds between two notes
  Optional<FrontBullet> bulletPrefab;
  bool isMax = false;  // the repeat is due or under way

  void OnCreate() override;
  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  Routine IEAttack(LifeRef<CharacterBase> victim);
};

}  // namespace Vastel
