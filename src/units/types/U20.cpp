/*
 * Strikes the target once, then raises the barrier and, with the highest ability, blocks the next
 * hit. Without a target none of it happens, the barrier included.
 */
#include "units/types/U20.h"

#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U20Base, UBase)
FIELDS(U20Skill, BarrierSkill, damageLevel, effectAttack)

void U20Skill::Shot() {
  if (!uBase->HasTarget()) return;
  PlaySkillSound();
  ShowBurst(effectAttack, uBase->Target->object->Position());
  HitInfor hit;
  hit.SetInfo(SkillDamage(damageLevel), HitType::Skill);
  uBase->Damage(hit);
  RaiseBarrier();
  if (IsMaxSkill()) BlockNextHit();
}

}  // namespace Vastel
