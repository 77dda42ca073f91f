#pragma once
#include "combat/shots/BulletBase.h"

namespace Vastel {

// Two pictures that wave towards a target.
class SinBullet : public BulletBase {
 public:
  Optional<Image> sprite2;
  float MoveSpeed = 5;  // world units a second
  Vec2 direction;

  void Initalize() override;
  void EachFrame() override;

 private:
  void TurnAlongWay(Image* picture, Vec2& old);
  Vec2 oldPosition, oldPosition2;
};

}  // namespace Vastel
