/*
 * Gives the unit tactics their common course: Apply registers HelpAll, which asks Helped for the
 * units, calls Help on each and shows the effect. Subclasses change the moment, the choice of
 * units or the help itself. The free functions turn whole percents into modifiers, healing and
 * damage for other tactics as well.
 */
#include "tactics/items/UnitTactic.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(UnitTactic, TacticItemData, effect)
FIELDS(RowTactic, UnitTactic, s_row, e_row)
FIELDS(TimedTactic, UnitTactic, time)

std::shared_ptr<StatModifier> TacticBonus(float share) {
  constexpr auto kPercent = StatModType::PercentAdd;
  // The share is a fraction: 0.2 stands for 20 percent.
  return StatModifier::Make(share, kPercent, static_cast<int>(kPercent), Constant::TacticSource);
}

void HealPercent(CharacterBase& fighter, int percent) {
  fighter.healthBase->ChangeHp(PercentOf(fighter.statBase->GetMaxHp(), percent), HitType::Heal);
}

// From the end: whoever dies leaves the list.
void HurtAllEnemies(int percent) {
  const auto& enemies = GameSpawn::Instance()->enemies;
  // The list is a live reference and may shrink during the loop. With three enemies i runs 2, 1,
  // 0; if the first hit removes two of them, i = 1 is past the end and is skipped. The test comes
  // before the decrement, so the unsigned index stops at 0.
  for (size_t i = enemies.size(); i-- > 0;) {
    CharacterBase* enemy = i < enemies.size() ? enemies[i].get() : nullptr;
    if (!enemy) continue;
    enemy->hitboxBase->ForceEffectHit();
    enemy->healthBase->ChangeHp(-PercentOf(enemy->statBase->GetMaxHp(), percent), HitType::Normal);
  }
}

std::vector<UBase*> UnitTactic::Helped() const {
  std::vector<UBase*> units;
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && unit->Fights()) units.push_back(unit);
  return units;
}

void UnitTactic::HelpAll() {
  // Helped returns its own vector, so Help may change the board's list without disturbing this
  // loop.
  for (UBase* unit : Helped()) {
    Help(*unit);
    GameSpawn::Instance()->SpawnEffectExplosion(effect, unit->object->Position());
  }
}

std::shared_ptr<StatModifier> UnitTactic::Bonus() const { return TacticBonus(GetValue() * 0.01f); }

void RowTactic::Apply() {
  UnitTactic::Apply();
  TacticSystem::Instance()->AddActionOnStart({this, &RowTactic::HelpAll});
}

std::vector<UBase*> RowTactic::Helped() const {
  std::vector<UBase*> units;
  // Both ends count, so the defaults 0 and 3 cover four rows. Whoever stands on a cell is taken,
  // without asking Fights().
  for (int row = s_row; row <= e_row; row++)
    for (int lane = 0; lane < BoardController::MaxY; lane++)
      if (UBase* unit = BoardController::Instance()->Cell(row, lane)->GetU()) units.push_back(unit);
  return units;
}

void TimedTactic::Apply() {
  UnitTactic::Apply();
  // HelpAll is virtual, so a subclass's own version would run here.
  TacticSystem::Instance()->AddActionWait(time, {this, &TimedTactic::HelpAll});
}

}  // namespace Vastel
