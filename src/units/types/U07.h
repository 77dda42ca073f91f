#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// Puts up a barrier for itself. At the highest ability it also bursts and hurts everyone around.
class U07Skill : public UAttackComponent {
 public:
  std::vector<int> barrierLevel;     // percent of ability power
  Optional<SceneObject> effect;      // shown while the barrier holds
  Optional<Particles> effectLevel5;  // template

  void OnAttackTypeChange() override { ReachEverywhere(); }
  void Shot() override;
  void Unbinding() override;

 private:
  void Burst(int damage);
  void ShieldActive(float ratio);
};

}  // namespace Vastel
