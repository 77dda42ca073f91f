/*
 * Supplies the enemy's side of the shared walk: the board picks the next cell, the stats set the
 * pace, and variants turn the body or lean the figure.
 */
#include "enemies/EMove.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "enemies/EBase.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"

namespace Vastel {

FIELDS(EMove, MoveBase)
FIELDS(ETurningMove, EMove)
FIELDS(ELean, Component, body, figure)

void EMove::Initialize(CharacterBase* character) {
  MoveBase::Initialize(character);
  eBase = static_cast<EBase*>(character);
  waitWhenBlocked = 1;
}

void EMove::FindDirect() { StepTo(board->GetEDirectMove(eBase, target)); }

// The speed is read anew for each step, so a change counts from the next one. Speed 2.5 makes a
// step of 2 seconds; at zero or less it is 1 second, which avoids the division.
float EMove::StepTime() {
  constexpr float kCell = 5;
  moveSpeed = eBase->Stat->GetMoveSpeed();
  return moveSpeed > 0 ? kCell / moveSpeed : 1;
}

float EMove::BodyAngle(bool ahead) { return ahead ? 0 : 180; }

void ETurningMove::ChangeLocalEulerAngles() { eBase->body->SetRotation(RotateZ(board->Cell(desX, desY)->Place())); }

float ETurningMove::RotateZ(Vec2 position) const { return SignedAngle({0, 1}, position - object->Position()); }

// The goal is 0 when the body faces straight up or down and 24 degrees to one side when it faces
// sideways. A frame of 0.05 seconds moves the lean by at most 8 degrees, so a full lean takes
// three.
void ELean::EachFrame() {
  constexpr float kMost = 24, kPace = 160;  // degrees; degrees a second
  float& lean = figure->local.rotation;
  const float step = kPace * Time::delta;
  lean += std::clamp(Rotate({0, kMost}, body->local.rotation).x - lean, -step, step);
}

}  // namespace Vastel
