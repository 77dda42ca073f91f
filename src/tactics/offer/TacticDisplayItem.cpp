/*
 * Shows one tactic on the pause screen, or hides itself when it has no model, and gives developers
 * a button that applies the tactic once more.
 */
#include "tactics/offer/TacticDisplayItem.h"

#include "data/GameConfig.h"
#include "engine/content/Fields.h"
#include "framework/text/Translated.h"
#include "framework/widgets/ButtonBase.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/offer/TacticStars.h"

namespace Vastel {

FIELDS(TacticDisplayItem, Component, Icon, tacticName, tacticDes, stars, btnCheat)

void TacticDisplayItem::AddEvent() {
  btnCheat->object->SetActive(DeveloperMode());
  btnCheat->AddEvent({this, &TacticDisplayItem::CheatUplevel});
}

void TacticDisplayItem::CheatUplevel() {
  if (!Model->Usable()) return;
  Model->Apply();
  // Destack follows Apply, as after a pick in the offer; the redraw comes last to read the model
  // after both.
  TacticSystem::Instance()->Data->Destack(Model);
  UpdateUI();
}

void TacticDisplayItem::UpdateUI() {
  object->SetActive(static_cast<bool>(Model));
  if (!Model) return;
  Icon->sprite = Model->Icon;
  tacticName->text = Translated(Model->Name);
  tacticDes->text = Model->GetDesAtPause();
  // Equal levels leave no star between them for a pulse.
  stars->Show(Model->curStack, Model->curStack);
}

}  // namespace Vastel
