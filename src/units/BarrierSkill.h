#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// A skill that gives its unit a barrier, which is seen while it holds, or a shield against one hit.
class BarrierSkill : public UAttackComponent {
 public:
  Optional<SceneObject> shield;   // the barrier's picture
  std::vector<int> barrier{150};  // percent of ability power; the last one also holds for all higher levels

  void Unbinding() override;
  void ShieldActive(float value);  // below 0: takes the barrier away

 protected:
  void RaiseBarrier();
  void BlockNextHit();
};

}  // namespace Vastel
