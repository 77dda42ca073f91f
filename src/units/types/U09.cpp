/*
 * A medic's skill that lobs a cure to the friend with the least HP and heals on landing, not at
 * the throw. Amounts pass through MedicHeal, so the medic talent doubles them.
 */
#include "units/types/U09.h"

#include "battle/flow/GameSpawn.h"
#include "combat/effects/UEffect.h"
#include "combat/shots/TweenBullets.h"
#include "engine/content/Fields.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UHitBox.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U09Skill, UAttackComponent, healLevel, flyTime, bulletPrefab)

void U09Skill::OnCreate() { Pool::RegisterPool(bulletPrefab, 3); }

void U09Skill::Shot() {
  // The medic's own share comes at once and before the patient is chosen. If the medic then turns
  // out to be the patient, it is healed twice.
  if (IsMaxSkill()) uBase->Health->ChangeHp(UnitSigns::MedicHeal(SkillDamage(healLevel)), HitType::Heal);
  LifeRef<CharacterBase> patient = GameSpawn::Instance()->GetUnitUsingHpLeast(uBase->isFake);
  if (!patient) patient = uBase;
  const Ref<ParabolBullet> bullet = Pool::Spawn(bulletPrefab, firePoint->Position());
  bullet->Shot(patient->object, flyTime, {this, [this, patient] { Heal(patient); }});
  uBase->ApplySynergy();
}

// Worked out on landing, with the ability power of that moment. A patient lost during the flight
// gets nothing, and no sound is played.
void U09Skill::Heal(CharacterBase* patient) {
  if (!patient) return;
  patient->healthBase->ChangeHp(UnitSigns::MedicHeal(SkillDamage(healLevel)), HitType::Heal);
  if (UEffect* looks = patient->hitboxBase->eefect) looks->WhiteEffect(UEffectColor::Green);
  PlaySkillSound();
}

}  // namespace Vastel
