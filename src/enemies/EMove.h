#pragma once
#include "combat/fighter/MoveBase.h"

namespace Vastel {

class EBase;

// How an enemy walks towards the units.
class EMove : public MoveBase {
 public:
  EBase* eBase = nullptr;

  void Initialize(CharacterBase* character) override;
  void FindDirect() override;

 protected:
  float StepTime() override;
  float BodyAngle(bool ahead) override;
};

}  // namespace Vastel
