#pragma once
#include "combat/MoveBase.h"

namespace Vastel {

class UBase;

// How a unit walks towards the enemies and turns to its target.
class UMove : public MoveBase {
 public:
  UBase* uBase = nullptr;
  bool isLockMove = false;  // a stealth unit is still on its jump

  void Initialize(CharacterBase* character) override;
  void MoveState() override;
  void AimState() override;
  void MoveToTarget() override;
  void FindDirect() override;

  void LockMove(bool status) { isLockMove = status; }
  void ForceAim();  // turns at once, whatever it is doing

 private:
  void ConvertAcceleration();
  void ConvertMoveTime();
  void ForceAimGunBarrel();
  void AimGunBarrel();
  void EndAiming();
  float GetEndAim();  // degrees in the world
};

}  // namespace Vastel
