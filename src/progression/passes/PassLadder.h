#pragma once

#include "data/views/PriceButton.h"
#include "framework/widgets/ListViews.h"
#include "progression/RewardSlot.h"
#include "progression/passes/PassData.h"

namespace Vastel {

struct PassRow {
  Ref<PassData> pass;
  size_t index = 0;
};

// One row of a pass: its number on the line between the free and the premium rewards.
class PassRowView : public ItemView<PassRow> {
 public:
  Ref<RewardSlot> free, paid;
  Ref<Text> level;
  Ref<Image> marker, line;
  Optional<ButtonBase> unlockButton;  // the screen shows and wires it

  void WhenCreated() override;
  void UpdateUI() override;

 private:
  void ShowTrack(RewardSlot* slot, Track track, bool showsLock);
  void Claim(Track track);
};

// All rows of a pass, to scroll through.
class PassLadder : public LayoutView<PassRow, PassRowView> {
 public:
  Callback<> onClaimed;

  void Show(PassData* pass);
  void ScrollTo(size_t row, float delay, float seconds);
  void InvokeOnClaimed(PassRow) override { onClaimed(); }
};

// The two buttons of a pass's screen: to take all that waits, and to buy the premium rewards.
class PassButtons : public Component {
 public:
  Ref<ButtonBase> btnClaimAll;
  Ref<PriceButton> btnBuy;
  Ref<SceneObject> nothingToClaim, notOnSale, activated;  // in their places

  void Show(const PassData* pass);
};

}  // namespace Vastel
