/*
 * Drives a fighter in a loop of stepping and aiming. MoveState either starts a step through
 * MoveLoop or, with the target in reach, changes the state to Aim; each finished step comes back
 * to MoveState. AimState turns the fighter and then hands over to ChooseAttack. The flags moving
 * and aiming keep a second step or turn from starting, so whatever kills a tween early must also
 * clear its flag.
 */
#include "combat/fighter/MoveBase.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHitBox.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(MoveBase, Component, defaultCurveMove, gunTrans)

void MoveBase::Initialize(CharacterBase* owner) {
  character = owner;
  board = BoardController::Instance();
  target = oldTarget = nullptr;
  KillMove();
}

void MoveBase::SetTarget(CharacterBase* newTarget) {
  // The character is told before target changes, so during that call target is still the former
  // one. Losing the target counts as a change too.
  if (newTarget != oldTarget) {
    oldTarget = newTarget;
    character->OnChangedAttackTarget();
  }
  target = newTarget;
}

void MoveBase::MoveState() {
  if (moving) return;
  acceleration = 0;
  // Without a target Inside is false, so the fighter walks on.
  if (!Inside(target)) return MoveLoop();
  character->ChangeState(UnitState::Aim);
}

void MoveBase::StartMove() {
  acceleration = 0;
  MoveLoop();
}

void MoveBase::MoveLoop() {
  if (moving || GameManager::Instance()->WaveEnding || !object->IsActive()) return;
  character->ForceFindTarget();
  FindDirect();
  // FindDirect answers with the cell it stands on when it has no step to offer. Only then is a
  // free neighbour searched; a chosen cell that is taken leads to the wait instead.
  bool stays = desX == originX && desY == originY;
  if (stays ? FindRandomPos() : board->Cell(desX, desY)->Empty()) return Moving();
  AutoCheckMove();
}

void MoveBase::AutoCheckMove() {
  // The wait counts as moving, which blocks new steps. When it is over only the flag is cleared,
  // and the next call of MoveState or MoveLoop tries again.
  moving = true;
  character->animBase->Idle();
  curTween = After(waitWhenBlocked, this, {this, &MoveBase::NotMoving}).Real(false);
}

bool MoveBase::Inside(CharacterBase* other) {
  constexpr float kBeyondCell = 1.1f;  // so that diagonal neighbours are in reach of one cell
  if (!other) return false;
  float reach = static_cast<float>(character->GetAttackRange()) * Constant::Cell + kBeyondCell;
  const CharacterHitBox& hitbox = *other->hitboxBase;
  // X of the board runs along the world's y axis, hence the swap. The target counts as being on
  // the cell it has taken, even while it still walks there.
  Vec2 cell = Vec2(hitbox.PositionY, hitbox.PositionX) * Constant::Cell;
  return Distance(object->Position(), cell) < reach;
}

void MoveBase::StepTo(BackgroundHitBox* cell) {
  originX = character->hitboxBase->PositionX;
  originY = character->hitboxBase->PositionY;
  desX = cell ? cell->PosX : originX;
  desY = cell ? cell->PosY : originY;
}

bool MoveBase::FindRandomPos() {
  if (Inside(target)) return false;
  character->FindTarget();
  SetTarget(character->Target);
  if (!target) return false;
  const Vec2 goal = target->object->Position();
  const BackgroundHitBox* nearest = nullptr;
  // Also a limit: a neighbour 100 or more away from the target is not chosen. Among equal
  // distances the first one stays.
  float least = 100;
  for (BackgroundHitBox* cell : board->Cell(originX, originY)->Edge) {
    bool diagonal = cell->PosX != originX && cell->PosY != originY;
    float distance = Distance(cell->Place(), goal);
    if (diagonal || !cell->Empty() || distance >= least) continue;
    nearest = cell;
    least = distance;
  }
  if (!nearest) return false;
  desX = nearest->PosX;
  desY = nearest->PosY;
  return true;
}

void MoveBase::Moving() {
  if (moving) return;
  moving = true;
  ForceLookUp();
  ChangeLocalEulerAngles();
  MoveToTarget();
  ChangeGridState();
}

void MoveBase::ForceLookUp() {
  if (gunTrans && gunTrans->local.rotation != 0) Turn(gunTrans, 0, 0.2f);
}

void MoveBase::MoveToTarget() {
  character->animBase->MoveOrIdle();
  // Ends a wait still running in curTween, whose callback would otherwise clear moving in the
  // middle of the step.
  KillMoveTween();
  moveTime = StepTime();
  curTween = Move(character->object, board->Cell(desX, desY)->Place(), moveTime)
                 .With(Ease::Linear)
                 .Then({this, &MoveBase::OnMoveDone});
  if (!defaultCurveMove.points.empty()) curTween.With(defaultCurveMove);
}

// Its next cell is taken before it arrives, so that nobody else goes there.
void MoveBase::ChangeGridState() {
  BackgroundHitBox* origin = board->Cell(originX, originY);
  // Freed only if it is still its own, so that another fighter's claim is not wiped out.
  if (origin->owner == character->object) origin->SetOwner(nullptr);
  board->Cell(desX, desY)->SetOwner(character->object);
  character->hitboxBase->SetCurrentPosition(desX, desY);
}

void MoveBase::ChangeLocalEulerAngles() {
  float angle = originX < desX ? 0 : 180;
  // A change in Y wins over one in X. A step from Y 3 to Y 4 gives -90, one back gives 90.
  if (originY != desY) angle = originY > desY ? 90 : -90;
  character->body->local.rotation = angle;
}

void MoveBase::OnMoveDone() {
  // The flag moving stays set here, so no further step starts until KillMove clears it.
  if (GameManager::Instance()->WaveEnding) return;
  NotMoving();
  MoveState();
}

void MoveBase::AimState() {
  if (aiming) return;
  aiming = true;
  if (!TurnsBodyFirst() || desX == originX) return AimGunBarrel();
  aimTween = TurnTo(character->body, BodyAngle(desX < originX), 0.1f).Then({this, &MoveBase::AimGunBarrel});
}

void MoveBase::ForceAim() {
  aimTween.Kill();
  if (!TurnsBodyFirst()) return ForceAimGunBarrel();
  aimTween = TurnTo(character->body, BodyAngle(originX < desX), 0.1f).Then({this, &MoveBase::ForceAimGunBarrel});
}

// A turret on a body that looks up the board aims alone.
bool MoveBase::TurnsBodyFirst() const { return gunTrans && character->body->local.rotation != 0; }

void MoveBase::AimGunBarrel() {
  ForceAimGunBarrel();
  // ForceAimGunBarrel has just cleared the flag and made a new tween, so both the flag and the
  // callback have to come after it. A turn from ForceAim has no such callback and leaves the state
  // alone.
  aiming = true;
  aimTween.Then({this, &MoveBase::EndAiming});
}

void MoveBase::ForceAimGunBarrel() {
  SceneObject* aimed = gunTrans ? gunTrans : character->body;
  aimTween.Kill();
  aiming = false;
  aimTween = TurnTo(aimed, AngleFrom(aimed), 0.2f);
}

// The target may have gone while it turned, and the fighter be on its way to the next one.
void MoveBase::EndAiming() {
  aiming = false;
  if (character->state == UnitState::Aim) character->ChangeState(UnitState::ChooseAttack);
}

void MoveBase::KillMove() {
  KillMoveTween();
  aimTween.Kill();
  NotMoving();
  aiming = false;
}

void MoveBase::Unbinding() {
  KillMove();
  if (gunTrans) gunTrans->local.rotation = 0;
}

Vec2 MoveBase::GetPos() const { return gunTrans ? gunTrans->Up() : character->body->Up(); }

Vec2 MoveBase::GetDes() { return target ? target->object->Position() - object->Position() : GetPos(); }

float MoveBase::AngleFrom(SceneObject* from) {
  // Without a target the turret lines up with the body.
  return target ? SignedAngle({0, 1}, target->object->Position() - from->Position()) : character->body->Rotation();
}

}  // namespace Vastel
