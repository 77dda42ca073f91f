/*
 * Holds the tactics that heal fighters or weaken enemies during a wave. Apply registers a callback
 * with TacticSystem, either for a beaten enemy or for the start of every wave, and the callback
 * does the work on the lists of GameSpawn. Healing and direct damage go through the percent
 * helpers shared with the unit tactics.
 */
#include "tactics/items/FightTactics.h"

#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/StatusEffects.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(Tactic_02, TimedTactic)
FIELDS(Tactic_13, TacticItemData, effect)
FIELDS(Tactic_14, TacticItemData, time, effect)
FIELDS(Tactic_18, TacticItemData)
FIELDS(Tactic_19, TacticItemData)
FIELDS(Tactic_28, TacticItemData)

void Tactic_02::Help(UBase& unit) { HealPercent(unit, GetValue()); }

void Tactic_13::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->ActiveLastHit({this, &Tactic_13::Heal});
}

// The killer has to exist: it is used without a check, and the percentage is taken from its own
// max HP.
void Tactic_13::Heal(CharacterBase* killer) {
  HealPercent(*killer, GetValue());
  GameSpawn::Instance()->SpawnEffectExplosion(effect, killer->object->Position());
}

void Tactic_14::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->AddActionOnStartWave({this, &Tactic_14::BurnAll}, /*loop=*/true);
}

void Tactic_14::BurnAtOnce() {
  // The effects come before the damage, since enemies that die leave the list and would get none.
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
    if (enemy) GameSpawn::Instance()->SpawnEffectExplosion(effect, enemy->object->Position());
  HurtAllEnemies(GetValue());
}

void Tactic_14::BurnAll() {
  // This is a copy, so the loop stays valid if the list changes while effects are added.
  const auto enemies = GameSpawn::Instance()->enemies;
  // The burn gets half a second on top: the default time of 5 gives 5.5 seconds.
  for (CharacterBase* enemy : enemies)
    if (enemy && !enemy->IsDied)
      enemy->AddStatusEffect(StatusEffectType::BurnTime, time + 0.5f, 1, At(Value, CurIndex()));
}

void Tactic_28::Apply() {
  TacticItemData::Apply();
  TacticSystem::Instance()->AddActionOnStartWave({this, &Tactic_28::DisarmOne}, /*loop=*/true);
}

void Tactic_28::DisarmOne() {
  CharacterBase* enemy = GameSpawn::Instance()->GetRandomEnemy();
  // There is no second draw, so a wave can pass without anyone being disarmed.
  if (!enemy || enemy->IsDied) return;
  const auto seconds = static_cast<float>(GetValue());
  enemy->AddStatusEffect(StatusEffectType::Disarm, seconds, seconds, 0);
}

}  // namespace Vastel
