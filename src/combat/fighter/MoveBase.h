#pragma once
#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BackgroundHitBox;
class BoardController;
class CharacterBase;

// Walks a fighter from cell to cell until its target is in reach, then turns its body there. Units and enemies differ
// in how they choose a step and how long it takes.
class MoveBase : public Component {
 public:
  CharacterBase* character = nullptr;
  LifeRef<CharacterBase> target, oldTarget;
  Ref<BoardController> board;
  Curve defaultCurveMove;          // of a step; without points: even
  Optional<SceneObject> gunTrans;  // a turret that turns on the body
  float moveSpeed = 0;
  float moveTime = 0;            // seconds of the step under way
  float acceleration = 0;        // added to a step's time before it is divided by the speed
  int originX = 0, originY = 0;  // cell a step starts from
  int desX = 0, desY = 0;        // cell it goes to
  Vec2 direction;
  bool moving = false;  // a step, or the wait for a way that is blocked
  bool aiming = false;
  Tween curTween, aimTween;

  virtual void Initialize(CharacterBase* character);
  virtual void SetTarget(CharacterBase* target);
  virtual void MoveState();
  virtual void AimState();
  virtual void StartMove();
  virtual void MoveToTarget();
  virtual void MoveLoop();
  virtual void ChangeGridState();
  virtual void ChangeLocalEulerAngles();
  virtual Vec2 GetDes();  // towards the target, or straight ahead
  virtual Vec2 GetDirectPos() { return GetPos(); }
  // The next cell of its way, into desX and desY.
  virtual void FindDirect() = 0;
  virtual void ForceAim();  // turns at once, whatever it is doing
  virtual void AimGunBarrel();
  virtual void EndAiming();

  bool Inside(CharacterBase* target);  // in reach of its attack
  bool FindRandomPos();                // the free cell beside it that is nearest to the target, into desX and desY
  void Moving();
  void SetDirection(Vec2 value) { direction = value; }
  void ForceLookUp();  // its turret, back to the front
  void OnMoveDone();
  void NotMoving() { moving = false; }
  void KillMoveTween() { curTween.Kill(); }
  void PauseMove() { curTween.SetPaused(true); }
  void ResumeMove() { curTween.SetPaused(false); }
  // Ends the step and the turn under way where they are. Without this a dead fighter would walk on.
  void KillMove();
  void Unbinding();
  Vec2 GetPos() const;  // the direction it aims in

 protected:
  float waitWhenBlocked = 0.5f;  // seconds until it tries again

  virtual float StepTime() = 0;  // seconds
  // Where the body turns before its turret aims: with `ahead` to the own side's front.
  virtual float BodyAngle(bool ahead) = 0;
  float GetEndAim() { return AngleFrom(object); }  // degrees in the world
  virtual float AngleFrom(SceneObject* from);      // to the target
  void ForceAimGunBarrel();
  void StepTo(BackgroundHitBox* cell);

 private:
  bool TurnsBodyFirst() const;
  void AutoCheckMove();
};

}  // namespace Vastel
