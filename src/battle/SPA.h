#pragma once
#include <array>

#include "battle/BoardController.h"

namespace Vastel {

// Finds the way over the board: the first step of a shortest path over free cells.
class SPA : public SingletonBind<SPA> {
 public:
  // The start itself when there is no way, no fight or nowhere to go.
  BackgroundHitBox* UFind(BackgroundHitBox* source, BackgroundHitBox* des);
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);

 private:
  static constexpr int kCells = BoardController::MaxX * BoardController::MaxY;
  void Enqueue(BackgroundHitBox* cell, int from);
  BackgroundHitBox* FirstStep(int last, int start) const;

  // The working lists of one search, by the number of a cell: row * 5 + lane.
  std::array<int8_t, kCells> queue_, parent_;  // parent: -1 none, -2 not reached
  int queued_ = 0;
};

}  // namespace Vastel
