/*
 * Seats bought units in the tray and moves them to free board cells, by request or automatically.
 * A unit counts as waiting while its object is active and a child of its slot, which Refresh
 * checks to free the places of units that left. Automatic placement takes the first living unit,
 * finds the row for its class, searches from there for a free cell, and hands the unit over in
 * Put. The slot limit is enforced by Fill and AutoFill, not by the helpers below them.
 */
#include "battle/recruit/TrayManager.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/sound/SoundManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TraySlotView, Component)
FIELDS(TrayManager, Component, trays, sellBoard, cover)

namespace {
constexpr int kSlotsInRow = 5;
}  // namespace

// ---- One place

void TraySlotView::SetTarget(UBase* unit) {
  target = unit;
  IsEquiped = unit != nullptr;
  // Null just empties the place; the former unit's parent and position are left to whoever takes
  // it.
  if (!unit) return;
  unit->SetUsing(false);
  // The parent comes first, since a local position of zero means the slot's origin only once the
  // slot is the parent.
  unit->object->SetParent(object);
  unit->object->local.position = {};
  unit->Appear(unit->hitboxBase->PositionX, unit->hitboxBase->PositionY);
}

// A unit that merged, was sold or went elsewhere leaves its place free.
void TraySlotView::Refresh() {
  const bool here = target && target->object->IsActive() && target->object->parent() == object;
  if (!here) return SetTarget(nullptr);
  target->SetUsing(false);
  target->object->local.position = {};
}

Vec2 TraySlotView::GetInfoBoardPos() const {
  // Moves the info board inwards at the edges: with five in a row, index 5 is lane 0 and shifts
  // right by 1, index 9 is lane 4 and shifts left by 1.
  const int lane = Index % kSlotsInRow;
  const float inwards = lane == 0 ? 1 : lane == kSlotsInRow - 1 ? -1 : 0;
  return object->Position() + Vec2{inwards, 1.5f};
}

// ---- All of them

void TrayManager::OnAwake() {
  for (size_t i = 0; i < trays.size(); i++) trays[i]->Index = static_cast<int>(i);
}

TraySlotView* TrayManager::FreeSlot() const {
  for (TraySlotView* slot : trays)
    if (!slot->IsEquiped) return slot;
  return nullptr;
}

bool TrayManager::None() const {
  return std::none_of(trays.begin(), trays.end(), [](TraySlotView* slot) { return slot->IsEquiped; });
}

void TrayManager::AddTarget(UBase* unit, bool isFullSlot) {
  if (TraySlotView* slot = FreeSlot()) slot->SetTarget(unit);
  Refresh();
  // The unit is offered for merging even when no place was free for it.
  MergeManager::Instance()->TryMerge(unit, isFullSlot);
}

void TrayManager::AddPos(UBase* unit, int index) {
  // With place 3 taken, a unit for index 3 goes to the first free place, while null for index 3
  // empties it. An index out of range also leads to a free place, and if there is none, nothing
  // happens.
  const bool fits = index >= 0 && index < static_cast<int>(trays.size()) && !(unit && trays[index]->IsEquiped);
  if (TraySlotView* slot = fits ? trays[index].get() : FreeSlot()) slot->SetTarget(unit);
}

void TrayManager::RemoveTarget(UBase* unit) {
  for (TraySlotView* slot : trays)
    if (slot->target == unit) return slot->SetTarget(nullptr);
}

void TrayManager::Refresh() {
  for (TraySlotView* slot : trays) slot->Refresh();
}

void TrayManager::ResetData() {
  for (TraySlotView* slot : trays) slot->SetTarget(nullptr);
}

void TrayManager::Hide() {
  for (TraySlotView* slot : trays) slot->object->SetActive(false);
  sellBoard->SetActive(false);
}

void TrayManager::SetClosed(bool closed) { cover->SetActive(closed); }

// ---- Onto the board without a finger

UBase* TrayManager::GetU() const {
  for (TraySlotView* slot : trays)
    if (slot->target && !slot->target->IsDied) return slot->target;
  return nullptr;
}

int TrayManager::GetRow(int uid) const {
  CardData* card = GameRS::Ins()->Cards->GetCard(uid);
  // An unknown card still gets a row, the one for CClass::None.
  return ConstantRS::Instance()->GetRow(card ? card->Cclass() : CClass::None);
}

BackgroundHitBox* TrayManager::GetBacks(int row) const {
  // Tries each row once, stepping down and wrapping round; adding MaxH - 1 avoids a negative
  // remainder. With four rows, a start at 1 would give 1, 0, 3, 2. The row passed in must be a
  // valid one.
  for (int tried = 0; tried < Constant::MaxH; tried++, row = (row + Constant::MaxH - 1) % Constant::MaxH)
    if (BackgroundHitBox* cell = BoardController::Instance()->FreeIn(row)) return cell;
  return nullptr;
}

bool TrayManager::PutOnBoard(UBase* unit) {
  BackgroundHitBox* cell = GetBacks(GetRow(ConstantItemID::CardOf(unit->UId)));
  if (cell) Put(unit, cell);
  return cell != nullptr;
}

void TrayManager::Put(UBase* unit, BackgroundHitBox* cell) {
  // The slot must forget the unit, or its next Refresh could take it for a waiting one and undo
  // SetUsing(true).
  RemoveTarget(unit);
  unit->SetUsing(true);
  cell->SetOwner(unit->object);
}

bool TrayManager::Fill(UBase* unit) {
  if (!unit || !SoundManager::AutoDeploy()) return false;
  // Foreign units take up no slot here.
  if (GameSpawn::Instance()->UnitUsingNotForeignCount() >= GameManager::Instance()->controller->maxSlot) return false;
  if (!PutOnBoard(unit)) return false;
  MergeManager::Instance()->AddOldUnit(unit);
  if (SetupBoard* board = SetupBoard::Current()) {
    board->UpdateUISlot();
    board->EnablePlayButton(true);
  }
  InputController::Instance()->InputSuccess();
  return true;
}

void TrayManager::AutoFill() {
  if (!SoundManager::AutoDeploy()) return;
  const int free = GameManager::Instance()->controller->maxSlot - GameSpawn::Instance()->UnitUsingNotForeignCount();
  int placed = 0;
  // Each placed unit leaves the tray, so GetU moves on to the next. A failed placement must end
  // the loop, as GetU would return the same unit forever. With a limit of 5 and 3 standing, two
  // are placed and the rest wait.
  for (UBase* unit = GetU(); unit && placed < free && PutOnBoard(unit); unit = GetU()) placed++;
  if (SetupBoard* board = SetupBoard::Current()) board->UpdateUISlot();
  if (placed > 0) InputController::Instance()->InputSuccess();
}

void TrayManager::AutoSetup() {
  constexpr int kLastStep = 2;
  BackgroundHitBox* front = BoardController::Instance()->Cell(Constant::MaxH - 1, BoardController::MaxY / 2);
  // Goes straight to Put, so neither the auto-deploy setting nor the slot limit is asked.
  if (UBase* unit = GetU(); unit && Lessons().hint <= kLastStep && front->Empty()) Put(unit, front);
}

}  // namespace Vastel
