/*
 * Sends jets across the board in straight lines, first down the target's lane and, from the second
 * level on, along its row. Both go through SetBulletInfo, where a tween carries the jet while a
 * chain of fades decides how long it lives: fade in, fade out, destroy.
 */
#include "units/types/U26.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "combat/shots/FrontBullet.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundItem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U26Skill, UAttackComponent, damageLevel, bulletSpeed, timeFadeIn, timeFadeOut, bulletPrefab, ring)

void U26Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U26Skill::Shot() {
  constexpr float kFlight = 1, kRowLater = 0.5f;  // seconds
  // The flight ends two cells below row 0, so the jet leaves the board instead of stopping on it.
  constexpr float kFirstRow = BoardController::MaxX - 1, kLastRow = -2;
  if (ring) ring->Play();
  if (!uBase->Target) return;
  PlaySkillSound();
  const int damage = SkillDamage(damageLevel);
  const float x = CellOf(uBase->Target)->Place().x;
  SetBulletInfo({x, kFirstRow * Constant::Cell}, {x, kLastRow * Constant::Cell}, kFlight, damage);
  if (skillLevel > 1) After(kRowLater, this, [this, damage] { CrossRow(damage); });
  uBase->ApplySynergy();
}

void U26Skill::CrossRow(int damage) {
  constexpr float kFlight = 0.5f;  // seconds
  // Half a second has passed since the cast: the target may be gone, or stand in another row, so
  // its cell is looked up anew.
  if (!uBase->Target) return;
  const float y = CellOf(uBase->Target)->Place().y;
  SetBulletInfo({-Constant::Cell, y}, {BoardController::MaxY * Constant::Cell, y}, kFlight, damage);
  if (soundItem) soundItem->PlaySoundSkill2();
}

void U26Skill::SetBulletInfo(Vec2 from, Vec2 to, float seconds, int damage) {
  constexpr float kSlowStart = 0.1f, kFaded = 0.5f;  // parts: of its speed, of its colour
  auto* jet = GameSpawn::Instance()->SpawnBullet<PierceFrontBullet>(bulletPrefab, from);
  if (!jet) return;
  jet->SetHitInfor(damage, uBase, HitType::Skill);
  jet->SetTarget(uBase->Target);
  Move(jet->object, to, seconds).With(Ease::Linear);
  jet->Shoot(bulletSpeed * kSlowStart, to - from, /*acceleration=*/0, BulletType::Undirected);

  // Holds copies of speed and time, so it needs nothing from the skill later. By default a jet
  // lives 0.1 + 0.9 = 1 second; the row jet's tween ends after 0.5, and from then on this speed
  // carries it.
  auto fadeOut = [jet, speed = bulletSpeed, time = timeFadeOut] {
    jet->speed = speed;
    Change(jet, &jet->sprite->color.a, kFaded, time).With(Ease::Linear).Then({jet, &BulletBase::Destroy});
  };
  // A reused jet may still have the half-faded colour it ended with.
  jet->SetAlpha(0);
  Change(jet, &jet->sprite->color.a, 1, timeFadeIn).With(Ease::Linear).Then({jet, fadeOut});
}

}  // namespace Vastel
