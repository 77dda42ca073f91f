#include "enemies/EMove.h"

#include "battle/board/BoardController.h"
#include "enemies/EBase.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EMove, MoveBase)

void EMove::Initialize(CharacterBase* character) {
  MoveBase::Initialize(character);
  eBase = static_cast<EBase*>(character);
  waitWhenBlocked = 1;
}

void EMove::FindDirect() { StepTo(board->GetEDirectMove(eBase, target)); }

float EMove::StepTime() {
  constexpr float kCell = 5;
  moveSpeed = eBase->Stat->GetMoveSpeed();
  return moveSpeed > 0 ? kCell / moveSpeed : 1;
}

float EMove::BodyAngle(bool ahead) { return ahead ? 0 : 180; }

}  // namespace Vastel
