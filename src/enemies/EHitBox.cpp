/*
 * Decides what a hit does to an enemy. A hit passes the head shot, the shield and the evasion in
 * that order, and what is left gets its crit roll, changes the HP and sets off the follow-ups.
 * Damage is negative from Suffer onwards, because it is passed on as a change of HP.
 */
#include "enemies/EHitBox.h"

#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/fighter/CharacterBase.h"
#include "data/GameRS.h"
#include "enemies/EAttack.h"
#include "enemies/EBase.h"
#include "enemies/EHealth.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(EHitBox, CharacterHitBox)

void EHitBox::Preload() {
  CharacterHitBox::Preload();
  eBase = static_cast<EBase*>(character);
}

void EHitBox::TakeHit(const HitInfor& hit, Vec2) {
  if (eBase->IsDied || HeadShot(hit)) return;
  if ((!eBase->isDummy && Shield(hit)) || Evasion(hit)) return;
  Suffer(hit);
}

void EHitBox::Suffer(const HitInfor& hit) {
  HitType type = hit.HitType;
  int damage = GetCritValue(-hit.Damage(), hit, type);
  eBase->Health->ChangeHp(damage, type);
  InvokeOnHitDamage(damage, hit, type);
}

// A sniper's skill may end a fighter at once, bosses excepted.
bool EHitBox::HeadShot(const HitInfor& hit) {
  if (eBase->IsBoss || hit.HitType != HitType::Skill || !hit.causer || !hit.causer->HeadShotable()) return false;
  // The rolls 0 to 9 go through, about one in ten.
  if (RandomHelper::Range(0, 100) > 9) return false;
  // Read before the HP changes, as a death may take the enemy off its place.
  Vec2 position = object->Position();
  // Takes five times the HP it has left: at 200 the change is -1000.
  eBase->Health->ChangeHp(PercentOf(eBase->Health->currentHp, -500), hit.HitType);
  GameRS::Ins()->Collection->sniper.PlayHeadShotEffect(position);
  // Suffer is skipped after a head shot, so the hooks of a last hit have to be called here.
  OnLastHit(hit);
  return true;
}

// Damage of -40 that crits to -80 heals the causer by 80, if the tech core grants it. As `type`
// becomes Crit, a normal hit that crits gives the enemy no MP in InvokeOnHitDamage.
int EHitBox::GetCritValue(int damage, const HitInfor& hit, HitType& type) {
  if (!hit.Critable()) return damage;
  type = HitType::Crit;
  damage = hit.GetCritDamage(damage);
  if (TechCoreSystem::Initialized() && TechCoreSystem::Instance()->healWhenCrit >= 1 && hit.causer)
    hit.causer->healthBase->ChangeHp(-damage, HitType::Heal);
  return damage;
}

// The hit may have killed it: only its callbacks and the hooks of a last hit still follow then.
void EHitBox::InvokeOnHitDamage(int damage, const HitInfor& hit, HitType type) {
  if (damage < 0) onHitDamage(damage);
  if (eBase->Health->currentHp <= 0) OnLastHit(hit);
  if (eBase->IsDied) return;
  ForceEffectHit();
  if (type == HitType::Normal) eBase->Attack->AddMp();
}

void EHitBox::OnLastHit(const HitInfor& hit) {
  TacticSystem::Instance()->InvokeLastHit(hit.causer);
  GameRS::Ins()->Collection->ranger.InvokeLastHit(hit.causer);
}

}  // namespace Vastel
