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
  Vec2 GetDes() override;  // both from its barrel: to whom it walks, to whom it attacks
  Vec2 GetDirectPos() override;

  void LockMove(bool status) { isLockMove = status; }

 protected:
  float StepTime() override;
  float BodyAngle(bool ahead) override;

 private:
  void ConvertAcceleration();
  Vec2 AimAt(const CharacterBase* other) const;
  void BodyFollowsBarrel();
};

}  // namespace Vastel
