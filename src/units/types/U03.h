#pragma once
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {

class ParasiticTarget;

// Wink takes its time to aim before its skill.
class U03Anim : public UAnim {
 public:
  Name openAnim = "openAnim";
  void AttackSkill(bool toIdle) override;
};

// One hard shot at the weakest enemy, wherever it hides. Wink aims again when that one is gone before the shot.
class U03Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power
  float bulletSpeed = 25;        // world units a second
  Optional<FrontBullet> bulletPrefab;
  Optional<ParasiticTarget> aimingPoint;  // the mark on its victim
  Optional<SceneObject> gun;              // stays on the target that it had before
  Optional<Particles> aimEffect;
  bool shooted = true;  // false from the aiming to the shot

  void OnCreate() override;
  void Initialize() override;
  void Updating() override;
  void OnStartPlayAnim() override;
  bool CheckTargetDied() override;
  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  void Fire();
  void MarkTarget(CharacterBase* victim);
};

}  // namespace Vastel
