#pragma once
#include <vector>

#include "framework/frames/RewardPopups.h"

namespace Vastel {

// A small look at what the player's level pays.
class LevelSystemPopup : public TweenFrame {
 public:
  std::vector<Ref<RewardItem>> items;  // for the first rewards

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
};

}  // namespace Vastel
