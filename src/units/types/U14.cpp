/*
 * Strikes and stuns one random enemy, then hits the cells around it with a part of that damage.
 * Everything happens within Shot; without an enemy there is not even a sound.
 */
#include "units/types/U14.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U14Skill, UAttackComponent, damageLevel, timeStun, percentDamageAround, percentDamageAroundLevel5, thunderEffect)

void U14Skill::OnCreate() { Pool::RegisterPool(thunderEffect, 3); }

void U14Skill::Shot() {
  const LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomEnemy(uBase->isFake);
  if (!victim) return;
  PlaySkillSound();
  ShowBurst(thunderEffect, victim->object->Position());
  // Looked up before the hit, because the victim may be gone after it while the sparks still need
  // its cell.
  const BackgroundHitBox* struck = CellOf(victim);
  HitInfor hit;
  hit.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
  victim->HitDam(hit);
  if (victim) victim->AddStatusEffect(StatusEffectType::Stun1, timeStun, /*deltaShot=*/1, /*value=*/1);

  const int64_t around = IsMaxSkill() ? percentDamageAroundLevel5 : percentDamageAround;
  // Two percentages are multiplied, hence the second division by 100. With 50 ability power, 200
  // percent and 40 around: 200 * 40 = 8000, which gives 4000 and then 40, and that is 40 percent
  // of the strike's 100. The 64-bit factor keeps the product from overflowing.
  hit.SetInfo(PercentOf(uBase->GetAp(), AtLevel(damageLevel) * around) / 100, uBase, HitType::Skill);
  for (BackgroundHitBox* cell : struck->Edge) cell->HitE(hit);
}

}  // namespace Vastel
