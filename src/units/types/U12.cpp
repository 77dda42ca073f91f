/*
 * Strikes one random enemy three times, and draws the beam of the plain attack between the fire
 * point and the target. Shot only starts Lightning, which picks its victim once and waits after
 * each strike; Dazzle comes after the last wait. The beam gets the same Init when it is set up and
 * whenever an attack ends.
 */
#include "units/types/U12.h"

#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(U12Base, DroneCarrier)
FIELDS(U12AttackBase, UAttackBaseNonBullet, effect)
FIELDS(U12Skill, UAttackComponent, damageLevel, evasion, thunderEffect)

void U12AttackBase::Initialize() {
  UAttackBaseNonBullet::Initialize();
  if (effect) effect->Init();
}

void U12AttackBase::PlayEffect() {
  UAttackBaseNonBullet::PlayEffect();
  constexpr float kSeconds = 0.2f;
  if (effect) effect->SetTarget(firePoint->Position(), uBase->Target->object->Position(), kSeconds);
}

void U12AttackBase::EndAttack() {
  if (effect) effect->Init();
  UAttackBaseNonBullet::EndAttack();
}

void U12Skill::OnCreate() { Pool::RegisterPool(thunderEffect, 3); }
void U12Skill::Shot() { Start(Lightning()); }

// The lightning goes on where its victim fell.
Routine U12Skill::Lightning() {
  constexpr int kStrikes = 3;
  const LifeRef<CharacterBase> victim = GameSpawn::Instance()->GetRandomEnemy(uBase->isFake);
  if (!victim) co_return;
  Vec2 place;
  HitInfor hit;
  for (int i = 0; i < kStrikes; i++) {
    // Read before the hit, since the victim may be gone after it and the next burst still needs a
    // place.
    if (victim) place = victim->object->Position();
    PlaySkillSound();
    ShowBurst(thunderEffect, place);
    // Worked out anew for each strike, so a change of ability power between two strikes counts.
    hit.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
    if (victim) victim->HitDam(hit);
    co_await Wait(0.2f);
  }
  // Comes about 0.6 seconds after the first strike, and only for a victim that outlived all three.
  if (victim && IsMaxSkill()) Dazzle(victim);
}

void U12Skill::Dazzle(CharacterBase* victim) {
  constexpr float kSeconds = 3;
  // One modifier serves all victims; adding and removing must use this same object.
  if (!less) less = StatModifier::Make(evasion, StatModType::PercentAdd);
  victim->statBase->evasion.AddModifier(less);
  After(kSeconds, victim, {this, [this, victim] { victim->statBase->evasion.RemoveModifier(less); }});
}

}  // namespace Vastel
