/*
 * Three ranged attacks: a thrown stone and a bullet that both strike around a cell, and a burst of
 * quills. Where a shot lands later than it is fired, the cell is noted at the start, so the blow
 * falls there even if the target has moved on.
 */
#include "enemies/types/E12.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/shots/FrontBullet.h"
#include "combat/shots/TweenBullets.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(E12Skill, EThrowSkill)
FIELDS(M3E12AttackBase, ESkillAttackBase, attackCount, offset)
FIELDS(E_8_12Skill, ESkillAttackBase, effect)

// Without anyone to throw at, it keeps the skill for its next attack.
void E12Skill::Shot() {
  PlaySkillSound();
  LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomUnitUsing(eBase->isFake);
  if (!victim) {
    EndAttack();
    return SetToSkill(true);
  }
  SetHitInfo();
  const int row = victim->hitboxBase->PositionX, lane = victim->hitboxBase->PositionY;
  auto land = [this, victim, row, lane] {
    // If the victim is gone by the time the stone lands, nobody around the cell is hit either.
    if (victim) HitAround(row, lane, hit);
  };
  TakeBullet()->Shot(victim->object, 0.5f, {this, land});
}

void M3E12AttackBase::Shot() { Start(IEShot()); }

Routine M3E12AttackBase::IEShot() {
  if (!eBase->HasTarget()) co_return;
  const int shot = Part(percentDamage, eBase->GetDamage());
  // Held apart from eBase->Target, so that the whole burst keeps to one victim even if the enemy
  // turns to another.
  const LifeRef<CharacterBase> victim = eBase->Target;
  for (int i = 0; i < attackCount && victim; i++) {
    PlayAttackSound();
    if (FrontBullet* quill = ShootAtTarget(bulletPrefab, shot, HitType::Normal)) {
      // With the default offset the first quill is shifted by -0.2 and the second and third by
      // 0.2; they leave at 0, 0.2 and 0.4 seconds.
      quill->ChangeSpritePosition(i == 0 ? -offset : offset);
      quill->SetTarget(victim);
    }
    co_await Wait(0.2f);
  }
}

void E_8_12Skill::Shot() {
  PlaySkillSound();
  if (!eBase->Target) return;
  target = eBase->Target;
  oriX = target->hitboxBase->PositionX;
  oriY = target->hitboxBase->PositionY;
  damage = Part(percentDamage, eBase->GetAp());
  // The splash hangs on the bullet's end, so without a bullet there is none.
  if (FrontBullet* bullet = ShootAtTarget(bulletPrefab, damage, type))
    bullet->AddOnDestroy({this, &E_8_12Skill::PlayEffect});
}

void E_8_12Skill::PlayEffect() {
  // The effect is shown even when the target is gone; only the damage below needs it.
  if (effect) Pool::Spawn(effect, BoardController::Instance()->Cell(oriX, oriY)->Place())->PlaynDied(2);
  if (!target) return;
  hitInfor.SetInfo(damage, eBase, type);
  HitAround(oriX, oriY, hitInfor);
}

}  // namespace Vastel
