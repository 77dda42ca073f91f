/*
 * Lets the player put together two teams and starts the stage with them. TowerCardEquipment edits
 * its own copies, which reach TowerModeData only through Apply, just before the start. Each edit
 * redraws the slots and then calls onChanged, through which the popup rebuilds its card list and
 * buttons; WhenCreated has to connect that callback before the first edit. An accepted special
 * offer goes through the same StartGame as the button.
 */
#include "modes/tower/TowerStartPopup.h"

#include <set>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/prepare/SquadFrame.h"
#include "modes/prepare/StartWidgets.h"
#include "modes/tower/TowerModeData.h"

namespace Vastel {

FIELDS(TowerModeEnemyScrollUI, Component, img)
FIELDS(TowerCardEquipment, Component, btn, cards)
FIELDS(TowerCardItemView, Component, face, team1, team2, tick, btnChoose)
FIELDS(TowerSpecialOffer, InnerPanel, btnRefuse, btnAccept)
FIELDS(TowerStartPopup, Component, itemPrefab, container, offer, enemyList, equipment, btnTeam1, btnTeam2, btnStartGame,
       btnClose, floorName)

void TowerModeEnemyScrollUI::UpdateUI(const std::vector<Sprite>& sprites) {
  // Runs over the image places: those without a sprite are hidden, and sprites beyond the last
  // place are not shown.
  for (size_t i = 0; i < img.size(); i++) {
    img[i]->object->SetActive(i < sprites.size());
    if (i < sprites.size()) img[i]->sprite = sprites[i];
  }
}

// ---- TowerCardEquipment

void TowerCardEquipment::WhenCreated() {
  for (int i = 0; i < std::ssize(btn); i++) btn[i]->AddEvent({this, [this, i] { Unequip(i); }});
}

void TowerCardEquipment::SetTeam(bool first) {
  isTeam1 = first;
  UpdateUI();
}

void TowerCardEquipment::Choose(int id) {
  // A second choice of the same card removes it, and later cards move up: {5, 8, 9} without 8 is
  // {5, 9}. Whether the other team holds the card is not checked here; the card's view disables
  // its button for that.
  if (Holds(isTeam1, id)) std::erase(Edited(), id);
  else if (Edited().size() < CardCollectionData::kSlots) Edited().push_back(id);
  else return Toast(Language::GetKey("noti_fullslot", "Full slot!"));
  UpdateUI();
}

void TowerCardEquipment::Unequip(int index) {
  // An empty slot is ignored. For a filled one Choose finds the card in the team and removes it;
  // it takes the id by value, so the erasing cannot change it midway.
  if (index < std::ssize(Edited())) Choose(Edited()[index]);
}

// A save may name a card twice, or one that the player does not own.
void TowerCardEquipment::AutoEquip() {
  team1 = GameRS::Ins()->TowerMode->team1;
  team2 = GameRS::Ins()->TowerMode->team2;
  // Shared by both teams, so the first mention wins: {4, 4, 7} and {7, 9} become {4, 7} and {9},
  // if all are owned.
  std::set<int> taken;
  for (std::vector<int>* team : {&team1, &team2})
    for (int& id : *team) {
      const CardData* card = GameRS::Ins()->Cards->GetCard(id);
      // Only marked with 0, because erasing here would upset the loop over the same vector; Sort
      // removes the marks.
      if (!card || !card->isOwn || !taken.insert(id).second) id = 0;
    }
  Sort();
}

// Closes the gaps and keeps the order of the remaining cards.
void TowerCardEquipment::Sort() {
  std::erase(team1, 0);
  std::erase(team2, 0);
}

bool TowerCardEquipment::Holds(bool first, int id) const { return std::ranges::count(first ? team1 : team2, id) > 0; }

bool TowerCardEquipment::IsFull1() const { return team1.size() == CardCollectionData::kSlots; }
bool TowerCardEquipment::IsFull2() const { return team2.size() == CardCollectionData::kSlots; }

void TowerCardEquipment::Apply() const { GameRS::Ins()->TowerMode->SetTeam(team1, team2); }

void TowerCardEquipment::UpdateUI() {
  for (size_t i = 0; i < btn.size(); i++) {
    // Slots past the team's end get a null card, so a removed card does not stay on show.
    CardData* card = i < Edited().size() ? GameRS::Ins()->Cards->GetCard(Edited()[i]) : nullptr;
    cards.at(i)->Initialize(card, {});
  }
  onChanged();
}

// ---- TowerCardItemView

void TowerCardItemView::AddEvent() {
  btnChoose->AddEvent({this, [this] { equipment->Choose(Model->uId); }});
}

void TowerCardItemView::UpdateUI() {
  const bool taken = equipment->Holds(!equipment->isTeam1, Model->uId);  // by the other team
  face->Initialize(Model, {});
  tick->SetActive(taken || equipment->Holds(equipment->isTeam1, Model->uId));
  // The badge names the team that holds the card: while team 1 is edited, a card of team 2 shows
  // the second badge. With its button disabled below, it cannot join both.
  team1->SetActive(taken && !equipment->isTeam1);
  team2->SetActive(taken && equipment->isTeam1);
  btnChoose->interactable = !taken;
}

// ---- TowerSpecialOffer

void TowerSpecialOffer::WhenCreated() {
  InnerPanel::WhenCreated();
  btnRefuse->AddEvent({this, [this] { Hide(); }});
  btnAccept->AddEvent({this, &TowerSpecialOffer::Accept});
}

void TowerSpecialOffer::Open(Callback<> onAccept) {
  GameRS::Ins()->TowerMode->KeepSquad = false;  // loading sets it, but only an accepted offer may
  onAccept_ = std::move(onAccept);
  Show();
}

void TowerSpecialOffer::Accept() {
  // A press that did not hide the panel goes no further, so the battle is not started twice.
  if (!Hide()) return;
  // Set before the callback, which may start the battle at once.
  GameRS::Ins()->TowerMode->KeepSquad = true;
  onAccept_();
}

// ---- TowerStartPopup

void TowerStartPopup::WhenCreated() {
  btnTeam1->AddEvent({this, [this] { equipment->SetTeam(/*first=*/true); }});
  btnTeam2->AddEvent({this, [this] { equipment->SetTeam(/*first=*/false); }});
  btnClose->AddEvent({this, [] { PopupHUD::Instance()->Back(); }});
  btnStartGame->AddEvent({this, &TowerStartPopup::StartGame});
  equipment->onChanged = {this, &TowerStartPopup::UpdateUI};
}

void TowerStartPopup::Open() {
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  object->SetActive(true);
  // Only the first opening takes the saved teams and makes the offer; later ones keep what the
  // player has edited since.
  if (!std::exchange(opened_, true)) {
    equipment->AutoEquip();
    if (tower->CanKeepSquad) offer->Open({this, &TowerStartPopup::StartGame});
  }
  // Must come before SetTeam, whose redraw builds the list from these cards.
  data = GameRS::Ins()->Cards->GetCardOwn();
  equipment->SetTeam(/*first=*/true);
  floorName->text = tower->CStage().GetFloorName();
  enemyList->UpdateUI(tower->CStage().EnemyUsing);
  // An empty tween used as a timer: input is ignored for as long as it exists, about 0.2 seconds.
  Tween lock = After(0.2f, this, [] {});
  HUDManager::IgnoreUserInputWhile([lock] { return lock.Exists(); });
}

void TowerStartPopup::UpdateUI() {
  Gen();
  btnTeam1->OnSelect(equipment->isTeam1, /*alpha=*/1);
  btnTeam2->OnSelect(!equipment->isTeam1, /*alpha=*/1);
  btnStartGame->SetState(equipment->Playable(), /*setAlpha=*/false, /*setMat=*/true);
}

void TowerStartPopup::StartGame() {
  if (!equipment->Playable()) return Toast(Language::GetKey("uitower_choose_teams", "Choose 2 teams before entry"));
  // The teams must be stored first, because StartStage saves the tower before it starts the
  // battle.
  equipment->Apply();
  GameRS::Ins()->TowerMode->StartStage();
}

}  // namespace Vastel
