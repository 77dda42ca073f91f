/*
 * Takes a hit through shield, evasion and the sharing with an ally before it reaches the health,
 * and keeps the threads that link two units. The owner of a thread notes the other end in fed_;
 * the fed unit notes the owner in Ally, gets the bonuses and hands over part of its damage.
 * Cutting a thread at one end cuts it at the other too.
 */
#include "units/UHitBox.h"

#include "combat/effects/TextShowupManager.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(UHitBox, CharacterHitBox)

void UHitBox::Preload() {
  CharacterHitBox::Preload();
  uBase = static_cast<UBase*>(character);
}

void UHitBox::TakeHit(const HitInfor& hit, Vec2) {
  // The order counts: a hit that the shield takes is not tested for evasion any more.
  if (uBase->IsDied || Shield(hit) || Evasion(hit)) return;
  HitType type = hit.HitType;
  int damage = CalculateInfluenceOfFactors(-hit.Damage(), hit);
  uBase->Health->ChangeHp(damage, type);
  InvokeOnHitDamage(damage, type);
}

bool UHitBox::AlwaysArrives(HitType type) const {
  return type == HitType::SkillEnemy || CharacterHitBox::AlwaysArrives(type);
}

// A linked ally hands over three tenths of its damage to the one who linked it.
int UHitBox::CalculateInfluenceOfFactors(int damage, const HitInfor& hit) {
  // Damage is negative here and healing positive, so healing is not shared. A hit of -100 gives
  // shared = 30: the ally is hit for 30, and -70 remains for this unit.
  if (!connecting || !Ally || damage >= 0) return damage;
  int shared = static_cast<int>(static_cast<float>(damage) * -0.3f);
  ShareDamageReceived(shared, hit);
  return damage + shared;
}

void UHitBox::ShareDamageReceived(int reduceDamage, const HitInfor& hit) {
  if (!Ally || !hit.causer) return;
  SupportHitInfor.SetInfo(reduceDamage, hit.causer, hit.HitType);
  Ally->HitDam(SupportHitInfor);
}

// Listeners hear of a deadly blow too, but the hit effect and the mana are only for a unit that
// survived it.
void UHitBox::InvokeOnHitDamage(int damage, HitType type) {
  if (damage < 0) onHitDamage(damage);
  if (uBase->IsDied) return;
  ForceEffectHit();
  if (type == HitType::BaseEnemy) uBase->Attack->AddMp();
}

void UHitBox::Connect(bool isOwner, CharacterBase* ally, int regen, const std::shared_ptr<StatModifier>& attackSpeed,
                      const std::shared_ptr<StatModifier>& atk) {
  connecting = true;
  if (isOwner) {
    IsOwner = true;
    fed_ = ally;
    return;
  }
  Ally = ally;
  uBase->Stat->hpRegen.SetBaseValue(static_cast<float>(regen));
  uBase->Stat->aspd.AddModifier(attackSpeed);
  uBase->Stat->atk.AddModifier(atk);
}

// A unit can hold one thread and hang on another: only the one that is named is cut.
void UHitBox::Disconnect(bool isOwner, int source) {
  // Each end forgets the other before passing the call on. When the call comes back, otherEnd is
  // null and the exchange stops; without that order the two would call each other forever.
  CharacterBase* otherEnd = isOwner ? fed_.get() : Ally.get();
  if (isOwner) {
    IsOwner = false;
    fed_ = nullptr;
  } else if (otherEnd) {
    Ally = nullptr;
    uBase->Stat->aspd.RemoveAllModifiersFromSource(source);
    uBase->Stat->atk.RemoveAllModifiersFromSource(source);
    uBase->Stat->hpRegen.SetBaseValue(0);
  }
  connecting = IsOwner || Ally;
  if (otherEnd) otherEnd->hitboxBase->Disconnect(!isOwner, source);
}

void UHitBox::ShowTextHitDamage(int damage, Vec2 position) {
  TextShowupManager::Instance()->ShowHitText(HitType::BaseEnemy, damage, position);
}

const HitInfor& UHitBox::GetHitInfo() {
  if (!ownHit.causer) ownHit.SetInfo(uBase, uBase->Stat->GetStat(), HitType::BaseEnemy);
  return ownHit;
}

}  // namespace Vastel
