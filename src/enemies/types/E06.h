#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class BackgroundHitBox;
class PEffect;

// Vanishes, comes back beside a random unit and strikes it with poison.
class E06Skill : public EAttackComponent {
 public:
  Optional<PEffect> pEffect;  // when it comes back
  float percentDamage = 1;    // of attack
  float poisonDuration = 1;   // seconds
  HitInfor hit;

  void OnAttackTypeChange() override;
  void OnStartPlayAnim() override { FindTarget(); }
  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  void FindTarget();
  void JumpTo(CharacterBase* unit, BackgroundHitBox* cell);
  void Reappear();

  LifeRef<CharacterBase> target;  // of the jump
  Vec2 currentLocalScale;         // before it vanished
};

}  // namespace Vastel
