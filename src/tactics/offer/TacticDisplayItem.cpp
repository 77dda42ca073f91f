#include "tactics/offer/TacticDisplayItem.h"

#include "engine/content/Fields.h"
#include "tactics/TacticItemData.h"
#include "tactics/offer/TacticStars.h"

namespace Vastel {

FIELDS(TacticDisplayItem, Component, Icon, tacticName, tacticDes, stars)

void TacticDisplayItem::UpdateUI() {
  object->SetActive(static_cast<bool>(Model));
  if (!Model) return;
  Icon->sprite = Model->Icon;
  tacticName->text = Model->Name;
  tacticDes->text = Model->GetDesAtPause();
  stars->Show(Model->curStack, Model->curStack);
}

}  // namespace Vastel
