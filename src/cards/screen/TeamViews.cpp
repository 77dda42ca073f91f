/*
 * Shows the teams of cards in two places: the team row of the card screen, and the dialog that
 * asks where a card goes. Both use TeamTabs, which reports a pressed tab through onChosen and
 * leaves the reaction to its owner. The team row writes the choice into the player's card data,
 * while the dialog keeps it in cteam_ and changes the data only when a slot is picked.
 */
#include "cards/screen/TeamViews.h"

#include "cards/screen/CardPanel.h"
#include "cards/screen/SynergyButton.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(TeamTabs, Component, tabs, powerValue)
FIELDS(CardEquipmentView, Component, cards, teams, synergyButton, hand)
FIELDS(EquipCardView, Component, teams, items, itemSelected, equipped, hint, closeButton)

namespace {

CardCollectionData* PlayerCards() { return GameRS::Ins()->Cards; }

// Needs at least kSlots cells, as at() throws for a missing one.
void BindTeam(const std::vector<Ref<CardItemView>>& cells, int team) {
  for (int slot = 0; slot < CardCollectionData::kSlots; slot++)
    cells.at(slot)->Initialize(PlayerCards()->GetTeam(team)[slot], {});
}

}  // namespace

// ---- TeamTabs

void TeamTabs::WhenCreated() {
  // onChosen is read when a tab is pressed, so the owner may set it after the tabs were created.
  for (int team = 0; team < std::ssize(tabs); team++) tabs[team]->AddEvent({this, [this, team] { onChosen(team); }});
}

void TeamTabs::Show(int team) {
  for (int i = 0; i < std::ssize(tabs); i++) tabs[i]->OnSelect(i == team, /*alpha=*/1);
  powerValue->text = std::to_string(PlayerCards()->GetPower(team));
}

// ---- CardEquipmentView

void CardEquipmentView::WhenCreated() {
  teams->onChosen = {this, &CardEquipmentView::OpenTeam};
  EventDispatcher::Instance()->AddListener<EventKey::UIdSelected>({this, &CardEquipmentView::UpdateItemView});
  EventDispatcher::Instance()->AddListener(EventKey::OnEquipCard,
                                           {this, [this](int) {
                                              // The cells are looked at when the 0.2 s are over,
                                              // so the effect goes by the cards that they hold
                                              // then.
                                              After(0.2f, this, {this, &CardEquipmentView::MergeSynergyEffect});
                                            }});
}

void CardEquipmentView::Initialize() { OpenTeam(PlayerCards()->equipTeam); }

// The team is stored before anything is refreshed, because the views read currentTeam back from
// the card data. The event comes last and makes the synergy button update itself.
void CardEquipmentView::OpenTeam(int index) {
  PlayerCards()->SetCurrentTeam(index);
  PlayerCards()->SetEquipTeam(index);
  GetInParents<UnitTabView>()->UpdateUI();
  CardPanel::CheckTabDot();
  Dispatch(EventKey::OnChangerTeam);
}

void CardEquipmentView::UpdateUI() {
  BindTeam(cards, PlayerCards()->currentTeam);
  UpdatePower();
  synergyButton->UpdateUi();
  PointAtWhoCanGrow();
}

// Points at the first card in slot order that can be upgraded; empty slots have no Model and are
// passed over. The target is set only when there is such a cell, since otherwise the iterator is
// the end.
void CardEquipmentView::PointAtWhoCanGrow() {
  const TutorialRS* tutorial = GameRS::Ins()->Tut;
  const auto cell =
      std::ranges::find_if(cards, [](const auto& slot) { return slot->Model && slot->Model->Upgradeable(); });
  const bool points = tutorial->OpenCardInfo && tutorial->GuidesPlayer() && cell != cards.end();
  if (points) hand->target = (*cell)->selectButton->object;
  hand->object->SetActive(points);
}

// Does nothing if the player has left the screen during the delay. Without a matching card the
// list stays empty, and PlayEffect then returns at once.
void CardEquipmentView::MergeSynergyEffect() {
  if (!GetInParents<Frame>()->Showed) return;
  std::vector<Vec2> places;
  for (const auto& cell : cards)
    if (GameRS::Ins()->Synergy->ContainModel(cell->Model)) places.push_back(cell->object->Position());
  synergyButton->PlayEffect(places);
}

void CardEquipmentView::UpdatePower() { teams->Show(PlayerCards()->currentTeam); }

void CardEquipmentView::UpdateItemView(EventKey::UIdSelected selected) {
  if (selected.IsOnBoard) return;
  for (const auto& cell : cards)
    if (cell->Model && cell->Model->uId == selected.uid) cell->UpdateUI();
}

// ---- EquipCardView

void EquipCardView::WhenCreated() {
  teams->onChosen = {this, &EquipCardView::OpenTeam};
  closeButton->AddEvent({this, &EquipCardView::Close});
  for (int slot = 0; slot < std::ssize(items); slot++) {
    items[slot]->equipPos = slot;
    items[slot]->onEquiped = {this, &EquipCardView::OnEquip};
  }
}

// The card and the callbacks are stored before OpenTeam, which needs card_ to tell whether the
// team has it and what each slot would gain.
void EquipCardView::Open(CardData* card, Callback<> onEquipped, Callback<> onClosed) {
  card_ = card;
  onEquipped_ = onEquipped;
  onClosed_ = onClosed;
  object->SetActive(true);
  itemSelected->Show(card);
  OpenTeam(PlayerCards()->currentTeam);
}

// Runs for the first team and again for each tab. If the card is in the team already, the slots
// cannot be picked, their gains are hidden and the faces turn grey.
void EquipCardView::OpenTeam(int index) {
  cteam_ = index;
  teams->Show(index);
  BindTeam(items, index);
  const bool isEquipped = PlayerCards()->HasEquip(card_, index);
  equipped->SetActive(isEquipped);
  hint->SetActive(!isEquipped);
  for (const auto& slot : items) {
    slot->SelectButtonStatus(!isEquipped);
    slot->gain->object->SetActive(!isEquipped);
    if (isEquipped) slot->face->Grey();
    else ShowGain(*slot);
  }
}

// A gain of 120 reads "+120"; -40 brings its own sign and is shown in the hot colour; 0 reads "0"
// and counts as harmless.
void EquipCardView::ShowGain(const CardItemView& slot) {
  const int gain = PlayerCards()->PowerGain(card_, cteam_, slot.equipPos);
  slot.gain->text = Fmt(gain > 0 ? "+{0}" : "{0}", gain);
  slot.gain->color = gain < 0 ? Palette::Hot : Palette::Lime;
}

// The change is saved before the caller hears of it. Of the two callbacks only onEquipped_ runs on
// this way out, and only onClosed_ in Close.
void EquipCardView::OnEquip(int slot) {
  PlayerCards()->EquipByTeam(card_, cteam_, slot);
  SaveNow();
  Hide();
  onEquipped_();
  CardPanel::CheckTabDot();
}

void EquipCardView::Close() {
  Hide();
  onClosed_();
}

}  // namespace Vastel
