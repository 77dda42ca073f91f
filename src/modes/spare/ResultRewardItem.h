#pragma once
#include "framework/frames/RewardPopups.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A result's cell for the experience that a unit's card has earned.
class ResultRewardItem : public RewardCell {
 public:
  Ref<Image> cardIcon;
  Ref<Text> exp_;

  void UpdateUI() override;
  void SetExp(int value) { exp_->text = Fmt("EXP +{0}", value); }
  void ShowWithAnim();
};

}  // namespace Vastel
