/*
 * Judges recruits and tactics and places the units for a player who plans. FightBattle hands
 * FitsThePlan and ValueOfTactic to the player, and calls ArrangeUnits itself once merging has
 * ended. ArrangeUnits first swaps stronger benched units for weaker fighting ones, then gives each
 * fighter, from the strongest down, the free cell that suits its class best.
 */
#include "Tactician.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/TrayManager.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/zones/TerrainType.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

// Of equally fit cells the first one looked at wins, so this order prefers the middle.
constexpr int kLanesFromMiddle[] = {2, 1, 3, 0, 4};

bool IsOurs(const UBase* unit) { return unit && unit->object->IsActive() && unit->IsBenchable && !unit->IsForeign; }

std::vector<UBase*> UnitsThatFight(bool fight) {
  std::vector<UBase*> units;
  for (UBase* unit : GameSpawn::Instance()->units)
    if (IsOurs(unit) && unit->isUsing == fight) units.push_back(unit);
  return units;
}

// One more rank outweighs up to 2.1 times the power: rank 2 with power 100 gives 441, rank 1 with
// power 200 only 420.
double Strength(const UBase* unit) {
  constexpr double kForEachRank = 2.1;
  return std::pow(kForEachRank, unit->Rank) * unit->data->GetPower();
}

BackgroundHitBox* CellOf(const UBase* unit) {
  return BoardController::Instance()->Cell(unit->hitboxBase->PositionX, unit->hitboxBase->PositionY);
}

void PutOn(BackgroundHitBox* cell, UBase* unit) {
  cell->SetOwner(unit->object);
  unit->SetUsing(true);
}

// Finds the cell while the fighter still stands on it. If no tray slot holds the benched unit,
// nothing changes.
void Exchange(UBase* benched, UBase* fighting) {
  BackgroundHitBox* cell = CellOf(fighting);
  for (TraySlotView* slot : TrayManager::Instance()->trays)
    if (slot->target == benched) {
      cell->UnEquip();
      slot->SetTarget(fighting);
      return PutOn(cell, benched);
    }
}

void LetTheStrongestFight() {
  // Each pass swaps one pair, and only for a strictly stronger unit, so equals do not change
  // places forever. The bound also ends the loop if Exchange finds no slot.
  for (int i = 0; i < Constant::MaxH * BoardController::MaxY; i++) {
    const auto benched = UnitsThatFight(false), fighting = UnitsThatFight(true);
    if (benched.empty() || fighting.empty()) return;
    UBase* strongest = *std::ranges::max_element(benched, {}, Strength);
    UBase* weakest = *std::ranges::min_element(fighting, {}, Strength);
    if (Strength(strongest) <= Strength(weakest)) return;
    Exchange(strongest, weakest);
  }
}

// How little a cell suits a unit of that row.
double Unfitness(const BackgroundHitBox& cell, int row) {
  constexpr double kForEachRow = 3, kBadTile = 6, kGoodTile = -4;
  const bool isGood = cell.terrainType == TerrainType::WindTile || cell.terrainType == TerrainType::IceTile;
  // Lower is better: a good tile one row off gives 3 - 4 = -1 and beats a plain cell in the right
  // row, while a bad tile costs as much as two rows.
  return std::abs(cell.PosX - row) * kForEachRow + (cell.CanGetTerrain() ? isGood ? kGoodTile : kBadTile : 0);
}

void Move(UBase* unit, BackgroundHitBox* to) {
  BackgroundHitBox* from = CellOf(unit);
  if (from == to) return;
  // Read before UnEquip, because this unit gets the mover's old cell in exchange.
  UBase* other = to->GetU();
  to->UnEquip();
  if (other) PutOn(from, other);
  else from->UnEquip();
  PutOn(to, unit);
}

}  // namespace

// What has been measured to help most.
int ValueOfTactic(int id) {
  constexpr int kFromTheBest[] = {34, 31, 29, 6, 11, 14, 0, 19, 20, 25, 9, 30, 10, 22, 37, 32, 17, 2, 5, 1};
  // The first id gives 20, the last 1, and an id that is not listed 0.
  return static_cast<int>(std::end(kFromTheBest) - std::ranges::find(kFromTheBest, id));
}

bool FitsThePlan(const CardView& recruit) {
  constexpr int kKinds = 4;
  CardCollectionData::Team team = GameRS::Ins()->Cards->CardUsable();
  // Cards of equal power keep their team order. The range below needs a team of at least kKinds
  // cards.
  std::ranges::stable_sort(team, std::greater{}, &CardData::GetPower);
  return std::find(team.begin(), team.begin() + kKinds, recruit.data) != team.begin() + kKinds;
}

// The strongest chooses first.
void ArrangeUnits() {
  LetTheStrongestFight();
  auto units = UnitsThatFight(true);
  std::ranges::sort(units, std::greater{}, Strength);
  // Cells chosen by stronger units, which a weaker one may not take from them.
  std::set<const BackgroundHitBox*> taken;
  for (UBase* unit : units) {
    BackgroundHitBox* best = nullptr;
    const int row = ConstantRS::Instance()->GetRow(unit->data->Cclass());
    for (int from = 0; from < Constant::MaxH; from++)
      for (int lane : kLanesFromMiddle) {
        BackgroundHitBox* cell = BoardController::Instance()->Cell(from, lane);
        // A unit's own cell counts as free too, so it may stay; cells of units that are not ours
        // do not.
        const bool isFree = cell->Empty() || IsOurs(cell->GetU());
        if (!isFree || cell->IsBlock() || taken.contains(cell)) continue;
        if (!best || Unfitness(*cell, row) < Unfitness(*best, row)) best = cell;
      }
    taken.insert(best);
    Move(unit, best);
  }
  InputController::Instance()->InputSuccess();
}
