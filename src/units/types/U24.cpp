/*
 * Bombs a cell through a chain of delayed steps that hand on an Order by value. Warn marks the
 * cell, Nuke drops the bomb, and its landing runs PlayAttack or, for the wide bomb,
 * PlayIsMaxSkillAttack; PlayAttack may send the order back to Warn for a second bomb.
 * OnStartPlayAnim has to run before Shot, because it picks the cell. Since the fight can end
 * during a delay, the steps check for that again.
 */
#include "units/types/U24.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/shots/TweenBullets.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U24Skill, UAttackComponent, damageLevel, dameRocket2, timedDelay1, timedDelay2, rocketDropTime, bullet, bullet1,
       effectNuke, effectNuke2, eWarning, eWarning2)

void U24Skill::OnCreate() {
  Pool::RegisterPool(bullet, 3);
  Pool::RegisterPool(bullet1, 3);
}

void U24Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  // The cell is fixed as the animation starts, so an enemy that walks on is not followed. Without
  // an enemy the unit's own cell is taken.
  const CharacterBase* victim = GameSpawn::Instance()->GetRandomEnemy(uBase->isFake);
  const BackgroundHitBox* cell = CellOf(victim ? victim : uBase);
  posX = cell->PosX;
  posY = cell->PosY;
}

void U24Skill::Shot() {
  constexpr int kOutOfSight = 10;  // rows
  PlaySkillSound();
  // The fall is taken off the delay so that the blast comes on time: 2 - 0.3 = 1.7 seconds until
  // the drop, then 0.3 of falling.
  Warn({posX, posY, kBombs}, timedDelay1 - rocketDropTime);
  DropBullet* flare = Pool::Spawn(bullet1, uBase->object->Position());
  flare->Shoot(static_cast<float>(posX + kOutOfSight) * Constant::Cell, rocketDropTime, {});
}

void U24Skill::Warn(Order order, float dropsIn) {
  if (!GameManager::Instance()->IsCombating) return;
  Pool::Spawn(IsWide(order) ? eWarning2 : eWarning, Aim(order)->Place())->PlaynDied(timedDelay1);
  After(dropsIn, this, [this, order] { Nuke(order); });
}

void U24Skill::Nuke(Order order) {
  if (GameManager::Instance()->WaveEnding || !GameManager::Instance()->IsCombating) return;
  const bool first = order.countBome == kBombs;
  const int damage = first ? SkillDamage(damageLevel) : PercentOf(uBase->GetAp(), dameRocket2);
  // The fall takes rocketDropTime from either height, so a bomb from 14 comes down faster than one
  // from 10.
  const float height = first || IsWide(order) ? 14 : 10;
  const Vec2 place = Aim(order)->Place();
  auto land = [this, order, damage] {
    if (IsWide(order)) PlayIsMaxSkillAttack(order, damage);
    else PlayAttack(order, damage);
  };
  Pool::Spawn(bullet, place + Vec2{0, height})->Shoot(place.y, rocketDropTime, {this, land});
}

void U24Skill::PlayAttack(Order order, int damage) {
  constexpr float kSeen = 3, kSooner = 0.3f;  // seconds
  PlayEndSkillSound();
  if (!GameManager::Instance()->IsCombating) return;
  BackgroundHitBox* middle = Aim(order);
  Pool::Spawn(effectNuke, middle->Place())->PlaynDied(kSeen);
  Blast(middle, damage);
  for (BackgroundHitBox* cell : middle->Edge) Blast(cell, damage);
  // The count falls in this step's own copy: the first bomb turns 2 into 1 and orders another, the
  // second reaches 0 and stops. At the highest ability the next blast comes 0.3 + (4 - 0.3 - 0.3)
  // + 0.3 = 4 seconds after this one; below it the longer pause makes that 4.2.
  if (skillLevel > 1 && --order.countBome > 0)
    After(IsMaxSkill() ? 0.3f : 0.5f, this, [this, order] { Warn(order, timedDelay2 - rocketDropTime - kSooner); });
  uBase->ApplySynergy();
}

// The last row lies beyond its reach.
void U24Skill::PlayIsMaxSkillAttack(Order order, int damage) {
  constexpr float kSeen = 2;  // seconds
  constexpr int kReach = 2, kLastRow = 9, kLastLane = 4;
  if (!GameManager::Instance()->IsCombating) return;
  Pool::Spawn(effectNuke2, Aim(order)->Place())->PlaynDied(kSeen);
  // Up to five by five cells, cut off at the board's edges: aimed at row 8 and lane 0, it covers
  // rows 6 to 9 and lanes 0 to 2.
  for (int row = std::max(order.posX - kReach, 0); row <= std::min(order.posX + kReach, kLastRow); row++)
    for (int lane = std::max(order.posY - kReach, 0); lane <= std::min(order.posY + kReach, kLastLane); lane++)
      Blast(BoardController::Instance()->Cell(row, lane), damage);
}

void U24Skill::Blast(BackgroundHitBox* cell, int damage) {
  HitInfor hit;
  hit.SetInfo(damage, HitType::Skill);
  // An empty cell gives null and is passed over.
  if (CharacterBase* victim = cell->GetE(uBase->isFake)) victim->HitDam(hit);
}

BackgroundHitBox* U24Skill::Aim(Order order) { return BoardController::Instance()->Cell(order.posX, order.posY); }

}  // namespace Vastel
