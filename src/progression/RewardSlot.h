#pragma once
#include <vector>

#include "data/views/ClaimRow.h"

namespace Vastel {

// Rewards on a tile that is their button: it shines while they can be taken, and is ticked off afterwards.
class RewardSlot : public Component {
 public:
  Ref<RewardRow> rewards;
  Ref<ButtonBase> btnClaim;
  Ref<SceneObject> ready, locked, taken;
  bool answersWhenLocked = false;  // else a tap on a locked reward explains the item

  void Show(const std::vector<ItemClaim>& claims, ClaimState state, bool showsLock);
};

}  // namespace Vastel
