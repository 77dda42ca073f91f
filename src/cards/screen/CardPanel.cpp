/*
 * Ties the team row, the collection and the team picker into one tab and leads the tutorial
 * through it. The tab view and the picker take turns: ShowEquipView hides the one for the other,
 * and HideEquipView swaps them back and redraws. The tutorial runs as a chain of wait, scroll,
 * point at a card, then point at its information button, and an active `tutorialGroup` is the sign
 * that it is running.
 */
#include "cards/screen/CardPanel.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(UnitTabView, Component, unitEquipment, unitCollection)
FIELDS(CardPanel, TweenFrame, unitTab, equipView, gearButton, tutorialGroup, focusCard, tutHand1, focusCard2)

// ---- UnitTabView

void UnitTabView::WhenCreated() {
  // Putting a card into a team or taking it out changes both the team row and the marks in the
  // collection, so either event redraws the two.
  for (int key : {EventKey::OnEquipCard, EventKey::OnUnEquipCard})
    EventDispatcher::Instance()->AddListener(key, {this, &UnitTabView::UpdateUI});
}

void UnitTabView::Initialize() {
  unitEquipment->Initialize();
  unitCollection->Initialize();
}

void UnitTabView::UpdateUI() {
  unitEquipment->UpdateUI();
  unitCollection->UpdateUI();
}

// ---- CardPanel

Ref<CardPanel> CardPanel::Current() {
  return HomeHUD::HasInstance() ? HomeHUD::Instance()->GetActiveFrame<CardPanel>() : nullptr;
}

void CardPanel::CheckTabDot() { Dispatch(EventKey::ProgressChanged); }

void CardPanel::AddEvent() {
  gearButton->AddEvent([] { Toast(Constant::ComingSoon()); });
  EventDispatcher::Instance()->AddListener<EventKey::OnChooseItemCard>({this, &CardPanel::TutorialOnChooseCard});
}

void CardPanel::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // The picker may still be open from the last visit. On the first visit this call finds no cells
  // to redraw, and Initialize then builds them.
  HideEquipView();
  unitTab->Initialize();
}

// What was spent on one card may be missing for the others, so all cells look again.
void CardPanel::OnVisible(bool status) {
  if (status && !unitTab->unitCollection->items.empty()) unitTab->UpdateUI();
}

void CardPanel::ShowEquipView(CardData* card) {
  unitTab->object->SetActive(false);
  // Both callbacks lead back to the tab view, so the picker can't leave the panel without either
  // view.
  equipView->Open(card, {this, &CardPanel::HideEquipView}, {this, &CardPanel::HideEquipView});
}

void CardPanel::HideEquipView() {
  equipView->Hide();
  unitTab->object->SetActive(true);
  OnVisible(true);
}

// ---- The tutorial

// The cover goes up at once and unseen: the end of the panel's own transition would lift a lock on the input.
void CardPanel::TutFocusCard() {
  tutorialGroup->SetActive(true);
  tutorialGroup->Need<CanvasGroup>()->alpha = 0;
  After(0.5f, this, {this, &CardPanel::TutScroll});
}

void CardPanel::TutScroll() {
  CardCollectionView* list = unitTab->unitCollection;
  // The pointer waits for the end of the scroll, as the card's position is final only then.
  list->ScrollTo(list->TutFocusCard()).Then({this, &CardPanel::TutPointAtCard});
}

void CardPanel::TutPointAtCard() {
  // Looked up again rather than passed along; the same rule gives the same cell as long as the
  // cards haven't changed.
  CardItemView* cell = unitTab->unitCollection->TutFocusCard();
  // A locked scroll keeps the card under the pointer, and it also stops the collection from
  // scrolling when the card is chosen.
  unitTab->unitCollection->scroll->scrollable = false;
  tutorialGroup->Need<CanvasGroup>()->alpha = 1;
  cell->TutRaise();
  focusCard->SetPosition(cell->object->Position());
  focusCard->SetActive(true);
  tutHand1->SetActive(true);
}

void CardPanel::TutorialOnChooseCard(EventKey::OnChooseItemCard chosen) {
  // Each card that opens its buttons comes through here, tutorial or not.
  if (!tutorialGroup->activeSelf()) return;
  tutHand1->SetActive(false);
  focusCard2->SetPosition(chosen.Item->infoButton->object->Position());
  focusCard2->SetActive(true);
  // Only the information button stays active, so the next tap has to follow the pointer. ShowInfo
  // enables the others again.
  chosen.Item->TutDisableButton();
}

bool CardPanel::TutHideFocusCard() {
  if (!tutorialGroup->activeSelf()) return false;
  for (SceneObject* part : {tutorialGroup.get(), focusCard.get(), focusCard2.get()}) part->SetActive(false);
  unitTab->unitCollection->scroll->scrollable = true;
  // From now on item buttons may open a card's information too.
  GameRS::Ins()->Tut->OpenCardInfo = true;
  return true;
}

}  // namespace Vastel
