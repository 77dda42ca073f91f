#pragma once
#include "combat/fighter/BaseAnim.h"

namespace Vastel {

class EBase;

// An enemy's clips.
class EAnim : public BaseAnim {
 public:
  EBase* eBase = nullptr;

  void OnSpawned() override;
  void ForceEnd() override;
};

}  // namespace Vastel
