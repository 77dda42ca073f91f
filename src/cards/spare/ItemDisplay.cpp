/*
 * Writes a claim's icon and amount into a button, which may do without the image.
 */
#include "cards/spare/ItemDisplay.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ItemDisplay, Component, imageItem, textReward)

void ItemDisplay::UpdateUiItem(const ItemClaim& claim) {
  if (imageItem) imageItem->sprite = claim.Icon();
  textReward->text = std::to_string(claim.amount);
}

}  // namespace Vastel
