#include "enemies/EHealth.h"

#include "battle/GameController.h"
#include "battle/GameManager.h"
#include "engine/Fields.h"

namespace Vastel {

FIELDS(EHealth, CharacterHealth)

int EHealth::GetFinalHp(int hp) {
  return static_cast<int>(static_cast<float>(hp) * GameManager::Instance()->controller->ehpReduce);
}

}  // namespace Vastel
