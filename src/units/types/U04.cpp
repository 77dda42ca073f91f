/*
 * A striker's skill that hits the current target once, with a burst on its position, and then
 * stuns it; without a target nothing happens, not even the sound.
 */
#include "units/types/U04.h"

#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(U04Base, DroneCarrier)
FIELDS(U04Skill, UAttackComponent, damageLevel, timeStun, level5timeStun, effectAttack)

void U04Skill::Shot() {
  if (!uBase->Target) return;
  PlaySkillSound();
  ShowBurst(effectAttack, uBase->Target->object->Position());
  HitInfor hit;
  hit.SetInfo(SkillDamage(damageLevel), HitType::Skill);
  uBase->Damage(hit);
  // By default 1 second, or 2 at the highest ability.
  uBase->StunTarget(IsMaxSkill() ? level5timeStun : timeStun, StatusEffectType::Stun1);
}

}  // namespace Vastel
