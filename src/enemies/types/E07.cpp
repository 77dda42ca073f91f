/*
 * Holds several ranged attacks and their effects. The longest, E_9_7Skill, sends down three
 * bullets: Shot starts a routine, each step picks a random unit, and PlayAttack deals the damage
 * when the bullet arrives. Its single hit member is refilled at each throw, and a landing bullet
 * uses whatever it holds by then.
 */
#include "enemies/types/E07.h"

#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/shots/FrontBullet.h"
#include "combat/shots/TweenBullets.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(E07Skill, ESkillAttackBase)
FIELDS(E_6_7Skill, EAttackNonBullet, effectSlash)
FIELDS(E_9_7Attack, ESkillAttackBase, attackEffect)
FIELDS(E_9_7Skill, EAttackComponent, bullet, particalDrop, rocketDropTime, percentDamage)

void E07Skill::Shot() {
  constexpr Vec2 kAbove{0, 5};
  if (!eBase->HasTarget()) return;
  ShootAtTarget(bulletPrefab, Part(percentDamage, eBase->GetAp()), type, eBase->Target->object->Position() + kAbove);
  PlaySkillSound();
}

// Call it only while eBase has a target.
void E_6_7Skill::PlayEffect() { ShowBurst(effectSlash, eBase->Target->object->Position()); }

void E_9_7Attack::Shot() {
  if (attackEffect && eBase->HasTarget()) {
    attackEffect->object->SetPosition(eBase->Target->object->Position());
    attackEffect->Play();
  }
  ESkillAttackBase::Shot();
}

void E_9_7Skill::OnCreate() {
  if (bullet) Pool::RegisterPool(bullet, 3);
}

void E_9_7Skill::Shot() {
  if (eBase->HasTarget()) Start(StartDropIce());
}

Routine E_9_7Skill::StartDropIce() {
  constexpr int kDrops = 3;
  for (int i = 0; i < kDrops; i++) {
    // The drops start at 0, 0.1 and 0.2 seconds; with a fall of 0.5 seconds they land at 0.5, 0.6
    // and 0.7.
    if (i > 0) co_await Wait(0.1f);
    DropOnAnyone();
  }
}

void E_9_7Skill::DropOnAnyone() {
  constexpr Vec2 kAbove{0, 8};
  LifeRef<CharacterBase> unit = GameSpawn::Instance()->GetRandomUnitUsing();
  if (!unit) return;
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), nullptr, HitType::SkillEnemy);
  Vec2 place = unit->object->Position();
  ShowBurst(particalDrop, place);
  DropBullet* drop = Pool::Spawn(bullet, place + kAbove, 180);
  // The bullet falls to the height the unit had at the throw, but the damage goes to the unit even
  // if it has moved since.
  drop->Shoot(place.y, rocketDropTime, {this, [this, unit] { PlayAttack(unit); }});
  PlaySkillSound();
}

void E_9_7Skill::PlayAttack(CharacterBase* unit) {
  if (!unit || unit->IsDied) return;
  ShowBurst(particalDrop, unit->object->Position());
  unit->HitDam(hit);
}

}  // namespace Vastel
