/*
 * Extra effects that collection talents and the raider synergy give to units. The functions read
 * their switches from GameRS at the moment of the call and keep nothing themselves: what must last
 * from one call to the next lives in a variable of the caller, passed by reference.
 */
#include "units/UnitSigns.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "framework/core/RandomHelper.h"
#include "tactics/synergy/SynergyData.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel::UnitSigns {

// The chance grows by 10 points a call and falls back to 0 after a stun. Starting from 0, three
// misses in a row make the fourth call roll against 40.
void CheckStrikerStun(UBase* unit, int& strikerStunPercent) {
  if (!GameRS::Ins()->Collection->striker.IsStrikerStun) return;
  if (strikerStunPercent > 100) strikerStunPercent = 0;
  strikerStunPercent += 10;
  if (RandomHelper::Range(0, 100) >= strikerStunPercent) return;
  unit->StunTarget(0.5f, StatusEffectType::StrikerStun);
  strikerStunPercent = 0;
}

void RangerEvasion(UBase* unit) {
  const CollectionRangerData& ranger = GameRS::Ins()->Collection->ranger;
  if (!ranger.IsRangerDoubleEvasion || unit->IsDied) return;
  unit->AddStatusEffect(StatusEffectType::BuffEvasion, 5, 1, 2);
  ranger.PlayEvaEffect(unit->object->Position());
}

// The counter rises before the other tests, so a first attack without a target uses up the chance
// as well.
void StealthSilence(UBase* unit, int& normalAttacks) {
  if (normalAttacks++ > 0 || !unit->HasTarget() || unit->data->Cclass() != CClass::Stealth) return;
  if (GameRS::Ins()->Collection->stealth.IsStealthSilent)
    unit->Target->AddStatusEffect(StatusEffectType::Silent, 3, 1, 1);
}

int SniperDamage(int damage) {
  return GameRS::Ins()->Collection->sniper.IsSniperAbilityMoreDamage ? PercentOf(damage, 200) : damage;
}

int MedicHeal(int heal) { return GameRS::Ins()->Collection->medic.IsMedicIncreaseHeal ? PercentOf(heal, 200) : heal; }

// Shares out the maximum HP of the dead unit in whole points: 1000 HP among 3 gives 333 each, and
// the remainder is lost. With nobody to share it returns before the division.
void ApplyCollectionMedicOnDied(UBase* unit) {
  auto& medic = GameRS::Ins()->Collection->medic;
  if (!medic.IsMedicIncreaseHpOnDied || !GameManager::Instance()->IsCombating) return;
  Ref<GameSpawn> spawn = GameSpawn::Instance();
  int sharers = spawn->UnitUsingCount();
  if (sharers == 0) return;
  int heal = unit->Stat->GetMaxHp() / sharers;
  for (size_t i = spawn->units.size(); i-- > 0;) {
    UBase* friendly = spawn->units[i];
    if (!friendly || friendly->IsDied) continue;
    friendly->Health->ChangeHp(heal, HitType::Heal);
    medic.SpawnEffect(unit->object->Position(), friendly->object->Position());
  }
}

// The flag flips with each call. The first end of a skill sets it and refills MP for the repeat;
// the end of the repeat clears it and adds no MP, so the chain stops there.
void EnergizeDoubleAbility(UBase* unit, bool& isDoubleAbility) {
  if (!GameRS::Ins()->Collection->energize.IsEnergizeDoubleAbility) return;
  isDoubleAbility = !isDoubleAbility;
  if (!isDoubleAbility) return;
  unit->Attack->ResetMp();
  unit->Attack->ForceAddMp(100);
}

void RaiderDeath(UBase* unit) {
  if (GameRS::Ins()->Synergy->Raider.IsActive()) unit->ApplySynergy();
}

bool HidesRaiderDeathEffect() { return GameRS::Ins()->Synergy->Raider.IsActive(); }

}  // namespace Vastel::UnitSigns
