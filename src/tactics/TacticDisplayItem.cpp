/*
 * Fills one row of the pause screen from a tactic, or hides the row when it gets null.
 */
#include "tactics/TacticDisplayItem.h"

#include "engine/Fields.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticStars.h"

namespace Vastel {

FIELDS(TacticDisplayItem, Component, Icon, tacticName, tacticDes, stars)

void TacticDisplayItem::Show(TacticItemData* tactic) {
  object->SetActive(tactic != nullptr);
  if (!tactic) return;
  Icon->sprite = tactic->Icon;
  tacticName->text = tactic->Name;
  tacticDes->text = tactic->GetDesAtPause();
  // The same level twice, so that no star pulses: nothing is on offer here.
  stars->Show(tactic->curStack, tactic->curStack);
}

}  // namespace Vastel
