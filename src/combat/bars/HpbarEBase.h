#pragma once
#include "combat/bars/HpbarBase.h"

namespace Vastel {

// An enemy's bar: nothing is seen of it before the first wound.
class HpbarEBase : public HpbarBase {
 public:
  Optional<SceneObject> hpGroup;

  void HandleBarChanged(float pct) override;
  void Initialize(int rank) override;
};

}  // namespace Vastel
