/*
 * Gives a boss two flame attacks: one bullet aimed at the current target, and a volley with one
 * falling bullet for each lane of the board. Both classes register their template with the pool in
 * OnCreate; a shot fills the spawned bullet with damage, owner and target, and is skipped when no
 * bullet comes back.
 */
#include "enemies/bosses/B10.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "combat/shots/FrontBullet.h"
#include "combat/shots/SinBullet.h"
#include "enemies/EBase.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(B10Attack, EAttackComponent, bulletPrefab)
FIELDS(B10Skill, EAttackComponent, bulletPrefab)

void B10Attack::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 3);
}

void B10Attack::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  SinBullet* flames = GameSpawn::Instance()->SpawnBullet<SinBullet>(bulletPrefab, firePoint->Position());
  if (!flames) return;
  flames->SetHitInfor(eBase->GetDamage(), eBase, HitType::BaseEnemy);
  flames->SetTarget(eBase->Target);
  // Measured from straight up to the line from the boss to its target.
  flames->object->SetRotation(SignedAngle({0, 1}, eBase->Target->object->Position() - eBase->object->Position()));
}

void B10Skill::OnCreate() {
  if (bulletPrefab) Pool::RegisterPool(bulletPrefab, 3);
}

void B10Skill::Shot() {
  constexpr int kRow = 9, kMiddle = BoardController::MaxY / 2;
  for (int lane = 0; lane < BoardController::MaxY; lane++) {
    // Lanes further from the middle start higher, so at equal speed their flames arrive later: two
    // lanes out means a start two cells up.
    float higher = static_cast<float>(std::abs(lane - kMiddle)) * Constant::Cell;
    SpawnBulet(BoardController::Instance()->Cell(kRow, lane)->Place() + Vec2{0, higher});
  }
}

void B10Skill::SpawnBulet(Vec2 from) {
  FrontBullet* flame = GameSpawn::Instance()->SpawnBullet<FrontBullet>(bulletPrefab, from);
  if (!flame) return;
  flame->SetHitInfor(eBase->GetAp(), eBase, HitType::Skill);
  flame->SetTarget(eBase->Target);
  flame->Shoot(eBase->Stat->GetBulletSpeed(), {0, -1}, 0, BulletType::Undirected);
  PlaySkillSound();
}

}  // namespace Vastel
