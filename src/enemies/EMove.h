#pragma once
#include "combat/MoveBase.h"

namespace Vastel {

class EBase;

// How an enemy walks towards the units and turns to its target. It looks down the board.
class EMove : public MoveBase {
 public:
  EBase* eBase = nullptr;

  void Initialize(CharacterBase* character) override;
  void MoveState() override;
  void AimState() override;
  void MoveToTarget() override;
  void ChangeLocalEulerAngles() override;
  void FindDirect() override;
  virtual void ForceAim();  // turns at once, whatever it is doing
  virtual void AimGunBarrel();
  virtual void EndAiming();

 protected:
  void ForceAimGunBarrel();
  float GetEndAim();  // degrees
};

}  // namespace Vastel
