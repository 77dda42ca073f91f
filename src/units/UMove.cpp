/*
 * Sets the pace of a unit's steps and turns it towards its target. The board picks the next step,
 * and StepTime works out its duration from the distance that is left. A unit with a barrel turns
 * that first and lets the body follow.
 */
#include "units/UMove.h"

#include "battle/board/BoardController.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(UMove, MoveBase)

void UMove::Initialize(CharacterBase* character) {
  MoveBase::Initialize(character);
  uBase = static_cast<UBase*>(character);
  isLockMove = false;
}

void UMove::MoveState() {
  if (!isLockMove) MoveBase::MoveState();
}

void UMove::FindDirect() { StepTo(board->GetUDirectMove(uBase, target)); }

// The acceleration is added to the length of a cell, so a negative one shortens the step. At speed
// 4 a value of -1 gives (5 - 1) / 4 = 1 second instead of 1.25. It builds up by half a unit per
// step.
float UMove::StepTime() {
  constexpr float kCell = 5, kShortest = 0.3f, kLongest = 2;
  ConvertAcceleration();
  moveSpeed = uBase->Stat->GetMoveSpeed();
  return std::clamp((acceleration + kCell) / moveSpeed, kShortest, kLongest);
}

// It hurries towards a target that is not far, and slows down for the last steps.
void UMove::ConvertAcceleration() {
  const float distance = Distance(object->Position(), target->object->Position());
  const float cells = distance / Constant::Cell - static_cast<float>(uBase->GetAttackRange());
  if (cells >= 5) acceleration = 0;
  else acceleration += cells >= 2 ? -0.5f : 0.5f;
}

float UMove::BodyAngle(bool ahead) { return ahead && !uBase->isFake ? 0 : GetEndAim(); }

void UMove::AimGunBarrel() {
  if (!gunTrans) return MoveBase::AimGunBarrel();
  aimTween.Kill();
  aimTween = TurnTo(gunTrans, AngleFrom(gunTrans), 0.1f).Then({this, &UMove::BodyFollowsBarrel});
}

// The body takes over the barrel's angle while the barrel turns back to 0 in the same time.
void UMove::BodyFollowsBarrel() {
  TurnTo(uBase->body, gunTrans->Rotation(), 0.1f).With(Ease::Linear);
  aimTween = Turn(gunTrans, 0, 0.1f).With(Ease::Linear).Then({this, &UMove::EndAiming});
}

Vec2 UMove::GetDes() { return AimAt(target); }
Vec2 UMove::GetDirectPos() { return AimAt(uBase->Target); }

Vec2 UMove::AimAt(const CharacterBase* other) const {
  if (!other) return GetPos();
  return other->object->Position() - (gunTrans ? gunTrans->Position() : object->Position());
}

}  // namespace Vastel
