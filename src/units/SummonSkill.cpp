/*
 * Works out a summoned fighter's attack and HP from its unit's.
 */
#include "units/SummonSkill.h"

#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(SummonSkill, UAttackComponent, damageBase, hpBase, damageMoreLevel, hpMoreLevel, spawnEffect)

int SummonSkill::ChildAttack() const {
  // With damageBase 30 and a damage of 200 the first share is 60; the skill's share comes on top.
  return PercentOf(uBase->GetDamage(), damageBase) + SkillDamage(damageMoreLevel);
}
int SummonSkill::ChildHp() const { return PercentOf(uBase->Stat->GetMaxHp(), hpBase) + SkillDamage(hpMoreLevel); }

void SummonSkill::ShowCall() {
  if (spawnEffect) spawnEffect->Play();
}

}  // namespace Vastel
