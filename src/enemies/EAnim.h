#pragma once
#include "combat/BaseAnim.h"

namespace Vastel {

class EAttack;
class EBase;
class EMove;

// An enemy's clips, whose events let it strike.
class EAnim : public BaseAnim {
 public:
  EBase* eBase = nullptr;
  EAttack* eAttack = nullptr;
  EMove* eMove = nullptr;

  void OnSpawned() override;
  void ForceEnd() override;
  void OnAnimEvent(Name clip, Name event) override;
};

}  // namespace Vastel
