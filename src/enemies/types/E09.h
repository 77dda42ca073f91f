#pragma once

#include <vector>

#include "combat/fighter/ShieldManager.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"

namespace Vastel {

// Twain: beaten, it falls into halves that fight on.
class E09Base : public EBase {
 public:
  int childCount = 2;
  Ref<EBase> childPrefab;

  void Create() override;
  void Destroy(bool deploy) override;
  void Split();
};

// Charges that circle an enemy. Each swallows one hit.
class E_9_9Shield : public Component, public IEnemiesShield {
 public:
  std::vector<Ref<SceneObject>> shields;  // the charges
  Optional<Particles> partical;           // when one is used
  Ref<SceneObject> tranformShield;        // what turns
  float speedRotation = 4;                // seconds for two turns
  int maxShield = 5;
  std::vector<Vec2> pos2, pos3, pos4, pos5;  // of the charges, by how many are left
  int shieldCount = 0;

  void Active(CharacterBase* enemy);
  bool IgnoreDamage() override;
  void ForceDestroy() override;

 private:
  void ForceShield();

  LifeRef<EnemiesShield> holder_;
};

// Plated Twain's skill, of zone 9: such a ring for the weakest enemy. Its rings end with it.
class E_9_9Skill : public EAttackComponent {
 public:
  Ref<E_9_9Shield> e_9_9Shiled;  // template
  std::vector<LifeRef<E_9_9Shield>> shileds;

  void OnCreate() override;
  void Shot() override;
  void Unbinding() override;
};

}  // namespace Vastel
