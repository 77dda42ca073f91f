/*
 * Drives one card of the tactic offer: its texts, icon, colours and animations. Open binds a
 * tactic and a callback, resets the card to its front and redraws it. A tap only reports the card
 * through the callback; the owner of the cards answers by calling the select, unselect, choose or
 * lock animation on each of them.
 */
#include "tactics/offer/TacticItem.h"

#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/text/Translated.h"
#include "framework/widgets/ButtonBase.h"
#include "framework/widgets/UiEffects.h"
#include "tactics/TacticSystem.h"
#include "tactics/items/HelperTactics.h"
#include "tactics/offer/TacticStars.h"

namespace Vastel {

FIELDS(TacticItem, Component, tacticName, des, infoTacticName, fullDes, background, light, icon, cardUnitIcon, select,
       btnInfo, notiNew, frameSelected, mainGroup, infoGroup, stars, white, normalColor1, normalColor2, techcoreColor1,
       techcoreColor2, specialColor1, specialColor2)

void TacticItem::WhenCreated() {
  select->AddEvent({this, &TacticItem::Select});
  btnInfo->AddEvent({this, &TacticItem::ShowInfo});
}

void TacticItem::Open(TacticItemData* tactic, Callback<TacticItem*> onSelected) {
  model = tactic;
  onSelect_ = onSelected;
  object->SetActive(true);
  frameSelected->SetActive(false);
  infoGroup->SetActive(false);
  mainGroup->SetActive(true);
  ShowAnim();
  UpdateUI();
}

void TacticItem::ShowAnim() {
  object->local.scale = {1.5f, 1.5f};
  Grow(1, 0.2f);
  if (white) white->Show();
  select->Rest();
}

void TacticItem::UpdateUI() {
  tacticName->text = infoTacticName->text = Translated(model->Name);
  des->text = model->GetDes();
  fullDes->text = Translated(model->FullDes);
  notiNew->SetActive(model->curStack <= 0);
  stars->Show(model->curStack, model->LevelAfterPick());
  GetIcon();
  GetBackgroundColor();
}

void TacticItem::GetIcon() {
  // Only Tactic_16 can lend a unit. The cast gives null for other tactics, and its card may be
  // empty too; in both cases the plain icon is shown.
  auto* lending = dynamic_cast<Tactic_16*>(model.get());
  CardData* unit = lending ? lending->card.get() : nullptr;
  icon->object->SetActive(!unit);
  cardUnitIcon->object->SetActive(unit != nullptr);
  icon->sprite = model->Icon;
  if (!unit) return;
  cardUnitIcon->sprite = unit->unitData->IconIg;
  cardUnitIcon->baseColor = ConstantRS::Instance()->Rarity->GetFactionInfo(unit->Faction()).color;
}

void TacticItem::GetBackgroundColor() {
  const bool special = TacticSystem::IsFirstPick(), extra = model->step > 0;
  // The first pick outranks an extra level: a first-pick card with step 1 still gets the special
  // colours.
  background->color = special ? specialColor1 : extra ? techcoreColor1 : normalColor1;
  light->color = special ? specialColor2 : extra ? techcoreColor2 : normalColor2;
}

void TacticItem::Apply() { model->Apply(); }

void TacticItem::Select() { onSelect_(this); }

void TacticItem::ShowInfo() {
  // True while the front is showing, so the same button turns the card both ways.
  const bool back = mainGroup->activeSelf();
  mainGroup->SetActive(!back);
  infoGroup->SetActive(back);
}

void TacticItem::Grow(float scale, float seconds) {
  // A running scale tween has to go first, or it would fight the new one, as when a card is tapped
  // during its entry.
  KillTweens(object);
  Scale(object, scale, seconds);
}

void TacticItem::PlayEffectStarUpable() { stars->Pulse(); }

void TacticItem::OnSelectAnim() {
  Grow(1.1f, 0.2f);
  frameSelected->SetActive(true);
}

void TacticItem::OnUnSelectAnim() {
  Grow(1, 0.2f);
  frameSelected->SetActive(false);
}

void TacticItem::ChooseAnim() {
  select->SetState(false, /*setAlpha=*/false);
  Grow(1.2f, 0.3f);
  // The taken card ends like the others, through Locked, but only once its growth to 1.2 is
  // finished.
  After(0.3f, this, {this, &TacticItem::Locked});
}

void TacticItem::Locked() {
  select->SetState(false, /*setAlpha=*/false);
  Grow(0, 0.5f);
}

}  // namespace Vastel
