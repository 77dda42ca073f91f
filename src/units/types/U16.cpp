/*
 * Gives a called child its numbers, heals it and takes it out of the battle when it dies; its
 * skill hurts and stuns around its own cell. SetData ends in Revive, which the summoner also calls
 * alone for a child that still lives.
 */
#include "units/types/U16.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(U16ChildBase, UBase)
FIELDS(U16Skill, UAttackComponent, damageLevel, timeStun, timeStunLevel5, effect)

void U16ChildBase::SetData(int attack, int hp) {
  Stat->maxHp.SetBaseValue(hp, /*reset=*/true);
  Stat->atk.SetBaseValue(attack, /*reset=*/true);
  // Last, so that health is filled up to the new maximum.
  Revive();
}

void U16ChildBase::Revive() {
  SetUsing(true);
  Health->ForceInit();
  HpBar->Initialize(Rank);
}

void U16ChildBase::Died() {
  if (IsDied) return;
  // Goes past UBase straight to CharacterBase; the removal below takes the place of what a unit
  // would otherwise do.
  CharacterBase::Died();
  GameSpawn::Instance()->RemoveUnit(this, /*deploy=*/false);
}

void U16Skill::Shot() {
  PlaySkillSound();
  if (effect) effect->Play();
  HitInfor hit;
  hit.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
  for (BackgroundHitBox* cell : CellOf(uBase)->Edge) cell->HitEStun(hit, IsMaxSkill() ? timeStunLevel5 : timeStun);
}

}  // namespace Vastel
