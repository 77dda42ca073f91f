/*
 * Deals several punches in one attack, and casts a shield on the unit and, at the highest ability,
 * on a friend. Both shields go through Protect, the friend's once the thrown one has landed.
 */
#include "units/types/U28.h"

#include "battle/flow/GameSpawn.h"
#include "combat/fighter/ShieldManager.h"
#include "combat/shots/BulletBase.h"
#include "combat/shots/TweenBullets.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(U28AttackBase, UAttackBaseNonBullet, p1, p2, attackCount)
FIELDS(U28Skill, UAttackComponent, shieldTurn, HealHp, bullet)

void U28AttackBase::TakeHit() {
  for (int i = 0; i < attackCount; i++) Start(Punch(i));
}

Routine U28AttackBase::Punch(int index) {
  constexpr int kPunchesASecond = 5;
  // Whole division on purpose: punches 0 to 4 land at once, 5 to 9 a second later.
  const int seconds = index / kPunchesASecond;
  co_await Wait(static_cast<float>(seconds));
  if (uBase->Target) ShowBurst(index == 0 ? p1 : p2, uBase->Target->object->Position());
  uBase->Damage(hit);
}

void U28Skill::OnCreate() { Pool::RegisterPool(bullet, 3); }

void U28Skill::Shot() {
  PlaySkillSound();
  Protect(uBase);
  if (IsMaxSkill()) AttackOnMaxLevel();
  uBase->ApplySynergy();
}

void U28Skill::AttackOnMaxLevel() {
  constexpr float kFlight = 1;  // seconds
  // Null if there is no friend or it is not a UBase. The friend may vanish during the flight,
  // hence a LifeRef, which Protect checks on landing.
  const LifeRef<UBase> ally =
      dynamic_cast<UBase*>(GameSpawn::Instance()->GetUnitUsingConnectable(uBase, /*isFake=*/false));
  if (!ally) return;
  const Vec2 from = firePoint->Position();
  DropBullet* thrown = Pool::Spawn(bullet, from, SignedAngle({0, 1}, from - ally->object->Position()));
  thrown->Shot2(ally->Hit->PositionX, ally->Hit->PositionY, kFlight, {this, [this, ally] { Protect(ally); }});
}

// One that arrives after the fight is lost.
void U28Skill::Protect(UBase* unit) {
  // The heal comes from the caster's power and level, for a friend's shield too, and is worked out
  // when the shield goes on.
  if (unit && unit->IsActivated) unit->Shield->TurnOnConnect(AtLevel(shieldTurn), unit, SkillDamage(HealHp));
}

}  // namespace Vastel
