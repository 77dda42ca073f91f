/*
 * Finds, frees and fills cells for skills that move or summon fighters, and picks a unit other
 * than a given one. A cell's owner marks it as taken, so these helpers keep it in step with who
 * stands there.
 */
#include "enemies/Places.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/MoveBase.h"
#include "enemies/EBase.h"
#include "framework/core/RandomHelper.h"
#include "units/UBase.h"

namespace Vastel {

BackgroundHitBox* Places::Of(const CharacterBase* fighter) {
  return BoardController::Instance()->Cell(fighter->hitboxBase->PositionX, fighter->hitboxBase->PositionY);
}

BackgroundHitBox* Places::FreeBeside(const CharacterBase* fighter) {
  const CharacterHitBox& place = *fighter->hitboxBase;
  return BoardController::Instance()->GetFreePosAroundTarget(place.PositionX, place.PositionY);
}

BackgroundHitBox* Places::FirstBeside(const CharacterBase* fighter) {
  for (BackgroundHitBox* cell : Of(fighter)->Edge)
    if (cell->Empty()) return cell;
  return nullptr;
}

// The step is ended first. The cell is cleared only if it still belongs to this fighter, so
// another's claim is left alone.
void Places::Leave(CharacterBase* fighter) {
  fighter->moveBase->KillMove();
  if (BackgroundHitBox* cell = Of(fighter); cell->owner == fighter->object) cell->SetOwner(nullptr);
}

EBase* Places::Summon(EBase* prefab, BackgroundHitBox* cell) {
  const GameManager& battle = *GameManager::Instance();
  if (!cell || !battle.IsCombating || battle.WaveEnding) return nullptr;
  EBase* enemy = GameSpawn::Instance()->SpawnEnemy(prefab, cell->Place());
  if (!enemy) return nullptr;
  // Claimed at once, so that the next search for a free cell in the same frame passes over this
  // one.
  cell->SetOwner(enemy->object);
  enemy->Appear(cell->Place().y);
  return enemy;
}

// Each other unit has the same chance. With three others and a skip of 1, the first lowers skip to
// 0 and the second is returned; units that do not qualify leave skip alone. With no others, the
// only unit that can still match is `than` itself, and without it the answer is null.
CharacterBase* Places::AnotherUnit(const CharacterBase* than) {
  const auto& units = GameSpawn::Instance()->units;
  auto fights = [](const UBase* unit) { return unit && unit->Fights() && !unit->IsNoninteractive; };
  auto other = [&](const UBase* unit) { return fights(unit) && unit != than; };
  const int others = static_cast<int>(std::count_if(units.begin(), units.end(), other));
  int skip = others > 1 ? RandomHelper::Range(0, others) : 0;
  for (UBase* unit : units)
    if (others == 0 ? fights(unit) : other(unit) && skip-- == 0) return unit;
  return nullptr;
}

}  // namespace Vastel
