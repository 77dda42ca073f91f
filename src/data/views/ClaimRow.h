#pragma once
#include <string>

#include "data/views/RewardRow.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

enum class ClaimState { Locked, Ready, Taken };

inline ClaimState ClaimStateOf(bool taken, bool ready) {
  return taken ? ClaimState::Taken : ready ? ClaimState::Ready : ClaimState::Locked;
}

// A goal with its rewards: what to do, how far it is, and a button to take them. A list's own row class stands beside
// it on the same object and fills it.
class ClaimRow : public Component {
 public:
  Ref<Text> label, note;
  Ref<Image> fill;  // of the bar
  Ref<RewardRow> rewards;
  Ref<ButtonBase> btnClaim;  // while it is ready
  Ref<ButtonBase> btnGo;     // while it is locked, if anything listens to it
  Ref<SceneObject> bar, locked, taken;

  void Set(const std::string& text, const std::vector<ItemClaim>& claims, ClaimState state);
  void SetProgress(int done, int target);  // after `Set`; without it there is no bar
};

}  // namespace Vastel
