#pragma once
#include "data/views/ClaimRow.h"
#include "framework/widgets/ListViews.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// One of the week's chests, by its index, as the row of a list.
class WeeklyRewardItemView : public ItemView<size_t> {
 public:
  void WhenCreated() override;
  void UpdateUI() override;

 private:
  void Claim();
};

}  // namespace Vastel
