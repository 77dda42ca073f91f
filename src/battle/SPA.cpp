/*
 * Searches the board breadth first and answers with the first cell to step on, not with the whole
 * way. UFind filters out calls without a fight or an end point, UCaculator spreads from the start,
 * and FirstStep walks the parents back. The queue and the parents are members that each search
 * overwrites, so two searches must not overlap.
 */
#include "battle/SPA.h"

#include "battle/BackgroundHitBox.h"
#include "battle/GameManager.h"
#include "engine/Fields.h"
#include "framework/Extension.h"

namespace Vastel {

FIELDS(SPA, Component)

namespace {
constexpr int kStart = -1, kNotReached = -2;  // instead of the cell that another one was reached from

int Number(const BackgroundHitBox* cell) {
  return cell->PosX * BoardController::MaxY + cell->PosY;
}
int Towards(int from, int to) {
  return (to > from) - (to < from);
}
}  // namespace

BackgroundHitBox* SPA::UFind(BackgroundHitBox* source, BackgroundHitBox* des) {
  return source && des && GameManager::Instance()->IsCombating ? UCaculator(source, des) : source;
}

BackgroundHitBox* SPA::UCaculator(BackgroundHitBox* source, BackgroundHitBox* des) {
  BoardController& board = *BoardController::Instance();
  const int start = Number(source);
  parent_.fill(kNotReached);
  parent_[start] = kStart;
  // Cell numbers are kept in int8_t, so a board of more than 128 cells would need a wider type.
  queue_[0] = static_cast<int8_t>(start);
  queued_ = 1;
  for (int next = 0; next < queued_; next++) {
    const int number = queue_[next];
    const int row = number / BoardController::MaxY, lane = number % BoardController::MaxY;
    // The goal's own cell is usually taken and so never queued; a cell beside it ends the search.
    // If the start is that near already, FirstStep returns the start and the fighter stays.
    if (number != Number(des) && Extension::Distance(row, lane, des->PosX, des->PosY) <= 1)
      return FirstStep(number, start);
    // Towards the goal first, so that of equally short ways the straight one wins.
    if (int up = Towards(row, des->PosX)) Enqueue(board.Cell(row + up, lane), number);
    if (int right = Towards(lane, des->PosY)) Enqueue(board.Cell(row, lane + right), number);
    for (auto [up, right] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
      Enqueue(board.Cell(row + up, lane + right), number);
  }
  return source;
}

void SPA::Enqueue(BackgroundHitBox* cell, int from) {
  // A cell is marked as it is queued, so it enters once and the queue cannot outgrow the board.
  if (!cell || parent_[Number(cell)] != kNotReached || !cell->Empty()) return;
  parent_[Number(cell)] = static_cast<int8_t>(from);
  queue_[queued_++] = static_cast<int8_t>(Number(cell));
}

// With start 0 and parents 10 from 5 and 5 from 0, last goes from 10 to 5 and stops: the step is
// row 1, lane 0.
BackgroundHitBox* SPA::FirstStep(int last, int start) const {
  while (last != start && parent_[last] != start) last = parent_[last];
  return BoardController::Instance()->Grids[last / BoardController::MaxY][last % BoardController::MaxY];
}

}  // namespace Vastel
