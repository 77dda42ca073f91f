/*
 * Runs the registered range passives again on a unit or enemy handed in. The size is read on each
 * pass, so actions appended meanwhile get their turn.
 */
#include "combat/fighter/PassiveActions.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(UPassiveSkillAction, DataAsset)
FIELDS(EPassiveSkillAction, DataAsset)
FIELDS(PassiveManager, Component)

void PassiveManager::CheckActiveUnitSkillRange(UBase* unit) {
  for (size_t i = 0; i < skillRange.size(); i++) skillRange[i]->ReExecute(unit, {});
}

void PassiveManager::CheckActiveEnemySkillRange(EBase* enemy) {
  for (size_t i = 0; i < eSkillRange.size(); i++) eSkillRange[i]->ReExecute(enemy, {});
}

}  // namespace Vastel
