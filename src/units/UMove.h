#pragma once
#include "combat/fighter/MoveBase.h"

namespace Vastel {

class UBase;

// How a unit walks towards the enemies.
class UMove : public MoveBase {
 public:
  UBase* uBase = nullptr;
  bool isLockMove = false;  // a stealth unit is still on its jump

  void Initialize(CharacterBase* character) override;
  void MoveState() override;
  void FindDirect() override;
  void AimGunBarrel() override;
  Vec2 GetDirectPos() override;  // from its barrel to its target

  void LockMove(bool status) { isLockMove = status; }

 protected:
  float StepTime() override;
  float BodyAngle(bool ahead) override;

 private:
  void ConvertAcceleration();
  void BodyFollowsBarrel();
};

}  // namespace Vastel
