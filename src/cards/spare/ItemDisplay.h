#pragma once
#include "data/ItemClaim.h"
#include "engine/draw/Visuals.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// An item's icon and amount inside a button.
class ItemDisplay : public Component {
 public:
  Optional<Image> imageItem;
  Ref<Text> textReward;
  void UpdateUiItem(const ItemClaim& claim);
};

}  // namespace Vastel
