/*
 * Fills a reward cell with the portrait of the card that its model's id names, then pops it;
 * without such a card, picture, text and visibility stay as they were.
 */
#include "modes/spare/ResultRewardItem.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ResultRewardItem, Component, cardIcon, exp_, white)

void ResultRewardItem::UpdateUI() {
  if (const CardData* card = ConstantRS::Instance()->Cards->GetItem(Model.id)) {
    cardIcon->sprite = card->CardProfile;
    exp_->text = "EXP + 1";
    object->SetActive(true);
  }
  Pop();
}

void ResultRewardItem::ShowWithAnim() {
  object->local.scale = {1.2f, 1.2f};
  Scale(object, 1, 0.3f);
}

}  // namespace Vastel
