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

// The walk of one that faces exactly where it goes.
class ETurningMove : public EMove {
 public:
  void ChangeLocalEulerAngles() override;
  virtual float RotateZ(Vec2 position) const;  // the angle of a body that faces it
};

// Shows where an enemy faces: its figure leans that way.
class ELean : public Component {
 public:
  Ref<SceneObject> body, figure;

  void EachFrame() override;
};

}  // namespace Vastel
