#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class SinBullet;

// King Cinder's shot: two flames that wave towards their target.
class B10Attack : public EAttackComponent {
 public:
  Optional<SinBullet> bulletPrefab;

  void OnCreate() override;
  void Shot() override;
};

// King Cinder's skill: five flames fall down all lanes, the middle one first.
class B10Skill : public EAttackComponent {
 public:
  Optional<FrontBullet> bulletPrefab;

  void OnCreate() override;
  void Shot() override;

 private:
  void SpawnBulet(Vec2 from);
};

}  // namespace Vastel
