#include "tactics/TacticDisplayItem.h"

#include "engine/Fields.h"
#include "tactics/TacticItemData.h"

namespace Vastel {

FIELDS(TacticDisplayItem, Component, icon, level, des)

void TacticDisplayItem::Show(TacticItemData* tactic) {
  icon->object->SetActive(tactic != nullptr);
  level->text = tactic ? std::to_string(tactic->curStack) : "";
  des->text = tactic ? tactic->GetDesAtPause() : "";
  if (tactic) icon->sprite = tactic->Icon;
}

}  // namespace Vastel
