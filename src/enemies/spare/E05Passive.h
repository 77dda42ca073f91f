#pragma once
#include "combat/fighter/PassiveActions.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Stuns the enemy that it is run on.
class E05Passive : public EPassiveSkillAction {
 public:
  float timeStun = 1;  // seconds
  bool stunned = false;

  void Execute(EBase* target, Callback<> onCompleted) override;
  void RemoveExecute() override { stunned = false; }
};

}  // namespace Vastel
