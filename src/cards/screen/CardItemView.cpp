/*
 * Runs one card cell wherever it stands, with `forEquip` and `isCardOnBoadEquiped` telling the
 * places apart. A tap in the picker reports the slot; elsewhere an owned card outside the team
 * opens its buttons, and other cards go straight to the information popup. That popup gets
 * ReUpdateUI as its callback, which redraws the cell and tells the collection what changed.
 */
#include "cards/screen/CardItemView.h"

#include "cards/screen/CardPanel.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "cards/upgrade/CardUpgrade.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

namespace Vastel {

FIELDS(CardMask, Component)
FIELDS(CardItemView, Component, face, unlockGroup, lockGroup, infoGroup, upgradeableGo, noti, notiEquiped, selectButton,
       equipButton, infoButton, closeInfoButton, cardMask, gain, forEquip, isCardOnBoadEquiped)

void CardItemView::WhenCreated() {
  selectButton->AddEvent({this, &CardItemView::OnSelect});
  equipButton->AddEvent({this, &CardItemView::OnEquip});
  infoButton->AddEvent({this, &CardItemView::ShowInfo});
  closeInfoButton->AddEvent({this, &CardItemView::CloseInfoGroup});
}

void CardItemView::UpdateUI() {
  lockGroup->SetActive(!Model);
  unlockGroup->SetActive(static_cast<bool>(Model));
  // Takes back TutRaise, so a raised cell drops under the cover again with its next full redraw.
  Need<Canvas>()->inherits = true;
  // This has to come before the face is drawn: closing the buttons may call face->Show, which
  // would undo the Grey or HideProgress applied below.
  CloseInfoGroup();
  UpdateNoti();
  if (!Model) return;

  face->Show(Model);
  if (forEquip) face->HideProgress();
  else if (!Model->isOwn && !Model->isEquipped) face->Grey();
  upgradeableGo->SetActive(!forEquip && Model->isOwn && Model->Upgradeable());
  // The mark tells that a card is in a team, which says nothing new on a cell of the team itself.
  notiEquiped->SetActive(!isCardOnBoadEquiped && GameRS::Ins()->Cards->HasEquip(Model.get()));
}

void CardItemView::UpdateNoti() { noti->SetActive(!forEquip && Model && Model->isOwn && CardUpgrade::CanGrow(Model)); }

// An empty slot of the picker takes a card too, or a team with a gap could never be filled.
void CardItemView::OnSelect() {
  if (forEquip) return onEquiped(equipPos);
  if (!Model) return;
  if (Model->isOwn && !GameRS::Ins()->Cards->HasEquip(Model.get())) OpenInfoGroup();
  else ShowInfo();
}

void CardItemView::OpenInfoGroup() {
  infoGroup->SetActive(true);
  // The buttons take the place of level and progress; CloseInfoGroup brings those back by showing
  // the face again.
  face->HideProgress();
  // On this event the collection closes the card opened before and scrolls this one into reach,
  // and a running tutorial moves on to the information button.
  EventDispatcher::Instance()->Dispatch(EventKey::OnChooseItemCard{this});
}

void CardItemView::CloseInfoGroup() {
  // Without this return a cell with closed buttons would be painted afresh, and a greyed card
  // would regain its colours when its information opens.
  if (!infoGroup->activeSelf()) return;
  infoGroup->SetActive(false);
  if (Model) face->Show(Model);
}

void CardItemView::OnEquip() {
  CloseInfoGroup();
  CardPanel::Current()->ShowEquipView(Model);
}

void CardItemView::ShowInfo() {
  CloseInfoGroup();
  if (Ref<CardPanel> panel = CardPanel::Current()) panel->Visible(false);
  CardInfoPopup::Open(Model, {this, &CardItemView::ReUpdateUI});
  // Ends the lock from TutDisableButton, which leaves only `infoButton` to press.
  TutEnableButton();
}

void CardItemView::ReUpdateUI() {
  UpdateUI();
  if (Model) EventDispatcher::Instance()->Dispatch(EventKey::UIdSelected{Model->uId, isCardOnBoadEquiped});
}

void CardItemView::TutRaise() { Need<Canvas>()->inherits = false; }

void CardItemView::SetOtherButtons(bool on) {
  selectButton->interactable = equipButton->interactable = closeInfoButton->interactable = on;
}

}  // namespace Vastel
