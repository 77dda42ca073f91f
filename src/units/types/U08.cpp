/*
 * A skill that leaves a damaging field on a cell. The skill picks the cell when its clip starts
 * and, at the shot, takes a field from the pool and hands it the level, times, place and hit. From
 * then on the field runs on its own, ticking until its time or the fight is over, and returns
 * itself to the pool.
 */
#include "units/types/U08.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundItem.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(U08Base, UBase)
FIELDS(U08SkillAdapter, Component, effect, effectlv3, effectlv5, soundSource)
FIELDS(U08Skill, UAttackComponent, damageLevel, duration, level3Duration, deltaShot, adapter)

namespace {
constexpr int kLongLevel = 2, kWideLevel = 4;  // of the ability
}

// ---- U08SkillAdapter

void U08SkillAdapter::Initialize() {
  // A copy from the pool may still show the look of its last use. All are switched off here, so
  // this must run before Apply switches one on.
  for (SceneObject* look : {effect.get(), effectlv3.get(), effectlv5.get()})
    if (look) look->SetActive(false);
  if (soundSource) soundSource->StopSound();
}

void U08SkillAdapter::Apply(int skillLevel, float duration, float seconds, int row, int lane, const HitInfor& hit) {
  hitInfo = hit;
  deltaShot = seconds;
  posX = row;
  posY = lane;
  level = skillLevel;
  durationCd.StartCd(duration);
  // Levels 0 and 1 show the first look, 2 and 3 the second, 4 and above the third.
  if (SceneObject* look = level >= kWideLevel ? effectlv5 : level >= kLongLevel ? effectlv3 : effect)
    look->SetActive(true);
}

void U08SkillAdapter::EachFrame() {
  durationCd.Cd();
  // Tested before the tick, so a field whose time is over deals no last hit. After the recycling
  // this copy may serve another field, hence the return.
  if (durationCd.IsOut() || !GameManager::Instance()->IsCombating) {
    if (soundSource) soundSource->StopSound();
    return Pool::Recycle(this);
  }
  deltaCd.Cd();
  // Ticks fall on frames, so the gaps are deltaShot or slightly more: a field of 2 seconds with
  // 0.3 between ticks gets about 7.
  if (deltaCd.IsCd()) return;
  deltaCd.StartCd(deltaShot);
  if (soundSource) soundSource->PlaySkill();
  Tick();
}

void U08SkillAdapter::Tick() {
  const BoardController& board = *BoardController::Instance();
  BackgroundHitBox* middle = board.Cell(posX, posY);
  middle->HitE(hitInfo);
  if (level < kWideLevel) {
    for (BackgroundHitBox* cell : middle->Edge) cell->HitE(hitInfo);
    return;
  }
  // The middle is hit twice; the last row lies beyond its reach.
  constexpr int kReach = 2, kLastRow = 9, kLastLane = 4;
  // Cut off at the edges of the board, so that no cell outside it is asked for. Around row 1, lane
  // 4 it covers rows 0 to 3 and lanes 2 to 4, which makes 12 cells.
  for (int row = std::max(posX - kReach, 0); row <= std::min(posX + kReach, kLastRow); row++)
    for (int lane = std::max(posY - kReach, 0); lane <= std::min(posY + kReach, kLastLane); lane++)
      board.Cell(row, lane)->HitE(hitInfo);
}

// ---- U08Skill

void U08Skill::OnCreate() { Pool::RegisterPool(adapter, 3); }

// Remembers the cell now, so the field appears there even if the target walks off or dies before
// the shot. Without a target it is the unit's own cell.
void U08Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  const CharacterHitBox& aimedAt = uBase->Target ? *uBase->Target->hitboxBase : *uBase->Hit;
  posX = aimedAt.PositionX;
  posY = aimedAt.PositionY;
}

void U08Skill::Shot() {
  if (adapter) MakeField();
  uBase->ApplySynergy();
}

void U08Skill::MakeField() {
  HitInfor hit;
  // The field keeps its own copy of this hit, so later changes to the unit's ability power do not
  // alter its ticks.
  hit.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
  U08SkillAdapter* field = Pool::Spawn(adapter, BoardController::Instance()->Cell(posX, posY)->Place());
  field->Initialize();
  field->Apply(skillLevel, skillLevel < kLongLevel ? duration : level3Duration, deltaShot, posX, posY, hit);
}

}  // namespace Vastel
