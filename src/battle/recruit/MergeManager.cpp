/*
 * Fuses two units of the same id and rank into one of a higher rank, and goes on while pairs are
 * left. `TryMerge` enters a unit in `units`, where partners are looked for, and in `merging`, the
 * queue. `isProcessing` lets one chain run at a time: `RecursiveMerge` waits, then either a fusion
 * starts the next round or `GoOn` takes the next unit in the queue. Each path has to reach
 * `Absorb` or `GoOn`, because only the end of the chain clears the flag and tells the board.
 */
#include "battle/recruit/MergeManager.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/bars/HpbarUBase.h"
#include "combat/effects/TextShowupManager.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/CharacterHitBox.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundIG.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(MergeManager, Component, mergeParent, mergeChild)

namespace {
// Units that are gone leave their places in the lists; what is counted or shown skips them.
bool OnBoard(UBase* unit) { return unit && unit->isUsing; }
}  // namespace

void MergeManager::WhenStarted() {
  isProcessing = false;
  if (mergeChild) Pool::RegisterPool(mergeChild, 4);
  if (mergeParent) Pool::RegisterPool(mergeParent, 2);
}

// ---- Who is there

bool MergeManager::Upslotable() const {
  return std::any_of(units.begin(), units.end(), [](UBase* unit) { return unit != nullptr; });
}

bool MergeManager::CanCombo(int unitId, int rank) const {
  // Units off the board count as well.
  return rank <= kHighestToMerge && std::any_of(units.begin(), units.end(), [=](UBase* unit) {
           return unit && unit->UId == unitId && unit->Rank == rank;
         });
}

bool MergeManager::HasCombo(UBase* unit) const {
  // Unlike `CanCombo`, this waits for the lessons to allow merging and does not take the unit as
  // its own partner.
  return Lessons().Mergeable && unit->Rank <= kHighestToMerge && FindSame(unit, /*onBoard=*/false);
}

UBase* MergeManager::FindSame(UBase* unit, bool onBoard) const {
  for (UBase* other : units)
    if (other && other != unit && other->UId == unit->UId && other->Rank == unit->Rank && (!onBoard || other->isUsing))
      return other;
  return nullptr;
}

bool MergeManager::HasUnitDifferentNotUsing() const {
  const auto& trays = TrayManager::Instance()->trays;
  // True if a unit in the tray has no namesake on the board, whatever the ranks: with A and B on
  // the board, a tray of A gives false and a tray of A and C gives true.
  return std::any_of(trays.begin(), trays.end(), [this](TraySlotView* slot) {
    return slot->target && std::none_of(units.begin(), units.end(), [slot](UBase* unit) {
             return OnBoard(unit) && unit->UId == slot->target->UId;
           });
  });
}

int MergeManager::GetCurrentSlot() const {
  return static_cast<int>(std::count_if(units.begin(), units.end(), [](UBase* unit) {
    return unit && unit->Fights() && unit->IsSlotable && unit->object->IsActive();
  }));
}

void MergeManager::AddMergeList(UBase* unit) { merging.push_back(unit); }

void MergeManager::AddOldUnit(UBase* unit) {
  // A unit may come here many times but is listed once.
  std::erase_if(units, [](UBase* each) { return !each; });
  if (std::find(units.begin(), units.end(), unit) == units.end()) units.push_back(unit);
}

// It also frees its place, so that nobody finds it there when the pool gives it out again.
void MergeManager::RemoveUnit(UBase* unit) {
  // The id is read now because the unit is given back before the bars are checked.
  const int id = unit->UId;
  auto goneOrThis = [unit](UBase* each) { return !each || each == unit; };
  std::erase_if(units, goneOrThis);
  std::erase_if(merging, goneOrThis);
  TrayManager::Instance()->RemoveTarget(unit);
  auto* cell = BoardController::Instance()->Cell(unit->hitboxBase->PositionX, unit->hitboxBase->PositionY);
  // Another fighter may stand in that cell by now, and it must keep its place.
  if (cell && cell->fighter == unit) cell->UnEquip();
  unit->SetUsing(false);
  GameSpawn::Instance()->RemoveUnit(unit, /*deploy=*/true);
  HpbarUBase::CheckAllNoti(id);
}

void MergeManager::ResetData() {
  // A chain that is still waiting is not stopped; with nothing left in the lists it finds no
  // partner and ends through `GoOn`.
  units.clear();
  merging.clear();
}

// ---- The chain

void MergeManager::TryMerge(UBase* unit, bool isFullSlot) {
  if (!unit->object->IsActive()) return;  // back in its pool
  if (!unit->Mergeable || unit->Rank > kHighestToMerge) {
    // No chain starts for this unit, so no `EndMerge` would follow from it.
    if (SetupBoard* board = SetupBoard::Current()) board->EnablePlayButton(true);
    return;
  }
  AddOldUnit(unit);
  AddMergeList(unit);
  if (isProcessing) return;  // the chain comes to it
  isProcessing = true;
  // With a full tray the unit has no place to wait in, so it fuses at once.
  if (isFullSlot) ForceFuseWhenFullSlot(unit);
  else Start(RecursiveMerge(unit));
}

Routine MergeManager::RecursiveMerge(LifeRef<UBase> unit) {
  // All entries of the unit go, so one that was queued twice is tried once.
  std::erase_if(merging, [unit](UBase* each) { return !each || each == unit; });
  co_await Wait(mergeTime);
  // The unit may have vanished during the wait, and its partner too, so both are looked up afresh.
  if (unit && HasCombo(unit)) ForceFuseWhenFullSlot(unit);
  else GoOn();
}

void MergeManager::ForceFuseWhenFullSlot(UBase* unit) {
  if (!FuseableUnitUsing(unit)) FuseNormal(unit);
}

bool MergeManager::FuseableUnitUsing(UBase* unit) {
  // A unit off the board looks for a partner on it, one on the board takes any. The one on the
  // board stays, so a merge never empties the cell of the only fighter.
  UBase* same = FindSame(unit, !unit->isUsing);
  if (!same) return false;
  if (unit->isUsing) Absorb(unit, same);
  else Absorb(same, unit);
  return true;
}

void MergeManager::FuseNormal(UBase* unit) {
  // Here neither is on the board, so the one already listed stays and `unit` is used up.
  if (UBase* same = FindSame(unit, /*onBoard=*/false)) Absorb(same, unit);
  else GoOn();
}

void MergeManager::Absorb(UBase* base, UBase* other) {
  RankUp(base);
  // This is asked while `other` still has its place, so a merge in a full tray brings no extra
  // rank.
  if (!TrayManager::Instance()->IsFull() && TechCoreSystem::Instance()->IsMergeRankUp()) {
    base->Upgrade();
    TextShowupManager::Instance()->ShowRankUp(base->object->Position());
  }
  // The trail starts from where `other` stands, so it has to be shown before the unit is removed.
  ShowMerge(base, other);
  RemoveUnit(other);
  // The result is tried again at its new rank before the rest of the queue gets its turn.
  Start(RecursiveMerge(base));
  if (SetupBoard* board = SetupBoard::Current()) board->gamePlay->UpdateUISlot(/*force=*/false);
}

// A new rank clears a unit's modifiers, so the tactics have to add theirs again.
void MergeManager::RankUp(UBase* unit) {
  unit->Upgrade();
  if (unit->isUsing && InputController::Initialized()) InputController::Instance()->InputSuccess();
}

void MergeManager::GoOn() {
  std::erase_if(merging, [](UBase* each) { return !each; });
  if (!merging.empty()) {
    // `RecursiveMerge` takes the unit out of the queue itself, so the queue gets shorter with each
    // round.
    Start(RecursiveMerge(merging.front()));
    return;
  }
  // Cleared before `EndMerge`, so that a merge asked for from there can start a new chain.
  isProcessing = false;
  if (SetupBoard* board = SetupBoard::Current()) {
    board->gamePlay->UpdateUISlot(/*force=*/false);
    board->EndMerge();
  }
}

// ---- How it looks

void MergeManager::ShowMerge(UBase* base, UBase* other) {
  if (mergeChild) {
    SceneObject* trail = Pool::Spawn(mergeChild, other->object->Position());
    Move(trail, base->object->Position(), mergeTime).Then({this, [] { SoundIG::Instance()->Merge(); }});
  }
  // The figure swells when the trail is half way.
  After(mergeTime / 2, base,
        {base, [this, base] {
           // The figure grows, not the unit: this one may just be on its way to another cell.
           if (SceneObject* figure = base->hitboxBase->eefect ? base->hitboxBase->eefect->size.get() : nullptr) {
             // A swelling that still runs is finished first. Otherwise a figure caught at 1.1
             // would grow to 1.32 and come back to 1.1 instead of 1.
             CompleteTweens(figure);
             Scale(figure, figure->local.scale * 1.2f, mergeTime).Repeat(2, Loop::Yoyo);
           }
           GameSpawn::Instance()->SpawnEffectExplosion(mergeParent, base->object->Position());
           BoardController::Instance()->Refresh();
         }});
}

}  // namespace Vastel
