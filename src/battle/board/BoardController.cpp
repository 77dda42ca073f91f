/*
 * Owns the grid of cells and answers questions about it: who is the nearest target, where to step
 * next and which cell is free. Init has to run before anything else, as it fills Grids and links
 * the neighbours. Steps come from SPA, and targets come from the lists of GameSpawn. Cell returns
 * null off the board, and the searches that take a position use it unchecked, so that position
 * must lie on the board.
 */
#include "battle/board/BoardController.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/DragBoards.h"
#include "battle/board/SPA.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterHitBox.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "units/DummyBase.h"

namespace Vastel {

FIELDS(BoardController, Component, container, txtSlot)

namespace {
// The order in which everything looks at a cell's neighbours, as (row, lane).
constexpr int kNeighbours[][2] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}};
constexpr float kSight = 100;  // world units: whatever is farther away is no target

// Keeps the nearest of those that it is shown, the first one of equals.
struct Nearest {
  Vec2 from;
  CharacterBase* found = nullptr;
  // Distances are compared squared, which spares the root; whatever is 100 units away or more is
  // not found.
  float distance = kSight * kSight;

  void Look(CharacterBase* at) {
    float away = (at->object->Position() - from).LengthSquared();
    if (away >= distance) return;
    distance = away;
    found = at;
  }
};

BackgroundHitBox* CellOf(const BoardController& board, CharacterBase* fighter) {
  return board.Cell(fighter->hitboxBase->PositionX, fighter->hitboxBase->PositionY);
}
}  // namespace

void BoardController::OnAwake() { Init(); }

void BoardController::Init() {
  // The children must be laid out row by row: child 7 becomes row 1, lane 2.
  const auto& cells = container->children();
  for (int i = 0; i < MaxX * MaxY; i++) {
    int row = i / MaxY, lane = i % MaxY;
    Grids[row][lane] = cells.at(i)->Get<BackgroundHitBox>();
    Grids[row][lane]->SetData(row, lane);
    cells[i]->name = Fmt("{0}_{1}", row, lane);
    cells[i]->local.position = Vec2(lane, row);
  }
  // A second pass, because a neighbour can be linked once its place in Grids is filled. It appends
  // to Edge, so running Init twice would list each neighbour twice.
  for (auto& row : Grids)
    for (auto& cell : row)
      for (auto [up, right] : kNeighbours)
        if (auto* neighbour = Cell(cell->PosX + up, cell->PosY + right)) cell->Edge.push_back(neighbour);
}

BackgroundHitBox* BoardController::Cell(int row, int lane) const {
  return row >= 0 && row < MaxX && lane >= 0 && lane < MaxY ? &*Grids[row][lane] : nullptr;
}

BackgroundHitBox* BoardController::FreeIn(int row) const {
  // From the middle outwards, so units gather in the centre.
  for (int lane : {2, 1, 3, 0, 4})
    if (Cell(row, lane)->Empty()) return Cell(row, lane);
  return nullptr;
}

void BoardController::StartWave() { ChangeBoardCollisionState(false); }

void BoardController::ChangeBoardCollisionState(bool status) {
  for (auto& row : Grids)
    for (auto& cell : row) cell->ActiveCollider(status);
}

void BoardController::EndWave() { UnEquipAll(); }

// Ends the wave for the cells, which also takes their tiles away; ResetData empties them but
// leaves the tiles.
void BoardController::UnEquipAll() {
  ChangeBoardCollisionState(true);
  for (auto& row : Grids)
    for (auto& cell : row) cell->EndWave();
}

void BoardController::ResetData() {
  for (auto& row : Grids)
    for (auto& cell : row) cell->UnEquip();
}

void BoardController::Refresh() {
  for (auto& row : Grids)
    for (auto& cell : row) cell->Refresh();
}

void BoardController::BreakLife(int index) {
  if (breakLife) breakLife->Open(index);
}

void BoardController::UpdateSlotValue(const std::string& value) {
  if (txtSlot) txtSlot->text = value;
}

CharacterBase* BoardController::FindETarget(int sourceX, int sourceY) {
  // Measured from the middle of the source cell, not from where the attacker stands.
  Nearest nearest{Cell(sourceX, sourceY)->Place()};
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
    if (enemy && enemy->object->IsActive()) nearest.Look(enemy);
  // A hidden one shields those behind it.
  return nearest.found && !nearest.found->hidden ? nearest.found : nullptr;
}

CharacterBase* BoardController::FindUTarget(int sourceX, int sourceY) {
  Nearest nearest{Cell(sourceX, sourceY)->Place()};
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && unit->Fights() && !unit->IsNoninteractive) nearest.Look(unit);
  // Dummies are looked at after the units, so at equal distance the unit wins.
  for (DummyBase* dummy : GameSpawn::Instance()->dummy)
    if (dummy && !dummy->IsDied) nearest.Look(dummy);
  return nearest.found;
}

// Prefers going straight ahead over the step from the search, if the cell ahead is free and no
// farther from the target. From row 2, lane 1 towards row 4, lane 3, a step to row 2, lane 2 and
// the cell ahead are both about 2.24 cells away, so ahead wins. This also holds when the search
// answers with the unit's own cell.
BackgroundHitBox* BoardController::GetUDirectMove(CharacterBase* unit, CharacterBase* target) {
  BackgroundHitBox* step = GetEDirectMove(unit, target);
  if (!target || !step) return step;
  int row = unit->hitboxBase->PositionX;
  // The limit keeps this shortcut out of the last row: the highest row it can give is MaxX - 2.
  BackgroundHitBox* ahead = row < MaxX - 2 ? Cell(row + 1, unit->hitboxBase->PositionY) : nullptr;
  if (!ahead || !ahead->Empty()) return step;
  Vec2 goal = target->object->Position();
  return Distance(ahead->Place(), goal) <= Distance(step->Place(), goal) ? ahead : step;
}

BackgroundHitBox* BoardController::GetEDirectMove(CharacterBase* enemy, CharacterBase* target) {
  BackgroundHitBox* own = CellOf(*this, enemy);
  // Without a target the own cell comes back, which means staying.
  return target ? SPA::Instance()->UFind(own, CellOf(*this, target)) : own;
}

BackgroundHitBox* BoardController::GetUDirectMove(int oriX, int oriY, int desX, int desY) {
  return GetEDirectMove(oriX, oriY, desX, desY);
}

BackgroundHitBox* BoardController::GetEDirectMove(int oriX, int oriY, int desX, int desY) {
  return SPA::Instance()->UFind(Cell(oriX, oriY), Cell(desX, desY));
}

BackgroundHitBox* BoardController::GetFreePosAroundTarget(int x, int y) {
  // The two cells in the same row come first, the lower lane before the higher; at the border one
  // of them is null.
  for (int lane : {y - 1, y + 1})
    if (auto* beside = Cell(x, lane); beside && beside->Empty()) return beside;
  BackgroundHitBox* farthest = nullptr;
  // Otherwise the free neighbour with the highest row, and the first in Edge order among equals.
  // Null means that all neighbours are taken.
  for (BackgroundHitBox* cell : Cell(x, y)->Edge)
    if (cell->Empty() && (!farthest || cell->PosX > farthest->PosX)) farthest = cell;
  return farthest;
}

BackgroundHitBox* BoardController::GetFreePosAroundTarget(int x, int y, int originX) {
  // A neighbour in the row the fighter comes from is preferred, then the general rule applies.
  for (BackgroundHitBox* cell : Cell(x, y)->Edge)
    if (cell->PosX == originX && cell->Empty()) return cell;
  return GetFreePosAroundTarget(x, y);
}

BackgroundHitBox* BoardController::GetEndPos(int posY) {
  // Starts one row short of the last and goes down to the first row beyond the player's. In each
  // row the given lane is tried before the others, and null means that all these rows are full.
  for (int row = MaxX - 2; row >= Constant::MaxH; row--) {
    if (Cell(row, posY)->Empty()) return Cell(row, posY);
    if (BackgroundHitBox* other = FreeIn(row)) return other;
  }
  return nullptr;
}

}  // namespace Vastel
