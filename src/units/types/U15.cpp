/*
 * Calls children to the unit's side and keeps them in u16s, one slot for each. Every Shot walks
 * the slots, reviving the living and spawning into the empty ones. Unbinding takes the children
 * out of the battle and drops the slots.
 */
#include "units/types/U15.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"
#include "units/UHitBox.h"
#include "units/types/U16.h"

namespace Vastel {

FIELDS(U15Base, UBase)
FIELDS(U15Skill, SummonSkill, childPrefab, numberChild, numberChildLevel5)

void U15Skill::Preload() { Pool::RegisterPool(childPrefab, 2); }

void U15Skill::Shot() {
  PlaySkillSound();
  // Sized only while empty, so the ability at the first call sets the number until Unbinding
  // clears it.
  if (u16s.empty()) u16s.resize(IsMaxSkill() ? numberChildLevel5 : numberChild);
  for (LifeRef<U16ChildBase>& child : u16s) {
    if (child) child->Revive();
    else child = SpawnChild();
  }
}

U16ChildBase* U15Skill::SpawnChild() {
  ShowCall();
  BackgroundHitBox* cell =
      BoardController::Instance()->GetFreePosAroundTarget(uBase->Hit->PositionX, uBase->Hit->PositionY);
  // The slot stays empty and the next Shot tries it again.
  if (!cell) return nullptr;
  auto* child = GameSpawn::Instance()->SpawnUnit<U16ChildBase>(childPrefab, uBase->object->Position());
  if (!child) return nullptr;
  // Taken before the next child looks for a free cell, so that two do not get the same one.
  cell->SetOwner(child->object, /*force=*/true);
  // Must come before SetData, whose Revive hands the rank to the health bar.
  child->SetRank(uBase->Rank);
  child->SetData(ChildAttack(), ChildHp());
  child->Active();
  return child;
}

void U15Skill::Unbinding() {
  SummonSkill::Unbinding();
  for (U16ChildBase* child : u16s)
    if (child) GameSpawn::Instance()->RemoveUnit(child, /*deploy=*/false);
  u16s.clear();
}

}  // namespace Vastel
