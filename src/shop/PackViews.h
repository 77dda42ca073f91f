#pragma once
#include <string>
#include <vector>

#include "data/views/ClaimRow.h"
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"

namespace Vastel {

// A pack in a list: its name, what is in it and its price. The list's own cell class stands beside it and fills it.
class PackRow : public Component {
 public:
  Ref<Text> title, takenText;
  Ref<RewardRow> rewards;
  Ref<PriceButton> buy;            // while it is ready
  Ref<SceneObject> locked, taken;  // in its place
  Ref<SceneObject> noti;

  void Show(const std::string& name, const std::vector<ItemClaim>& claims, ClaimState state, bool free);
};

// A reward on a bar.
class PackMilestone : public Component {
 public:
  Ref<RewardRow> reward;
  Ref<ButtonBase> claimReward;  // lies over the reward while it is ready
  Ref<SceneObject> light, tick;

  void Show(const ItemClaim& claim, ClaimState state);
};

// The bar that fills with the packs taken in a day.
class PackMilestones : public Component {
 public:
  Ref<Image> fill;
  Ref<Text> count;
  std::vector<Ref<PackMilestone>> milestones;
  Callback<size_t> onClaim;

  void WhenStarted() override;
  void SetProgress(int taken, float filled);
};

}  // namespace Vastel
