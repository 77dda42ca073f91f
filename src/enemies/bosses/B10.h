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

// A pair of such shots, which leave together.
class B10Bullet : public Component {
 public:
  Optional<SinBullet> left, right;  // templates
  void Shot(SceneObject* firePoint, int atk, CharacterBase* causer, CharacterBase* target);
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
