/*
 * Finds the way of a fighter over free cells. The search spreads from the start to the four
 * neighbours of each cell and notes the parent and the number of steps; once it meets a cell next
 * to the goal, it follows the parents back. SPA takes one step of that way, and only in combat.
 */
#include "battle/board/SPA.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "framework/core/Extension.h"

namespace Vastel {

FIELDS(SPA, Component)

namespace {

int Towards(int from, int to) { return (to > from) - (to < from); }

// One search, breadth first. It knows a cell by its number: row * 5 + lane.
class Search {
 public:
  // The cell that lies so many steps along the way, or its last one.
  BackgroundHitBox* Walk(BackgroundHitBox* source, BackgroundHitBox* des, int steps) {
    Reach(Number(source), Number(source), 0);
    for (int next = 0; next < queued_; next++) {
      const int number = queue_[next], row = number / kLanes, lane = number % kLanes;
      // Ends beside the goal, which may therefore be occupied. A start already beside it is the
      // result itself; one on the goal looks for a free neighbour.
      if (number != Number(des) && Extension::Distance(row, lane, des->PosX, des->PosY) <= 1)
        return WalkBack(number, steps);
      // Towards the goal first, so that of equally short ways the straight one wins.
      if (int up = Towards(row, des->PosX)) Enqueue(row + up, lane, number);
      // Rows go before lanes: from (2,1) to a goal at (6,3), cell (3,1) is queued ahead of (2,2).
      if (int right = Towards(lane, des->PosY)) Enqueue(row, lane + right, number);
      for (auto [up, right] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) Enqueue(row + up, lane + right, number);
    }
    return source;
  }

 private:
  static constexpr int kLanes = BoardController::MaxY, kCells = BoardController::MaxX * kLanes;
  struct Visit {
    bool reached = false;
    int8_t parent = 0, steps = 0;
  };

  static int Number(const BackgroundHitBox* cell) { return cell->PosX * kLanes + cell->PosY; }

  void Enqueue(int row, int lane, int from) {
    // Cell is null for lane 5, whose number would otherwise be that of lane 0 one row on.
    const BackgroundHitBox* cell = board_.Cell(row, lane);
    if (cell && !visits_[Number(cell)].reached && cell->Empty()) Reach(Number(cell), from, visits_[from].steps + 1);
  }

  void Reach(int number, int from, int steps) {
    visits_[number] = {true, static_cast<int8_t>(from), static_cast<int8_t>(steps)};
    queue_[queued_++] = static_cast<int8_t>(number);
  }

  // With steps 1 and a cell found after 4, this goes back 3 parents to the first cell of the way.
  BackgroundHitBox* WalkBack(int number, int steps) const {
    while (visits_[number].steps > steps) number = visits_[number].parent;
    return board_.Cell(number / kLanes, number % kLanes);
  }

  const BoardController& board_ = *BoardController::Instance();
  std::array<Visit, kCells> visits_;
  std::array<int8_t, kCells> queue_;
  int queued_ = 0;
};

}  // namespace

BackgroundHitBox* StepTowards(BackgroundHitBox* source, BackgroundHitBox* des, int steps) {
  return Search().Walk(source, des, steps);
}

BackgroundHitBox* SPA::UCaculator(BackgroundHitBox* source, BackgroundHitBox* des) {
  return GameManager::Instance()->IsCombating ? StepTowards(source, des, 1) : source;
}

}  // namespace Vastel
