/*
 * Gives units a barrier when the fight starts. Apply only registers Protect, which then visits the
 * cells and sizes each unit's barrier by how many neighbouring cells pass CanGetUnit, as weighed
 * by Shares.
 */
#include "tactics/items/BarrierTactics.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(BarrierTactic, TacticItemData)
FIELDS(Tactic_060, BarrierTactic)
FIELDS(Tactic_070, BarrierTactic)

void BarrierTactic::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->AddActionOnStart({this, &BarrierTactic::Protect});
}

void BarrierTactic::Protect() {
  constexpr int kLanes = BoardController::MaxY;
  for (int i = 0; i < Constant::MaxH * kLanes; i++) {
    // The index runs lane by lane within a row: with 5 lanes, 7 is row 1, lane 2.
    const BackgroundHitBox* cell = BoardController::Instance()->Cell(i / kLanes, i % kLanes);
    UBase* unit = cell->CanGetUnit() ? cell->GetU() : nullptr;
    if (!unit) continue;
    const auto neighbours =
        std::count_if(cell->Edge.begin(), cell->Edge.end(), [](const auto& next) { return next->CanGetUnit(); });
    const int shares = Shares(static_cast<int>(neighbours));
    if (shares == 0) continue;
    // Widened to 64 bits before multiplying: 8 shares of 300,000,000 HP would overflow an int.
    const int amount = PercentOf(int64_t{shares} * unit->Stat->GetMaxHp(), GetValue());
    unit->Stat->barrier.AddModifier(
        StatModifier::Make(amount, StatModType::Flat, static_cast<int>(StatModType::Flat), Constant::TacticSource));
    // The stat and the health get the same amount, so both must change together.
    unit->Health->ChangeBarrier(amount);
  }
}

}  // namespace Vastel
