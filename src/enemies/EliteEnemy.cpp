/*
 * Makes an enemy an elite by raising five of its stats by the same percentage.
 */
#include "enemies/EliteEnemy.h"

#include "combat/effects/UEffect.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EliteEnemy, DataAsset, percent)

int EliteEnemy::Apply(CharacterBase* enemy) {
  enemy->SetElite();
  auto more = StatModifier::Make(percent, StatModType::PercentAdd);
  CharacterStats& stats = *enemy->statBase;
  for (IntStat* stat : {&stats.atk, &stats.ap, &stats.maxHp}) stat->AddModifier(more);
  for (FloatStat* stat : {&stats.hit, &stats.evasion}) stat->AddModifier(more);
  // Health is initialised again because the maximum has just changed: with percent 0.5 and no
  // other modifier, 200 HP become 300. The modifiers must therefore be on first.
  enemy->healthBase->Initialize();
  if (enemy->hitboxBase->eefect) enemy->hitboxBase->eefect->InvokeEliteEffect();
  return 0;
}

}  // namespace Vastel
