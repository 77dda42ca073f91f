/*
 * Strengthens the player's units by adding modifiers to their stats. The base classes decide when
 * HelpAll runs and whom it reaches, and Help here says which stat grows. The timed tactics act
 * some seconds into the fight, the row tactics and two of the others through AddActionOnStart, and
 * the faction one at the start of each wave.
 */
#include "tactics/items/StrengthTactics.h"

#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(Tactic_03, TimedTactic)
FIELDS(Tactic_04, TimedTactic)
FIELDS(Tactic_080, RowTactic)
FIELDS(Tactic_090, RowTactic)
FIELDS(Tactic_010, RowTactic)
FIELDS(Tactic_011, RowTactic)
FIELDS(Tactic_012, UnitTactic)
FIELDS(Tactic_15, UnitTactic)
FIELDS(Tactic_38, UnitTactic)

void Tactic_03::Help(UBase& unit) { unit.Stat->atk.AddModifier(Bonus()); }
void Tactic_04::Help(UBase& unit) { unit.Stat->aspd.AddModifier(Bonus()); }
void Tactic_080::Help(UBase& unit) { unit.Stat->atk.AddModifier(Bonus()); }
void Tactic_090::Help(UBase& unit) { unit.Stat->ap.AddModifier(Bonus()); }
void Tactic_010::Help(UBase& unit) { unit.Stat->aspd.AddModifier(Bonus()); }
void Tactic_011::Help(UBase& unit) { unit.Stat->ModifierMaxHp(Bonus(), HitType::Heal); }

void Tactic_012::Apply() {
  UnitTactic::Apply();
  // Set again with every pick, so each new level brings one more heal.
  first = true;
  TacticSystem::Instance()->AddActionOnStart({this, &Tactic_012::HelpAll});
}

// One number for all three places in the text, since health, attack and ability power grow by the
// same share.
std::string Tactic_012::GetDesAtPause() const { return Fmt(GetDesValue(), GetValue(), GetValue(), GetValue()); }

std::vector<UBase*> Tactic_012::Helped() const {
  std::vector<UBase*> units = UnitTactic::Helped();
  // Units without card data are dropped first, because the rarity is read from it.
  std::erase_if(units, [](UBase* unit) { return !unit->data || unit->data->rarity > CardRarity::R; });
  return units;
}

void Tactic_012::Help(UBase& unit) {
  unit.Stat->maxHp.AddModifier(Bonus());
  unit.Stat->atk.AddModifier(Bonus());
  unit.Stat->ap.AddModifier(Bonus());
  // ChangePercentHp gets a share, so a value of 15 becomes 0.15.
  if (first) unit.Health->ChangePercentHp(GetValue() * 0.01f, HitType::Heal);
}

void Tactic_012::HelpAll() {
  UnitTactic::HelpAll();
  // Cleared only after the whole round. Clearing it in Help would heal the first unit and leave
  // out the rest.
  first = false;
}

void Tactic_15::Apply() {
  UnitTactic::Apply();
  TacticSystem::Instance()->AddActionOnStart({this, &Tactic_15::HelpAll});
}

// Uses the same source as TacticBonus, so these changes count as tactic bonuses too.
void Tactic_15::Help(UBase& unit) { unit.Stat->AddAll(GetValue() * 0.01f, Constant::TacticSource); }

void Tactic_38::Apply() {
  UnitTactic::Apply();
  TacticSystem::Instance()->AddActionOnStartWave({this, &Tactic_38::HelpAll}, /*loop=*/true);
}

std::vector<UBase*> Tactic_38::Helped() const {
  std::vector<UBase*> units = UnitTactic::Helped();
  // Narrows the base list, so units that do not fight are already gone.
  std::erase_if(units, [this](UBase* unit) { return !unit->data || unit->data->Faction() != faction; });
  return units;
}

void Tactic_38::Help(UBase& unit) { unit.Stat->maxHp.AddModifier(Bonus()); }

}  // namespace Vastel
