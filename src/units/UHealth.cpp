/*
 * Decides whether a unit's wounds last into its next setup, and sets off the effects that wait for
 * its health to fall to half. InitFaction arms them and OnHpChanged disarms each as it goes off.
 * Beware of factionBeast, which is armed while false.
 */
#include "units/UHealth.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "cards/collection/CollectionData.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "tactics/synergy/SynergyData.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(UHealth, CharacterHealth)

void UHealth::Preload() {
  CharacterHealth::Preload();
  ubase = static_cast<UBase*>(character.get());
}

void UHealth::Initialize() {
  bool keepsWounds = !GameManager::Instance()->controller->Healable() && currentHp > 0 && !ubase->isDummy;
  if (!keepsWounds) ForceInit();
  else if (!classStrikerAtkValue) Tire(StrikerBonus());  // it was tired already, and its attack is as fresh as ever
}

void UHealth::ForceInit() {
  CharacterHealth::Initialize();
  InitFaction();
  ChangeBarrier(0);  // its bar follows
}

void UHealth::InitFaction() {
  CClass cclass = ubase->data->Cclass();
  factionBeast = ubase->data->Faction() != Faction::Beast;
  classStrikerAtkValue = StrikerBonus();
  classStealthCritValue = cclass == CClass::Stealth;
}

// EffectOnStat in UStats has already raised the attack by half, so a third of the raised value is
// the bonus: 100 became 150, and 150 / 3 gives 50 to take back.
int UHealth::StrikerBonus() const {
  const bool strong = GameRS::Ins()->Collection->striker.IsStrikerIncreaseAtk;
  return strong && ubase->data->Cclass() == CClass::Striker ? ubase->Stat->atk.GetBaseValue() / 3 : 0;
}

void UHealth::Tire(int attack) {
  IntStat& atk = ubase->Stat->atk;
  if (attack) atk.SetBaseValue(atk.GetBaseValue() - attack);
}

// The value is the share of health left. Zero is left out, so death sets nothing off. If the Beast
// synergy or the stealth talent is not active yet, its effect stays armed for a later change.
void UHealth::OnHpChanged(float value) {
  CharacterHealth::OnHpChanged(value);
  if (value <= 0 || value > 0.5f) return;
  if (!factionBeast && GameRS::Ins()->Synergy->Beast.IsActive()) {
    factionBeast = true;
    ubase->ApplySynergy();
  }
  Tire(std::exchange(classStrikerAtkValue, 0));
  if (classStealthCritValue && GameRS::Ins()->Collection->stealth.IsStealthInvisible) {
    classStealthCritValue = 0;
    ubase->AddStatusEffect(StatusEffectType::Invisible, 3, 1, 1);
    ubase->AddStatusEffect(StatusEffectType::BuffCrit, 3, 1, 30);
  }
}

}  // namespace Vastel
