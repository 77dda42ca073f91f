/*
 * Scales an enemy's HP amounts by the battle's ehpReduce and drops the fraction: 15 at 0.5 gives
 * 7.
 */
#include "enemies/EHealth.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EHealth, CharacterHealth)

int EHealth::GetFinalHp(int hp) {
  return static_cast<int>(static_cast<float>(hp) * GameManager::Instance()->controller->ehpReduce);
}

}  // namespace Vastel
